#include "screens/shared/Offers.h"

namespace {

// One text for each member, in the order of the members.
template <class E, std::size_t COUNT>
const std::string& TextOf(E value, const I18n_String (&texts)[COUNT]) {
    static_assert(COUNT == EnumNames::COUNT<E>);
    return texts[std::clamp(std::size_t(value), std::size_t(0), COUNT - 1)].Text();
}

}

const std::string& GetDescription(RaumNutzungsArt value) {
    static const I18n_String TEXTS[] = {{"Wohnraum (beheizt)", "Living room (heated)"},
                                        {"Schlafraum (beheizt)", "Bedroom (heated)"},
                                        {"Küche (beheizt)", "Kitchen (heated)"},
                                        {"Bad / Dusche / Umkleideraum (beheizt)", "Bath / shower / changing (heated)"},
                                        {"WC-Raum (beheizt)", "WC (heated)"},
                                        {"Nebenraum (beheizt)", "Ancillary room (heated)"},
                                        {"Nebenraum (unbeheizt)", "Ancillary room (unheated)"},
                                        {"Vorratsraum (unbeheizt)", "Storeroom (unheated)"},
                                        {"Benutzerdefiniert", "User-defined"}};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(Bauteil_Angrenzart value) {
    static const I18n_String TEXTS[] = {
        {"Außenluft", "outside air"}, {"Erdreich", "ground"}, {"unbeheizt", "unheated"}, {"beheizt", "heated"}};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(Radiatortyp value) {
    static const I18n_String TEXTS[] = {{"Guss", "Cast iron"},
                                        {"Platte", "Panel"},
                                        {"Stahl", "Steel"},
                                        {"Röhrenradiator", "Tubular radiator"},
                                        {"Sonderbauform", "Special design"},
                                        {"Fußbodenheizung", "Underfloor heating"}};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(HeizkoerperDistanceToPump value) {
    static const I18n_String TEXTS[] = {{"nah", "near"}, {"mittel", "medium"}, {"weit", "far"}};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(HeizkoerperNormtemperatur value) {
    static const I18n_String TEXTS[] = {"75/65/20 °C", "70/55/20 °C", "55/45/20 °C"};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(Gebaeude_Anlagentyp value) {
    static const I18n_String TEXTS[] = {
        {"ein Heizkreis", "one heating circuit"},
        {"druckloser Verteiler & mehrere Stränge", "low-loss header & several risers"},
        {"Differenzdruckregler pro Strang", "differential pressure controller per riser"}};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(VentilBauform value) {
    static const I18n_String TEXTS[] = {{"keine Angaben", "not specified"},
                                        {"Eck", "Angle"},
                                        {"Durchgang", "Straight"},
                                        "Axial",
                                        {"Winkeleck links", "Double angle, left"},
                                        {"Winkeleck rechts", "Double angle, right"}};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(Brimova_Fussbodenaufbau value) {
    static const I18n_String TEXTS[] = {{"Nass", "Wet"}, {"Trocken", "Dry"}};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(Brimova_Bodenbelag value) {
    static const I18n_String TEXTS[] = {{"Fliesen", "Tiles"},
                                        {"Laminat", "Laminate"},
                                        "PVC",
                                        {"Teppich (Dicke 5 mm)", "Carpet (5 mm)"},
                                        {"Teppich (Dicke 8 mm)", "Carpet (8 mm)"},
                                        {"Teppich (Dicke 12 mm)", "Carpet (12 mm)"},
                                        "Linoleum",
                                        {"Stabparkett 20 mm", "Strip parquet 20 mm"},
                                        {"Mosaikparkett 8 mm", "Mosaic parquet 8 mm"},
                                        {"Fertigparkett 15 mm", "Engineered parquet 15 mm"},
                                        {"Marmor", "Marble"},
                                        {"Kork", "Cork"}};
    return TextOf(value, TEXTS);
}

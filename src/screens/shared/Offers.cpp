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
    static const I18n_String TEXTS[] = {
        "Wohnraum (beheizt)", "Schlafraum (beheizt)", "Küche (beheizt)",       "Bad / Dusche / Umkleideraum (beheizt)",
        "WC-Raum (beheizt)",  "Nebenraum (beheizt)",  "Nebenraum (unbeheizt)", "Vorratsraum (unbeheizt)",
        "Benutzerdefiniert"};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(Bauteil_Angrenzart value) {
    static const I18n_String TEXTS[] = {
        {"Außenluft", "external"}, {"Erdreich", "ground"}, {"unbeheizt", "unheated"}, {"beheizt", "heated"}};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(Radiatortyp value) {
    static const I18n_String TEXTS[] = {{"Guss", "Cast"},
                                        {"Platte", "Panel"},
                                        {"Stahl", "Steel"},
                                        {"Röhrenradiator", "Pipe radiator"},
                                        {"Sonderbauform", "Special design"},
                                        {"Fußbodenheizung", "Floor heating"}};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(HeizkoerperDistanceToPump value) {
    static const I18n_String TEXTS[] = {{"nah", "close"}, {"mittel", "middle"}, {"weit", "far"}};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(HeizkoerperNormtemperatur value) {
    static const I18n_String TEXTS[] = {"75/65/20 °C", "70/55/20 °C", "55/45/20 °C"};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(Gebaeude_Anlagentyp value) {
    static const I18n_String TEXTS[] = {"ein Heizkreis", "druckloser Verteiler & mehrere Stränge",
                                        "Differenzdruckregler pro Strang"};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(VentilBauform value) {
    static const I18n_String TEXTS[] = {"keine Angaben",   "Eck", "Durchgang", "Axial", "Winkeleck links",
                                        "Winkeleck rechts"};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(Brimova_Fussbodenaufbau value) {
    static const I18n_String TEXTS[] = {{"Nass", "Wet"}, {"Trocken", "Dry"}};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(Brimova_Bodenbelag value) {
    static const I18n_String TEXTS[] = {"Fliesen",
                                        "Laminat",
                                        "PVC",
                                        "Teppich (Dicke 5 mm)",
                                        "Teppich (Dicke 8 mm)",
                                        "Teppich (Dicke 12 mm)",
                                        "Linoleum",
                                        "Stabparkett 20 mm",
                                        "Mosaikparkett 8 mm",
                                        "Fertigparkett 15 mm",
                                        "Marmor",
                                        "Kork"};
    return TextOf(value, TEXTS);
}

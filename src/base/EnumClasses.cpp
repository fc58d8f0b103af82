#include "base/EnumClasses.h"

#include "base/I18n.h"
#include "engine/base/EnumTable.h"

namespace {

template <class E>
using Texts = EnumTable<E, I18n_String>;

template <class E>
const std::string& TextOf(E value, const Texts<E>& texts) {
    static const std::string none;
    return EnumNames::IsMember(value) ? texts[value].Text() : none;
}

}

const std::string& GetDescription(ProgrammKontext) {
    static const std::string none;
    return none;
}

const std::string& GetDescription(HouseTypes value) {
    static const Texts<HouseTypes> TEXTS(
        {{"Rechteckig", "Rectangular"}, {"T-Form", "T-shape"}, {"L-Form", "L-shape"}, {"U-Form", "U-shape"}, ""});
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(HouseUse value) {
    static const Texts<HouseUse> TEXTS({{"Einfamilienhaus", "Single-family house"},
                                        {"Zweifamilienhaus", "Two-family house"},
                                        {"Mehrfamilienhaus", "Apartment building"}});
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(HouseSituation value) {
    static const Texts<HouseSituation> TEXTS(
        {{"Freistehend", "Detached"}, {"Eckhaus", "End of terrace"}, {"Reihenhaus", "Mid-terrace"}});
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(Dachtypen value) {
    static const Texts<Dachtypen> TEXTS({{"Flachdach", "Flat roof"},
                                         {"Krüppelwalmdach", "Half-hipped roof"},
                                         {"Walmdach", "Hipped roof"},
                                         {"Schrägdach", "Mono-pitched roof"},
                                         {"Satteldach", "Gabled roof"}});
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(Ausrichtung value) {
    static const Texts<Ausrichtung> TEXTS({{"Nord", "North"},
                                           {"Nordost", "Northeast"},
                                           {"Ost", "East"},
                                           {"Südost", "Southeast"},
                                           {"Süd", "South"},
                                           {"Südwest", "Southwest"},
                                           "West",
                                           {"Nordwest", "Northwest"}});
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(Bauteil_Angrenzart value) {
    static const Texts<Bauteil_Angrenzart> TEXTS(
        {{"Außenluft", "outside air"}, {"Erdreich", "ground"}, {"unbeheizt", "unheated"}, {"beheizt", "heated"}});
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(eWaermeUebergabe value) {
    static const Texts<eWaermeUebergabe> TEXTS(
        {{"Zentral", "Central"}, {"Fussboden", "Underfloor heating"}, {"Dezentral", "Decentralised"}});
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(eTemperaturRegelung value) {
    static const Texts<eTemperaturRegelung> TEXTS(
        {{"Thermostatventil mit Auslegungsproportionalbereich 2 K", "Thermostatic valve, proportional band 2 K"},
         {"Thermostatventil mit Auslegungsproportionalbereich 1 K", "Thermostatic valve, proportional band 1 K"},
         {"elektronische Regeleinrichtung", "Electronic control"},
         {"elektronische Regeleinrichtung mit Optimierungsfunktion", "Electronic control with optimisation"},
         {"Einzelraumregelung mit Zweipunktregler 2 K Schaltdifferenz", "Room control, two-position, 2 K differential"},
         {"Einzelraumregelung mit Zweipunktregler 0.5 K Schaltdifferenz",
          "Room control, two-position, 0.5 K differential"},
         {"mit Einzelraumregelung", "With room control"},
         {"ohne Einzelraumregelung, mit zentraler Vorregelung", "No room control, with central control"},
         {"ohne Einzelraumregelung, ohne zentrale Vorregelung", "No room control, no central control"},
         {"ESC bis 1994 Handventile, gering, ohne Temp.vorregelung",
          "ESC until 1994 manual valves, rarely used, no central control"},
         {"ESC bis 1994 Handventile, häufig, ohne Temp.vorregelung",
          "ESC until 1994 manual valves, often used, no central control"},
         {"ESC bis 1994 Handventile, gering, mit Temp.vorregelung",
          "ESC until 1994 manual valves, rarely used, with central control"},
         {"ESC bis 1994 Handventile, häufig, mit Temp.vorregelung",
          "ESC until 1994 manual valves, often used, with central control"},
         {"ESC bis 1994 Thermostatventile, ohne Temp.vorregelung",
          "ESC until 1994 thermostatic valves, no central control"},
         {"ESC bis 1994 Thermostatventile, mit Temp.vorregelung",
          "ESC until 1994 thermostatic valves, with central control"},
         {"ESC bis 1994 Raumthermostat, ohne Temp.vorregelung", "ESC until 1994 room thermostat, no central control"},
         {"ESC bis 1994 2-Punkt-Einzelraumr., mit Temp.vorregelung",
          "ESC until 1994 two-position room control, with central control"},
         {"ESC bis 1994 stetige Einzelraumr., mit Temp.vorregelung",
          "ESC until 1994 continuous room control, with central control"},
         {"ESC bis 1994 ohne Einzelraumregelung, Außenwandbereich",
          "ESC until 1994 no room control, at external walls"},
         {"ESC bis 1994 ohne Einzelraumregelung, Innenwandbereich",
          "ESC until 1994 no room control, at internal walls"},
         {"ESC bis 1994 mit Einzelraumregelung, Außenwandbereich",
          "ESC until 1994 with room control, at external walls"},
         {"ESC bis 1994 mit Einzelraumregelung, Innenwandbereich",
          "ESC until 1994 with room control, at internal walls"}});
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(eAuslegung value) {
    static const Texts<eAuslegung> TEXTS({"90/70°C", "70/55°C", "55/45°C", "35/28°C"});
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(eWaermeerzeuger value) {
    static const Texts<eWaermeerzeuger> TEXTS(
        {{"Standard-Kessel", "Standard boiler"},
         {"NT-Kessel", "Low-temperature boiler"},
         {"NT-Kombi-Kessel", "Low-temperature combi boiler"},
         {"NT-Kombi-Kessel ohne Kleinspeicher", "Low-temperature combi boiler without tank"},
         {"Brennwert-Kessel", "Condensing boiler"},
         {"Brennwert-Kombi-Kessel", "Condensing combi boiler"},
         {"Brennwert-Kombi-Kessel ohne Kleinspeicher", "Condensing combi boiler without tank"},
         {"Biomasse-Wärmeerzeuger", "Biomass heat generator"},
         {"Sole-Wasser-Wärmepumpe", "Brine-to-water heat pump"},
         {"Wasser-Wasser-Wärmepumpe", "Water-to-water heat pump"},
         {"Luft-Wasser-Wärmepumpe", "Air-to-water heat pump"},
         {"Nah- oder Fernwärme", "Local or district heating"},
         {"elektrischer Heizstab", "Electric heating element"},
         {"1987-1994 Brennwert-Kessel", "1987-1994 condensing boiler"},
         {"1987-1994 NT-Gebläsekessel Brennertausch", "1987-1994 low-temp. fan boiler, new burner"},
         {"1987-1994 NT-Gebläsekessel", "1987-1994 low-temp. fan boiler"},
         {"1987-1994 NT-Gas-Spezial-Heizkessel", "1987-1994 low-temp. special gas boiler"},
         {"1987-1994 Gebläsekessel Brennertausch", "1987-1994 fan boiler, new burner"},
         {"1987-1994 Gebläsekessel", "1987-1994 fan boiler"},
         {"1987-1994 Gas-Spezial-Heizkessel", "1987-1994 special gas boiler"},
         {"1987-1994 Feststoffkessel", "1987-1994 solid fuel boiler"},
         {"1987-1994 Umlaufwasserheizer", "1987-1994 circulating water heater"},
         {"ESC 1987-1994 Vorratswasserheizer", "ESC 1987-1994 storage water heater"},
         {"vor 1987 Brennwertkessel", "before 1987 condensing boiler"},
         {"vor 1987 NT-Gebläsekessel Brennertausch", "before 1987 low-temp. fan boiler, new burner"},
         {"vor 1987 NT-Gebläselkessel", "before 1987 low-temp. fan boiler"},
         {"1978.1986 Gebläsekessel Brennertausch", "1978-1986 fan boiler, new burner"},
         {"1978-1986 Gebläsekessel", "1978-1986 fan boiler"},
         {"1978-1986 Gas-Spezial-Heizkessel", "1978-1986 special gas boiler"},
         {"1978-1986 Feststoffkessel", "1978-1986 solid fuel boiler"},
         {"1978-1986 Umstell-/Wechselbrandkessel", "1978-1986 multi-fuel boiler"},
         {"vor 1987 Umlaufwasserheizer", "before 1987 circulating water heater"},
         {"ESC vor 1987 Vorratswasserheizer", "ESC before 1987 storage water heater"},
         {"1979-1994 Sole-Wasser-Wärmepumpe", "1979-1994 brine-to-water heat pump"},
         {"1979-1994 Wasser-Wasser-Wärmepumpe", "1979-1994 water-to-water heat pump"},
         {"bis 1994 Luft-Wasser-Wärmepumpe", "until 1994 air-to-water heat pump"},
         {"bis 1994 Abluft-Wasser-Wärmepumpe", "until 1994 exhaust-air-to-water heat pump"},
         {"bis 1994 Nah-/Fernw. Kompaktstation", "until 1994 district heating, compact station"},
         {"ESC bis 1994 Nah-/Fernw. Einzelrohre gut", "ESC until 1994 district heating, single pipes, good"},
         {"ESC bis 1994 Nah-/Fernw. Einzelrohre mäßig", "ESC until 1994 district heating, single pipes, moderate"},
         {"ESC bis 1994 Elektrokessel", "ESC until 1994 electric boiler"},
         {"ESC bis 1994 Elektrozentralheizung", "ESC until 1994 electric central heating"},
         {"vor 1978 Gebläsekessel Brennertausch", "before 1978 fan boiler, new burner"},
         {"vor 1978 Gebläselessel", "before 1978 fan boiler"},
         {"vor 1978 Gas-Spezial-Heizkessel", "before 1978 special gas boiler"},
         {"vor 1978 Feststoffkessel", "before 1978 solid fuel boiler"},
         {"vor 1978 Umstell-/Wechselbrandkessel", "before 1978 multi-fuel boiler"},
         {"bis 1978 Sole-Wasser-Wärmepumpe", "until 1978 brine-to-water heat pump"},
         {"bis 1978 Wasser-Wasser-Wärmepumpe", "until 1978 water-to-water heat pump"},
         {"Elektro-Direktheizung", "Direct electric heating"},
         {"Elektro-Speicherheizung", "Electric storage heating"},
         {"Einzelöfen", "Individual stoves"},
         {"Kachelofen", "Tiled stove"},
         {"Kaminofen", "Wood stove"},
         {"bis 1994 El.-Direktheizung", "until 1994 direct electric heating"},
         {"bis 1994 El.-Speicher dezentrl.Aufl.", "until 1994 el. storage, decentralised charging"},
         {"ESC bis 1994 El.-Direkt Konvektor", "ESC until 1994 direct el. convector"},
         {"ESC bis 1994 El.-Direkt Fußboden", "ESC until 1994 direct el. floor"},
         {"ESC bis 1994 El.-Fußbodenheizung", "ESC until 1994 el. underfloor heating"},
         {"ESC bis 1994 El.-Speicher zent.Aufl.o.Restw.",
          "ESC until 1994 el. storage, central charging, no residual heat"},
         {"ESC bis 1994 El.-Speicher zent.Aufl.m.Restw.",
          "ESC until 1994 el. storage, central charging, residual heat"},
         {"ESC bis 1994 Holz-Einzelofen", "ESC until 1994 wood stove"},
         {"1985-1994 Öl-Einzelofen", "1985-1994 oil stove"},
         {"1985-1994 Gas-Einzelofen Schornstein", "1985-1994 gas stove with chimney"},
         {"1985-1994 Gas-Einzelofen Außenwand", "1985-1994 gas stove at external wall"},
         {"bis 1994 Kohle-Einzelofen", "until 1994 coal stove"},
         {"bis 1994 Kachelofen", "until 1994 tiled stove"},
         {"bis 1984 Öl-Einzelofen", "until 1984 oil stove"},
         {"bis 1984 Gas-Einzelofen Schornstein", "until 1984 gas stove with chimney"},
         {"bis 1984 Gas-Einzelofen Außenwand", "until 1984 gas stove at external wall"}});
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(eWaermeerzeugerWarmwasser value) {
    static const Texts<eWaermeerzeugerWarmwasser> TEXTS({{"zentral über Heizung", "Central, via the heating system"},
                                                         {"direkt beheizter Speicher", "Directly heated tank"},
                                                         {"wohnungszentral", "One for each flat"},
                                                         {"dezentral", "Decentralised"}});
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(eBrennstoff value) {
    static const Texts<eBrennstoff> TEXTS({{"Heizöl", "Heating oil"},
                                           {"Erdgas E", "Natural gas E"},
                                           {"Erdgas LL", "Natural gas LL"},
                                           {"Stadtgas", "Town gas"},
                                           {"FlüssigGas", "LPG"},
                                           {"Steinkohle", "Hard coal"},
                                           {"Koks", "Coke"},
                                           {"Braunkohle", "Brown coal"},
                                           {"Stückholz", "Logs"},
                                           {"Holzhackschnitzel", "Wood chips"},
                                           {"Holzpellets", "Wood pellets"},
                                           {"Strommix", "Electricity"},
                                           {"Strommix (Hilfsenergie)", "Electricity (auxiliary)"},
                                           {"Strommix (Nachtstrom)", "Electricity (night rate)"},
                                           {"Strommix (Sondertarif)", "Electricity (special rate)"},
                                           {"Kraftwärme (Fossil)", "Combined heat and power, fossil"},
                                           {"Kraftwärme (Regenerativ)", "Combined heat and power, renewable"},
                                           {"Heizwerk (Fossil)", "Heating plant, fossil"},
                                           {"Heizwerk (Regenerativ)", "Heating plant, renewable"},
                                           {"Sonnenenergie", "Solar energy"},
                                           {"Heizungswasser", "Heating water"}});
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(eDaemmQualitaet value) {
    static const Texts<eDaemmQualitaet> TEXTS({{"doppelte EnEV", "Twice EnEV"},
                                               {"nach EnEV", "EnEV"},
                                               {"halbe EnEV", "Half EnEV"},
                                               {"mäßig Altbau", "Moderate (old building)"},
                                               {"ungedämmt, d<18mm", "Uninsulated, d<18 mm"},
                                               {"ungedämmt, 18<d<35mm", "Uninsulated, 18<d<35 mm"},
                                               {"ungedämmt, 35<d<64 mm", "Uninsulated, 35<d<64 mm"},
                                               {"ungedämmt, 64<d<108 mm", "Uninsulated, 64<d<108 mm"},
                                               {"ungedämmt", "Uninsulated"},
                                               {"1/3 Rohrdurchmesser", "1/3 pipe diameter"},
                                               {"2/3 Rohrdurchmesser", "2/3 pipe diameter"},
                                               {"gleich Rohrdurchmesser", "Same as pipe diameter"}});
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(RaumNutzungsArt value) {
    static const Texts<RaumNutzungsArt> TEXTS(
        {{"Wohnraum (beheizt)", "Living room (heated)"},
         {"Schlafraum (beheizt)", "Bedroom (heated)"},
         {"Küche (beheizt)", "Kitchen (heated)"},
         {"Bad / Dusche / Umkleideraum (beheizt)", "Bath / shower / changing (heated)"},
         {"WC-Raum (beheizt)", "WC (heated)"},
         {"Nebenraum (beheizt)", "Ancillary room (heated)"},
         {"Nebenraum (unbeheizt)", "Ancillary room (unheated)"},
         {"Vorratsraum (unbeheizt)", "Storeroom (unheated)"},
         {"Benutzerdefiniert", "User-defined"}});
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(Radiatortyp value) {
    static const Texts<Radiatortyp> TEXTS({{"Guss", "Cast iron"},
                                           {"Platte", "Panel"},
                                           {"Stahl", "Steel"},
                                           {"Röhrenradiator", "Tubular radiator"},
                                           {"Sonderbauform", "Special design"},
                                           {"Fußbodenheizung", "Underfloor heating"}});
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(HeizkoerperDistanceToPump value) {
    static const Texts<HeizkoerperDistanceToPump> TEXTS({{"nah", "near"}, {"mittel", "medium"}, {"weit", "far"}});
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(HeizkoerperNormtemperatur value) {
    static const Texts<HeizkoerperNormtemperatur> TEXTS({"75/65/20 °C", "70/55/20 °C", "55/45/20 °C"});
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(Gebaeude_Anlagentyp value) {
    static const Texts<Gebaeude_Anlagentyp> TEXTS(
        {{"ein Heizkreis", "one heating circuit"},
         {"druckloser Verteiler & mehrere Stränge", "low-loss header & several risers"},
         {"Differenzdruckregler pro Strang", "differential pressure controller per riser"}});
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(VentilGroesse value) {
    static const Texts<VentilGroesse> TEXTS(
        {"DN 10 (3/8'')", "DN 15 (1/2'')", "DN 20 (3/4'')", {"Ventileinsatz", "Valve insert"}});
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(VentilBauform value) {
    static const Texts<VentilBauform> TEXTS({{"keine Angaben", "not specified"},
                                             {"Eck", "Angle"},
                                             {"Durchgang", "Straight"},
                                             "Axial",
                                             {"Winkeleck links", "Double angle, left"},
                                             {"Winkeleck rechts", "Double angle, right"}});
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(Brimova_PumpenTyp value) {
    static const Texts<Brimova_PumpenTyp> TEXTS({{"geregelt", "regulated"},
                                                 {"einstellbar", "adjustable"},
                                                 {"geregelt (einstellbar)", "regulated (adjustable)"}});
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(Brimova_Nennweite value) {
    static const Texts<Brimova_Nennweite> TEXTS({"-", "DN15", "DN20", "DN25", "DN30", "DN32", "DN33", "DN35", "DN36",
                                                 "DN40", "DN45", "DN50", "DN65", "DN80", "DN100"});
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(Energielabel value) {
    static const Texts<Energielabel> TEXTS({"A+++", "A++", "A+", "A", "B", "C", "D", "E", "F", "G"});
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(Waermequelle value) {
    static const Texts<Waermequelle> TEXTS(
        {{"Heizkessel", "Boiler"}, {"Nah oder Fernwärme", "Local or district heating"}});
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(Brimova_Typologie value) {
    static const Texts<Brimova_Typologie> TEXTS({{"Deutschland", "Germany"},
                                                 {"Österreich", "Austria"},
                                                 {"Bayern", "Bavaria"},
                                                 "Bremen",
                                                 "Hamburg",
                                                 {"Hessen", "Hesse"},
                                                 "Mainz",
                                                 {"Niedersachsen", "Lower Saxony"},
                                                 {"Nordrhein-Westfalen", "North Rhine-Westphalia"},
                                                 {"Sachsen", "Saxony"},
                                                 "Schleswig-Holstein"});
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(Typologie_GebaeudeTyp value) {
    static const Texts<Typologie_GebaeudeTyp> TEXTS({{"Einfamilienhaus freistehend", "One-family house (freestanding)"},
                                                     {"Einfamilien-Reihenhaus", "One-family house (terraced house)"},
                                                     {"Kleines Mehrfamilienhaus", "Small multi-family residence"},
                                                     {"Großes Mehrfamilienhaus", "large multi-family residence"},
                                                     {"sonstige Gebäude", "other buildings"}});
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(Brimova_Fussbodenaufbau value) {
    static const Texts<Brimova_Fussbodenaufbau> TEXTS({{"Nass", "Wet"}, {"Trocken", "Dry"}});
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(Brimova_Bodenbelag value) {
    static const Texts<Brimova_Bodenbelag> TEXTS({{"Fliesen", "Tiles"},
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
                                                  {"Kork", "Cork"}});
    return TextOf(value, TEXTS);
}

#include "base/EnumClasses.h"

#include "base/I18n.h"
#include "engine/base/EnumNames.h"

namespace {

// One text for each member, in the order of the members.
template <class E, std::size_t COUNT>
const std::string& TextOf(E value, const I18n_String (&texts)[COUNT]) {
    static_assert(COUNT == EnumNames::COUNT<E>);
    static const std::string none;
    const auto index = static_cast<std::size_t>(value);
    return index < COUNT ? texts[index].Text() : none;
}

}

const std::string& GetDescription(ProgrammKontext) {
    static const std::string none;
    return none;
}

const std::string& GetDescription(HouseTypes value) {
    static const I18n_String TEXTS[] = {
        {"Rechteckig", "Rectangular"}, {"T-Form", "T-shape"}, {"L-Form", "L-shape"}, {"U-Form", "U-shape"}, ""};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(HouseUse value) {
    static const I18n_String TEXTS[] = {{"Einfamilienhaus", "Single-family house"},
                                        {"Zweifamilienhaus", "Two-family house"},
                                        {"Mehrfamilienhaus", "Apartment building"}};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(HouseSituation value) {
    static const I18n_String TEXTS[] = {
        {"Freistehend", "Detached"}, {"Eckhaus", "End of terrace"}, {"Reihenhaus", "Mid-terrace"}};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(Dachtypen value) {
    static const I18n_String TEXTS[] = {{"Flachdach", "Flat roof"},
                                        {"Krüppelwalmdach", "Half-hip roof"},
                                        {"Walmdach", "Hip roof"},
                                        {"Schrägdach", "Pent roof"},
                                        {"Satteldach", "Gable roof"}};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(Ausrichtung value) {
    static const I18n_String TEXTS[] = {
        {"Nord", "North"}, {"Nordost", "Northeast"}, {"Ost", "East"}, {"Südost", "Southeast"},
        {"Süd", "South"},  {"Südwest", "Southwest"}, "West",          {"Nordwest", "Northwest"}};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(eWaermeUebergabe value) {
    static const I18n_String TEXTS[] = {
        {"Zentral", "Central"}, {"Fußbodenheizung", "Underfloor heating"}, {"Dezentral", "Decentralised"}};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(eTemperaturRegelung value) {
    static const I18n_String TEXTS[] = {
        {"Thermostatventil mit Auslegungsproportionalbereich 2 K", "Thermostatic valve, proportional band 2 K"},
        {"Thermostatventil mit Auslegungsproportionalbereich 1 K", "Thermostatic valve, proportional band 1 K"},
        {"elektronische Regeleinrichtung", "Electronic control"},
        {"elektronische Regeleinrichtung mit Optimierungsfunktion", "Electronic control with optimisation"},
        {"Einzelraumregelung mit Zweipunktregler 2 K Schaltdifferenz", "Room control, two-position, 2 K differential"},
        {"Einzelraumregelung mit Zweipunktregler 0,5 K Schaltdifferenz",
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
        {"ESC bis 1994 ohne Einzelraumregelung, Außenwandbereich", "ESC until 1994 no room control, at external walls"},
        {"ESC bis 1994 ohne Einzelraumregelung, Innenwandbereich", "ESC until 1994 no room control, at internal walls"},
        {"ESC bis 1994 mit Einzelraumregelung, Außenwandbereich",
         "ESC until 1994 with room control, at external walls"},
        {"ESC bis 1994 mit Einzelraumregelung, Innenwandbereich",
         "ESC until 1994 with room control, at internal walls"}};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(eAuslegung value) {
    static const I18n_String TEXTS[] = {"90/70°C", "70/55°C", "55/45°C", "35/28°C"};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(eWaermeerzeuger value) {
    static const I18n_String TEXTS[] = {
        {"Standard-Kessel", "Standard boiler"},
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
        {"Nah- oder Fernwärme", "District heating"},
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
        {"vor 1987 NT-Gebläsekessel", "before 1987 low-temp. fan boiler"},
        {"1978-1986 Gebläsekessel Brennertausch", "1978-1986 fan boiler, new burner"},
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
        {"vor 1978 Gebläsekessel", "before 1978 fan boiler"},
        {"vor 1978 Gas-Spezial-Heizkessel", "before 1978 special gas boiler"},
        {"vor 1978 Feststoffkessel", "before 1978 solid fuel boiler"},
        {"vor 1978 Umstell-/Wechselbrandkessel", "before 1978 multi-fuel boiler"},
        {"bis 1978 Sole-Wasser-Wärmepumpe", "until 1978 brine-to-water heat pump"},
        {"bis 1978 Wasser-Wasser-Wärmepumpe", "until 1978 water-to-water heat pump"},
        {"Elektro-Direktheizung", "Direct electric heating"},
        {"Elektro-Speicherheizung", "Electric storage heating"},
        {"Einzelöfen", "Single stoves"},
        {"Kachelofen", "Tiled stove"},
        {"Kaminofen", "Wood stove"},
        {"bis 1994 El.-Direktheizung", "until 1994 direct electric heating"},
        {"bis 1994 El.-Speicher dezentr. Aufl.", "until 1994 el. storage, decentralised charging"},
        {"ESC bis 1994 El.-Direkt Konvektor", "ESC until 1994 direct el. convector"},
        {"ESC bis 1994 El.-Direkt Fußboden", "ESC until 1994 direct el. floor"},
        {"ESC bis 1994 El.-Fußbodenheizung", "ESC until 1994 el. underfloor heating"},
        {"ESC bis 1994 El.-Speicher zentr. Aufl. o. Restw.",
         "ESC until 1994 el. storage, central charging, no residual heat"},
        {"ESC bis 1994 El.-Speicher zentr. Aufl. m. Restw.",
         "ESC until 1994 el. storage, central charging, residual heat"},
        {"ESC bis 1994 Holz-Einzelofen", "ESC until 1994 wood stove"},
        {"1985-1994 Öl-Einzelofen", "1985-1994 oil stove"},
        {"1985-1994 Gas-Einzelofen Schornstein", "1985-1994 gas stove with chimney"},
        {"1985-1994 Gas-Einzelofen Außenwand", "1985-1994 gas stove at external wall"},
        {"bis 1994 Kohle-Einzelofen", "until 1994 coal stove"},
        {"bis 1994 Kachelofen", "until 1994 tiled stove"},
        {"bis 1984 Öl-Einzelofen", "until 1984 oil stove"},
        {"bis 1984 Gas-Einzelofen Schornstein", "until 1984 gas stove with chimney"},
        {"bis 1984 Gas-Einzelofen Außenwand", "until 1984 gas stove at external wall"}};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(eWaermeerzeugerWarmwasser value) {
    static const I18n_String TEXTS[] = {{"zentral über Heizung", "Central, by the heating"},
                                        {"direkt beheizter Speicher", "Directly heated tank"},
                                        {"wohnungszentral", "One for each flat"},
                                        {"dezentral", "Decentralised"}};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(eBrennstoff value) {
    static const I18n_String TEXTS[] = {{"Heizöl", "Heating oil"},
                                        {"Erdgas E", "Natural gas E"},
                                        {"Erdgas LL", "Natural gas LL"},
                                        {"Stadtgas", "Town gas"},
                                        {"Flüssiggas", "LPG"},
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
                                        {"Kraftwärme (Fossil)", "Combined heat and power (fossil)"},
                                        {"Kraftwärme (Regenerativ)", "Combined heat and power (renewable)"},
                                        {"Heizwerk (Fossil)", "Heating plant (fossil)"},
                                        {"Heizwerk (Regenerativ)", "Heating plant (renewable)"},
                                        {"Sonnenenergie", "Solar energy"},
                                        {"Heizungswasser", "Heating water"}};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(eDaemmQualitaet value) {
    static const I18n_String TEXTS[] = {{"doppelte EnEV", "Twice EnEV"},
                                        {"nach EnEV", "EnEV"},
                                        {"halbe EnEV", "Half EnEV"},
                                        {"mäßig Altbau", "Moderate (old building)"},
                                        {"ungedämmt, d<18mm", "Uninsulated, d<18mm"},
                                        {"ungedämmt, 18<d<35mm", "Uninsulated, 18<d<35mm"},
                                        {"ungedämmt, 35<d<64 mm", "Uninsulated, 35<d<64 mm"},
                                        {"ungedämmt, 64<d<108 mm", "Uninsulated, 64<d<108 mm"},
                                        {"ungedämmt", "Uninsulated"},
                                        {"1/3 Rohrdurchmesser", "1/3 pipe diameter"},
                                        {"2/3 Rohrdurchmesser", "2/3 pipe diameter"},
                                        {"gleich Rohrdurchmesser", "Same as pipe diameter"}};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(Brimova_PumpenTyp value) {
    static const I18n_String TEXTS[] = {{"geregelt", "variable speed"},
                                        {"einstellbar", "selectable speed"},
                                        {"geregelt (einstellbar)", "variable speed (adjustable)"}};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(Brimova_Nennweite value) {
    static const I18n_String TEXTS[] = {"-",    "DN15", "DN20", "DN25", "DN30", "DN32", "DN33", "DN35",
                                        "DN36", "DN40", "DN45", "DN50", "DN65", "DN80", "DN100"};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(Energielabel value) {
    static const I18n_String TEXTS[] = {"A+++", "A++", "A+", "A", "B", "C", "D", "E", "F", "G"};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(Waermequelle value) {
    static const I18n_String TEXTS[] = {{"Heizkessel", "Boiler"}, {"Nah oder Fernwärme", "District heating"}};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(Brimova_Typologie value) {
    static const I18n_String TEXTS[] = {{"Deutschland", "Germany"},
                                        {"Österreich", "Austria"},
                                        {"Bayern", "Bavaria"},
                                        "Bremen",
                                        "Hamburg",
                                        {"Hessen", "Hesse"},
                                        "Mainz",
                                        {"Niedersachsen", "Lower Saxony"},
                                        {"Nordrhein-Westfalen", "North Rhine-Westphalia"},
                                        {"Sachsen", "Saxony"},
                                        "Schleswig-Holstein"};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(Typologie_GebaeudeTyp value) {
    static const I18n_String TEXTS[] = {{"Einfamilienhaus freistehend", "Detached house"},
                                        {"Einfamilien-Reihenhaus", "Terraced house"},
                                        {"Kleines Mehrfamilienhaus", "Small apartment building"},
                                        {"Großes Mehrfamilienhaus", "Large apartment building"},
                                        {"sonstige Gebäude", "Other buildings"}};
    return TextOf(value, TEXTS);
}

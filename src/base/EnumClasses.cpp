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
    static const I18n_String TEXTS[] = {"Rechteckig", "T-Form", "L-Form", "U-Form", ""};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(HouseUse value) {
    static const I18n_String TEXTS[] = {"Einfamilienhaus", "Zweifamilienhaus", "Mehrfamilienhaus"};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(HouseSituation value) {
    static const I18n_String TEXTS[] = {"Freistehend", "Eckhaus", "Reihenhaus"};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(Dachtypen value) {
    static const I18n_String TEXTS[] = {"Flachdach", "Krüppelwalmdach", "Walmdach", "Schrägdach", "Satteldach"};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(Ausrichtung value) {
    static const I18n_String TEXTS[] = {"Nord", "Nordost", "Ost", "Südost", "Süd", "Südwest", "West", "Nordwest"};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(eWaermeUebergabe value) {
    static const I18n_String TEXTS[] = {"Zentral", "Fussboden", "Dezentral"};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(eTemperaturRegelung value) {
    static const I18n_String TEXTS[] = {"Thermostatventil mit Auslegungsproportionalbereich 2 K",
                                        "Thermostatventil mit Auslegungsproportionalbereich 1 K",
                                        "elektronische Regeleinrichtung",
                                        "elektronische Regeleinrichtung mit Optimierungsfunktion",
                                        "Einzelraumregelung mit Zweipunktregler 2 K Schaltdifferenz",
                                        "Einzelraumregelung mit Zweipunktregler 0.5 K Schaltdifferenz",
                                        "mit Einzelraumregelung",
                                        "ohne Einzelraumregelung, mit zentraler Vorregelung",
                                        "ohne Einzelraumregelung, ohne zentrale Vorregelung",
                                        "ESC bis 1994 Handventile, gering, ohne Temp.vorregelung",
                                        "ESC bis 1994 Handventile, häufig, ohne Temp.vorregelung",
                                        "ESC bis 1994 Handventile, gering, mit Temp.vorregelung",
                                        "ESC bis 1994 Handventile, häufig, mit Temp.vorregelung",
                                        "ESC bis 1994 Thermostatventile, ohne Temp.vorregelung",
                                        "ESC bis 1994 Thermostatventile, mit Temp.vorregelung",
                                        "ESC bis 1994 Raumthermostat, ohne Temp.vorregelung",
                                        "ESC bis 1994 2-Punkt-Einzelraumr., mit Temp.vorregelung",
                                        "ESC bis 1994 stetige Einzelraumr., mit Temp.vorregelung",
                                        "ESC bis 1994 ohne Einzelraumregelung, Außenwandbereich",
                                        "ESC bis 1994 ohne Einzelraumregelung, Innenwandbereich",
                                        "ESC bis 1994 mit Einzelraumregelung, Außenwandbereich",
                                        "ESC bis 1994 mit Einzelraumregelung, Innenwandbereich"};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(eAuslegung value) {
    static const I18n_String TEXTS[] = {"90/70°C", "70/55°C", "55/45°C", "35/28°C"};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(eWaermeerzeuger value) {
    static const I18n_String TEXTS[] = {"Standard-Kessel",
                                        "NT-Kessel",
                                        "NT-Kombi-Kessel",
                                        "NT-Kombi-Kessel ohne Kleinspeicher",
                                        "Brennwert-Kessel",
                                        "Brennwert-Kombi-Kessel",
                                        "Brennwert-Kombi-Kessel ohne Kleinspeicher",
                                        "Biomasse-Wärmeerzeuger",
                                        "Sole-Wasser-Wärmepumpe",
                                        "Wasser-Wasser-Wärmepumpe",
                                        "Luft-Wasser-Wärmepumpe",
                                        "Nah- oder Fernwärme",
                                        "elektrischer Heizstab",
                                        "1987-1994 Brennwert-Kessel",
                                        "1987-1994 NT-Gebläsekessel Brennertausch",
                                        "1987-1994 NT-Gebläsekessel",
                                        "1987-1994 NT-Gas-Spezial-Heizkessel",
                                        "1987-1994 Gebläsekessel Brennertausch",
                                        "1987-1994 Gebläsekessel",
                                        "1987-1994 Gas-Spezial-Heizkessel",
                                        "1987-1994 Feststoffkessel",
                                        "1987-1994 Umlaufwasserheizer",
                                        "ESC 1987-1994 Vorratswasserheizer",
                                        "vor 1987 Brennwertkessel",
                                        "vor 1987 NT-Gebläsekessel Brennertausch",
                                        "vor 1987 NT-Gebläselkessel",
                                        "1978.1986 Gebläsekessel Brennertausch",
                                        "1978-1986 Gebläsekessel",
                                        "1978-1986 Gas-Spezial-Heizkessel",
                                        "1978-1986 Feststoffkessel",
                                        "1978-1986 Umstell-/Wechselbrandkessel",
                                        "vor 1987 Umlaufwasserheizer",
                                        "ESC vor 1987 Vorratswasserheizer",
                                        "1979-1994 Sole-Wasser-Wärmepumpe",
                                        "1979-1994 Wasser-Wasser-Wärmepumpe",
                                        "bis 1994 Luft-Wasser-Wärmepumpe",
                                        "bis 1994 Abluft-Wasser-Wärmepumpe",
                                        "bis 1994 Nah-/Fernw. Kompaktstation",
                                        "ESC bis 1994 Nah-/Fernw. Einzelrohre gut",
                                        "ESC bis 1994 Nah-/Fernw. Einzelrohre mäßig",
                                        "ESC bis 1994 Elektrokessel",
                                        "ESC bis 1994 Elektrozentralheizung",
                                        "vor 1978 Gebläsekessel Brennertausch",
                                        "vor 1978 Gebläselessel",
                                        "vor 1978 Gas-Spezial-Heizkessel",
                                        "vor 1978 Feststoffkessel",
                                        "vor 1978 Umstell-/Wechselbrandkessel",
                                        "bis 1978 Sole-Wasser-Wärmepumpe",
                                        "bis 1978 Wasser-Wasser-Wärmepumpe",
                                        "Elektro-Direktheizung",
                                        "Elektro-Speicherheizung",
                                        "Einzelöfen",
                                        "Kachelofen",
                                        "Kaminofen",
                                        "bis 1994 El.-Direktheizung",
                                        "bis 1994 El.-Speicher dezentrl.Aufl.",
                                        "ESC bis 1994 El.-Direkt Konvektor",
                                        "ESC bis 1994 El.-Direkt Fußboden",
                                        "ESC bis 1994 El.-Fußbodenheizung",
                                        "ESC bis 1994 El.-Speicher zent.Aufl.o.Restw.",
                                        "ESC bis 1994 El.-Speicher zent.Aufl.m.Restw.",
                                        "ESC bis 1994 Holz-Einzelofen",
                                        "1985-1994 Öl-Einzelofen",
                                        "1985-1994 Gas-Einzelofen Schornstein",
                                        "1985-1994 Gas-Einzelofen Außenwand",
                                        "bis 1994 Kohle-Einzelofen",
                                        "bis 1994 Kachelofen",
                                        "bis 1984 Öl-Einzelofen",
                                        "bis 1984 Gas-Einzelofen Schornstein",
                                        "bis 1984 Gas-Einzelofen Außenwand"};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(eWaermeerzeugerWarmwasser value) {
    static const I18n_String TEXTS[] = {"zentral über Heizung", "direkt beheizter Speicher", "wohnungszentral",
                                        "dezentral"};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(eBrennstoff value) {
    static const I18n_String TEXTS[] = {"Heizöl",
                                        "Erdgas E",
                                        "Erdgas LL",
                                        "Stadtgas",
                                        "FlüssigGas",
                                        "Steinkohle",
                                        "Koks",
                                        "Braunkohle",
                                        "Stückholz",
                                        "Holzhackschnitzel",
                                        "Holzpellets",
                                        "Strommix",
                                        "Strommix (Hilfsenergie)",
                                        "Strommix (Nachtstrom)",
                                        "Strommix (Sondertarif)",
                                        "Kraftwärme (Fossil)",
                                        "Kraftwärme (Regenerativ)",
                                        "Heizwerk (Fossil)",
                                        "Heizwerk (Regenerativ)",
                                        "Sonnenenergie",
                                        "Heizungswasser"};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(eDaemmQualitaet value) {
    static const I18n_String TEXTS[] = {"doppelte EnEV",
                                        "nach EnEV",
                                        "halbe EnEV",
                                        "mäßig Altbau",
                                        "ungedämmt, d<18mm",
                                        "ungedämmt, 18<d<35mm",
                                        "ungedämmt, 35<d<64 mm",
                                        "ungedämmt, 64<d<108 mm",
                                        "ungedämmt",
                                        "1/3 Rohrdurchmesser",
                                        "2/3 Rohrdurchmesser",
                                        "gleich Rohrdurchmesser"};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(Brimova_PumpenTyp value) {
    static const I18n_String TEXTS[] = {
        {"geregelt", "regulated"}, {"einstellbar", "adjustable"}, {"geregelt (einstellbar)", "regulated (adjustable)"}};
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
    static const I18n_String TEXTS[] = {"Heizkessel", "Nah oder Fernwärme"};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(Brimova_Typologie value) {
    static const I18n_String TEXTS[] = {"Deutschland", "Österreich",        "Bayern",
                                        "Bremen",      "Hamburg",           "Hessen",
                                        "Mainz",       "Niedersachsen",     "Nordrhein-Westfalen",
                                        "Sachsen",     "Schleswig-Holstein"};
    return TextOf(value, TEXTS);
}

const std::string& GetDescription(Typologie_GebaeudeTyp value) {
    static const I18n_String TEXTS[] = {{"Einfamilienhaus freistehend", "One-family house (freestanding)"},
                                        {"Einfamilien-Reihenhaus", "One-family house (terraced house)"},
                                        {"Kleines Mehrfamilienhaus", "Small multi-family residence"},
                                        {"Großes Mehrfamilienhaus", "large multi-family residence"},
                                        {"sonstige Gebäude", "other buildings"}};
    return TextOf(value, TEXTS);
}

#include "screens/shared/Kontext.h"

#include <map>

const I18n_String& Kontext::TextOf(ProgrammKontext kontext) {
    using enum ProgrammKontext;
    static const std::map<ProgrammKontext, I18n_String> TEXTS = {
        {Projekt, ""},
        {GebaeudeArt, {"Gebäudeart", "Building type"}},
        {GebaeudeForm, {"Gebäudeform", "Building shape"}},
        {Dach, {"Dach", "Roof"}},
        {KorpusKeller, {"Keller", "Cellar"}},
        {Fenster, {"Fenster", "Windows"}},
        {Bauteile, {"Bauteile", "Components"}},
        {Heizung, {"Heizung", "Heating"}},
        {Warmwasser, {"Warmwasser", "Hot water"}},
        {Verbauchswerte, {"Verbrauch", "Consumption"}},
        {Zusammenfassung, {"Zusammenfassung", "Summary"}},
        {Dachfenster, {"Dachfenster", "Roof windows"}},
        {RaumFilter, {"Räume", "Rooms"}},
        {Pumpe_Brimova, {"Pumpe", "Pump"}},
    };
    const auto found = TEXTS.find(kontext);
    return found == TEXTS.end() ? TEXTS.at(Projekt) : found->second;
}

I18n_String Kontext::Title(int count, ProgrammKontext kontext, const I18n_String& one, const I18n_String& several) {
    const I18n_String title = Counted(std::size_t(count), one, several), &section = TextOf(kontext);
    return section == I18n_String() ? title : title + " (" + section + ")";
}

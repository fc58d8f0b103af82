#include "screens/shared/Kontext.h"

#include <map>

const std::string& Kontext::TextOf(ProgrammKontext kontext) {
    using enum ProgrammKontext;
    static const std::map<ProgrammKontext, std::string> TEXTS = {
        {Projekt, ""},
        {GebaeudeArt, "Gebäudeart"},
        {GebaeudeForm, "Gebäudeform"},
        {Dach, "Dach"},
        {KorpusKeller, "Keller"},
        {Fenster, "Fenster"},
        {Bauteile, "Bauteile"},
        {Heizung, "Heizung"},
        {Warmwasser, "Warmwasser"},
        {Verbauchswerte, "Verbrauch"},
        {Zusammenfassung, "Zusammenfassung"},
        {Dachfenster, "Dachfenster"},
        {RaumFilter, "Räume"},
        {Pumpe_Brimova, "Pumpe"},
    };
    const auto found = TEXTS.find(kontext);
    return found == TEXTS.end() ? TEXTS.at(Projekt) : found->second;
}

I18n_String Kontext::Title(int count, ProgrammKontext kontext, const I18n_String& one, const I18n_String& several) {
    const I18n_String& noun = count == 1 ? one : several;
    const std::string number = std::to_string(count) + " ";
    if (const std::string& section = TextOf(kontext); !section.empty()) return number + noun.de + " (" + section + ")";
    return {number + noun.de, number + noun.en};
}

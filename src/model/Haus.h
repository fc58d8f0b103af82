#pragma once

#include "data/Projekt.h"

class Geschoss;
class Heizkreis;
class Heizung;
class Raum;
class RaumFenster;
class Tuer;
class Waermeerzeuger;
struct Typologie_Data;

// The house that an engineer captures. It owns its storeys, their rooms and the heating; DataManager::Current_Haus
// holds the open one, and letting go of it frees them all.
class Haus : public Record {
public:
    Haus();
    // The house of the project as the file has it, or a new one with its first storey. What is missing is added, what
    // cannot be read passed over. Throws when nothing could be drawn; then nothing has been written.
    static std::shared_ptr<Haus> Open(Projekt& project);
    bool IsWhole() const { return m_isWhole; }  // else a part of it is damaged and was passed over

    Parent<Unlisted<Projekt>> Owner{*this, "Projekt_UUID"};
    Column<int> Baujahr{*this, "Baujahr"};
    Column<Brimova_Typologie> Typologie{*this, "Typologie"};
    Column<enum Typologie_GebaeudeTyp> Typologie_GebaeudeTyp{*this, "Typologie_GebaeudeTyp"};
    Column<std::string> Typologie_Kategorie{*this, "Typologie_Kategorie"};  // of a row for this region and type

    // The row of typical values that the four above name; an empty one if there is none.
    const Typologie_Data& Current_Typologie() const;
    void SetCurrent_Typologie(const Typologie_Data& row);  // with a year of construction that fits

    std::vector<std::string> Offers(const NamedValue& value) const override;

    // 1 is the ground floor, cellars are 0 and below. There may be gaps: look storeys up by their number.
    Many<Geschoss> Geschosse{*this};
    Geschoss* getGeschoss(int number) const;  // none if there is none
    // The storey with this number; a new one unless it is there.
    Geschoss& AddFloorBrimova(int number);

    int NextRaumId();  // the number of the next new room

    Many<Heizkreis> Heizkreise{*this};
    Many<::Waermeerzeuger> AlleWaermeerzeuger{*this};
    ::Waermeerzeuger& Waermeerzeuger() const;  // the one that counts
    Raum* Aufstellraum() const;                // the boiler room; none if there is none

    // New windows, doors and heaters begin with the values of these.
    Many<RaumFenster> FensterVorlagen{*this};
    Many<Tuer> TuerVorlagen{*this};
    Many<Heizung> HeizungVorlagen{*this};
    RaumFenster& FensterVorlage() const;
    Tuer& TuerVorlage() const;

private:
    void LoadChildsBrimova();
    void AddWhatIsMissing();

    bool m_isWhole = true;
    int m_raumId = 0;                              // the highest so far
    std::vector<std::shared_ptr<Geschoss>> m_all;  // also those that have been removed: they come back
};

namespace DataManager {

int AktuelleAnzEtagen();  // storeys of the open house

}

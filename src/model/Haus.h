#pragma once

#include "data/Computed.h"
#include "data/Projekt.h"

class Geschoss;
class Heizkreis;
class Heizung;
class Raum;
class RaumFenster;
class Tuer;
class Waermeerzeuger;
struct Typologie_Data;

// The house of room capture. It owns its storeys with their rooms, and the heating. DataManager::Current_Haus holds the
// open house; resetting that pointer frees all these records. Do not load the open house a second time: what the user
// types would only reach the newer copy, and an empty storey on which he is about to draw would be deleted.
class Haus : public Record {
public:
    Haus();
    // Loads the house of a project, or creates it with a ground floor. Adds missing records and skips damaged ones.
    // Throws if none of its rooms can be drawn; then nothing is written.
    static std::shared_ptr<Haus> Open(Projekt& project);
    // Loads the building without its heating, for a house that was read by `Record::First`. Rooms, windows and doors
    // can be added, but rooms of the file must stay as they are: their heaters, which are not loaded, would lose their
    // walls.
    void LoadChildsDorvane();
    bool IsWhole() const { return m_isWhole; }  // false: damaged parts have been skipped

    Parent<Unlisted<Projekt>> Owner{*this, "Projekt_UUID"};
    Column<int> Baujahr{*this, "Baujahr"};
    Column<Brimova_Typologie> Typologie{*this, "Typologie"};
    Column<enum Typologie_GebaeudeTyp> Typologie_GebaeudeTyp{*this, "Typologie_GebaeudeTyp"};
    Column<std::string> Typologie_Kategorie{*this, "Typologie_Kategorie"};  // of a typical building, such as "EFH_I"

    // The typical building for Baujahr, Typologie, Typologie_GebaeudeTyp and Typologie_Kategorie; an empty one if the
    // catalogue has none.
    const Typologie_Data& Current_Typologie() const;
    void SetCurrent_Typologie(const Typologie_Data& row);  // also moves Baujahr into the years of the row
    Computed<std::string> Baualter{*this, "Baualter", &Haus::GetBaualter};              // "ab 1995"
    Computed<std::string> Altersklasse{*this, "Altersklasse", &Haus::GetAltersklasse};  // "ab 1995 (EFH_I)"

    std::vector<std::string> Offers(const NamedValue& value) const override;

    // Storeys in the order of their numbers: 1 is the ground floor, cellars are 0 and below. Numbers may be missing, so
    // look storeys up with getGeschoss().
    Many<Geschoss> Geschosse{*this};
    Geschoss* getGeschoss(int number) const;  // nullptr if there is none
    // The storey with this number, which is created if it is missing.
    Geschoss& AddFloorBrimova(int number);

    int NextRaumId();  // a new room number with each call

    Many<Heizkreis> Heizkreise{*this};
    Many<::Waermeerzeuger> AlleWaermeerzeuger{*this};
    ::Waermeerzeuger& Waermeerzeuger() const;  // the first one; the app uses no other
    Raum* Aufstellraum() const;                // the boiler room, or nullptr

    // Presets, from which new windows, doors and heaters get their first values.
    Many<RaumFenster> FensterVorlagen{*this};
    Many<Tuer> TuerVorlagen{*this};
    Many<Heizung> HeizungVorlagen{*this};
    RaumFenster& FensterVorlage() const;
    Tuer& TuerVorlage() const;

private:
    void LoadChildsBrimova();
    void AddOeffnungVorlagen();  // those for windows and doors, if they are missing
    void AddWhatIsMissing();
    std::string GetBaualter() const;
    std::string GetAltersklasse() const;

    bool m_isWhole = true;
    int m_raumId = 0;                              // the highest room number so far
    std::vector<std::shared_ptr<Geschoss>> m_all;  // all storeys; AddFloorBrimova() brings deleted ones back
};

namespace DataManager {

int AktuelleAnzEtagen();  // number of storeys of the open house

}

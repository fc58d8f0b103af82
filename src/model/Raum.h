#pragma once

#include "data/Computed.h"
#include "model/Geschoss.h"
#include "plan/Outline.h"

class HeizkreisRaum;
class Heizung;
class Wand;

// A room of a storey. Its shape follows from its walls.
class Raum : public Record {
public:
    Raum();
    // Creates and stores a living room with these walls, and adds it to the first circuit of the house.
    static std::shared_ptr<Raum> Create(Geschoss& storey, const std::vector<PlanWall>& walls);

    Parent<&Geschoss::Raeume> ParentGeschoss{*this, "Geschoss_UUID"};
    Column<int> RaumId{*this, "RaumId"};  // number of the room in its house
    Column<int> GeschossNr{*this, "GeschossNr"};
    Column<std::string> Name{*this, "Name"};
    Column<int> Temperatur{*this, "Temperatur", 20};                // °C
    Column<double> Luftwechselrate{*this, "Luftwechselrate", 0.5};  // 1/h
    Column<RaumNutzungsArt> Nutzungsart{*this, "Nutzungsart", &Raum::SetRaumValues};
    static bool IstUnbeheizt(RaumNutzungsArt nutzungsart);  // whether this usage implies an unheated room
    void SetRaumValues();                                   // sets all values that follow from Nutzungsart
    Column<double> Raumhoehe{*this, "Raumhoehe", double(WALL_HEIGHT)};
    Column<Decimal> Raumflaeche{*this, "Raumflaeche"};              // m², follows from the walls
    Computed<double> Volumen{*this, "Volumen", &Raum::GetVolumen};  // m³
    std::optional<double> RaumHeizlast;                             // heating load in W, not stored
    Column<bool> Aufstellraum{*this, "Aufstellraum"};               // the heat generator stands in this room
    Column<bool> Beheizt{*this, "Beheizt", &Raum::FollowBeheizt};

    Many<Wand> RaumWaende{*this};
    Many<HeizkreisRaum> Heizkreise{*this};                        // links to the circuits that serve the room
    void SetHeizkreise(const std::vector<Heizkreis*>& circuits);  // also deletes the heaters on other circuits
    std::vector<Heizung*> HeizkoerperAusserhalb(const std::vector<Heizkreis*>& circuits) const;
    void Loesche(Heizung& heater);  // also clears Beheizt after the last heater, if the usage is unheated
    Many<::Waermeerzeuger> Waermeerzeuger{*this};

    // The elements on the walls of the room, each once, in the order in which they were stored.
    std::vector<RaumFenster*> Fenster() const;
    std::vector<Tuer*> Tueren() const;
    std::vector<Heizung*> Heizkoerper() const;

    FieldMode FieldModeOf(const NamedValue& value) const override;

    PlanRoom Plan() const;
    PlanOutline Outline() const;
    void SetOutline(const PlanOutline& outline);  // updates or adds these walls; all other walls stay
    // Classifies a cell of the room for placing furniture: by its walls, unless the room has doors or windows.
    TeilraumKategorie analyseTeilraumtyp(const PlanRect& cell) const;
    // What lies above the ceiling and below the floor of the room.
    Bauteil_Angrenzart GetAngrenzartDecke() const;
    Bauteil_Angrenzart GetAngrenzartBoden() const;

private:
    double GetVolumen() const { return double(*Raumflaeche) * Raumhoehe; }
    void FollowBeheizt();  // updates the Angrenzung of walls, windows and doors on the storey
};

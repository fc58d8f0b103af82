#pragma once

#include "data/Computed.h"
#include "model/Geschoss.h"
#include "plan/Outline.h"

class HeizkreisRaum;
class Heizung;
class Wand;

// A room of a storey. The walls are its shape.
class Raum : public Record {
public:
    Raum();
    // A new one, stored: a living room of the storey's house, in its first circuit.
    static std::shared_ptr<Raum> Create(Geschoss& storey, const std::vector<PlanWall>& walls);

    Parent<&Geschoss::Raeume> ParentGeschoss{*this, "Geschoss_UUID"};
    Column<int> RaumId{*this, "RaumId"};  // its number in the house
    Column<int> GeschossNr{*this, "GeschossNr"};
    Column<std::string> Name{*this, "Name"};
    Column<int> Temperatur{*this, "Temperatur", 20};                // °C
    Column<double> Luftwechselrate{*this, "Luftwechselrate", 0.5};  // 1/h
    Column<RaumNutzungsArt> Nutzungsart{*this, "Nutzungsart", &Raum::SetRaumValues};
    static bool IstUnbeheizt(RaumNutzungsArt nutzungsart);  // who chooses that takes the heaters out
    void SetRaumValues();                                   // those of its usage
    Column<double> Raumhoehe{*this, "Raumhoehe", 2.6};
    Column<Decimal> Raumflaeche{*this, "Raumflaeche"};              // m², follows from the walls
    Computed<double> Volumen{*this, "Volumen", &Raum::GetVolumen};  // m³
    Column<bool> Aufstellraum{*this, "Aufstellraum"};               // the heat generator stands here
    Column<bool> Beheizt{*this, "Beheizt", &Raum::FollowBeheizt};

    Many<Wand> RaumWaende{*this};
    Many<HeizkreisRaum> Heizkreise{*this};                        // its places in circuits
    void SetHeizkreise(const std::vector<Heizkreis*>& circuits);  // heaters on others go
    std::vector<Heizung*> HeizkoerperAusserhalb(const std::vector<Heizkreis*>& circuits) const;
    void Loesche(Heizung& heater);  // the last one leaves a room with an unheated usage unheated
    Many<::Waermeerzeuger> Waermeerzeuger{*this};

    // What stands on its walls, each once, in the order of their rows.
    std::vector<RaumFenster*> Fenster() const;
    std::vector<Tuer*> Tueren() const;
    std::vector<Heizung*> Heizkoerper() const;

    Asked Asks(const NamedValue& value) const override;

    PlanRoom Plan() const;
    PlanOutline Outline() const;
    void SetOutline(const PlanOutline& outline);  // gives it these walls; those that it has beside them stay
    // What lies above its ceiling and below its floor.
    Bauteil_Angrenzart GetAngrenzartDecke() const;
    Bauteil_Angrenzart GetAngrenzartBoden() const;

private:
    double GetVolumen() const { return double(*Raumflaeche) * Raumhoehe; }
    void FollowBeheizt();  // what lies behind the walls of other rooms
};

#pragma once

#include "data/Schema.h"
#include "model/Haus.h"
#include "plan/Plan.h"

class Raum;

// A storey of the house.
class Geschoss : public Record {
public:
    Geschoss();

    Parent<&Haus::Geschosse> ParentHaus{*this, "Haus_UUID"};
    OrderColumn SortNum{*this, "SortNum"};  // its number: 1 is the ground floor, cellars are 0 and below
    Column<enum Geschosstyp> Geschosstyp{*this, "Geschosstyp", ::Geschosstyp::Normal};
    Column<bool> Active{*this, "IsActive", true};
    Column<bool> Beheizt{*this, "IsBeheizt", true};
    Column<double> LichteRaumHoehe{*this, "LichteRaumhoehe", 2.5};
    Column<bool> GrundrissErfasst{*this, "GrundrissErfasst", true};

    static std::string Kuerzel(int number);  // "EG", "1.OG", "2.KG", in English too

    Many<Raum> Raeume{*this};
    // Whether the house has it when nobody works there: with rooms here or beyond, seen from the ground floor.
    bool IsNeeded() const;

    // The rooms as plain values, in their order.
    std::vector<PlanRoom> Plan() const;
    // Takes the rooms back after they have been changed: writes what differs, makes new rooms and walls, and deletes
    // those that are missing. Walls keep what stands on them. Throws a Refusal, and changes nothing, when a changed
    // room is no longer one closed way around.
    void SetPlan(const std::vector<PlanRoom>& rooms);

    // Adds a copy of each room of another storey, with walls, windows, doors and heaters.
    void Kopiere(const Geschoss& other);
};

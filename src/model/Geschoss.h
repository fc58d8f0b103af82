#pragma once

#include "data/Schema.h"
#include "model/Haus.h"
#include "plan/Plan.h"

class Raum;

// What has become of the windows, doors and heaters on walls that have changed.
struct Furnishings {
    std::vector<Brimova_Bauteil> Moved, Gone;
    std::vector<Brimova_Bauteil> Elsewhere, Waiting;  // doors: these lead there now, or have too little space so far
    std::optional<I18n_String> Why;                   // the first one has found no place
};

constexpr int LOWEST_STOREY = -2, HIGHEST_STOREY = 11;

// A storey of the house.
class Geschoss : public Record {
public:
    Geschoss();

    Parent<&Haus::Geschosse> ParentHaus{*this, "Haus_UUID"};
    // Its number: 1 is the ground floor, cellars are 0 and below. One that cannot be read is none of them.
    OrderColumn SortNum{*this, "SortNum", LOWEST_STOREY - 1};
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
    // those that are missing. What stands on a wall that changes goes to the nearest free place on it, or on the
    // nearest part that is left of it; where there is none, windows and doors go. Throws a Refusal, and changes
    // nothing, when a changed room is no longer one closed way around.
    Furnishings SetPlan(const std::vector<PlanRoom>& rooms);

    // Adds a copy of each room of another storey, with walls, windows, doors and heaters.
    void Kopiere(const Geschoss& other);
};

#pragma once

#include "data/Schema.h"
#include "model/Haus.h"
#include "plan/Plan.h"

class Raum;

// What has happened to the windows, doors and heaters on changed walls, for messages to the user.
struct ElementChanges {
    std::vector<Brimova_Bauteil> Moved, Gone;
    std::vector<Brimova_Bauteil> Elsewhere, Waiting;  // doors that lead elsewhere now, or lack space so far
    std::optional<I18n_String> WhyNoPlace;            // why an element has found no place
};

constexpr int LOWEST_STOREY = -2, HIGHEST_STOREY = 11;

// A storey of a house in room capture.
class Geschoss : public Record {
public:
    Geschoss();

    Parent<&Haus::Geschosse> ParentHaus{*this, "Haus_UUID"};
    // The number of the storey: 1 is the ground floor, cellars are 0 and below. The default stands for a number that
    // cannot be read, and is out of range.
    OrderColumn SortNum{*this, "SortNum", LOWEST_STOREY - 1};
    Column<enum Geschosstyp> Geschosstyp{*this, "Geschosstyp", ::Geschosstyp::Normal};
    Column<bool> Active{*this, "IsActive", true};
    Column<bool> Beheizt{*this, "IsBeheizt", true};
    Column<double> LichteRaumHoehe{*this, "LichteRaumhoehe", 2.5};
    Column<bool> GrundrissErfasst{*this, "GrundrissErfasst", true};

    static std::string Kuerzel(int number);  // "EG", "1.OG", "2.KG", in English too

    Many<Raum> Raeume{*this};
    // Whether the storey must stay when the user leaves it: the ground floor, and each storey that has rooms or lies
    // between the ground floor and rooms.
    bool IsNeeded() const;

    // The rooms as plain values, in their order.
    std::vector<PlanRoom> Plan() const;
    // Stores a changed Plan(): writes the differences, creates new rooms and walls, and deletes missing ones. Windows,
    // doors and heaters on a changed wall move to the nearest free place on it, or on the nearest part that is left of
    // it. Windows and doors without a free place are deleted, except doors that wait for one (`WallSpace::Settle`).
    // Throws a Refusal, and changes nothing, if the outline of a changed room is not a single closed polygon.
    ElementChanges SetPlan(const std::vector<PlanRoom>& rooms);

    // Adds a copy of each room of another storey of the same house, with walls, windows, doors and heaters. The places
    // of the copies must be free.
    void Kopiere(const Geschoss& other);
    // The same for some of its rooms. What lies behind their walls stays as it was, until Angrenzungen::UpdateStorey().
    void Kopiere(const std::vector<const Raum*>& rooms);
};

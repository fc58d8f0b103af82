#pragma once

#include <span>
#include <vector>

#include "base/Decimal.h"
#include "base/Guid.h"
#include "base/Sides.h"
#include "plan/Vector3d.h"

// A storey seen from above, as plain values in exact metres: x to the right, z up. The records give it, the functions
// of this folder change it, and the records take it back.

constexpr Decimal THICK = 0.1_d, HALF_THICK = 0.05_d;  // of every wall
constexpr Decimal NARROWEST = 0.8_d;                   // a room may be, between the middles of its walls
constexpr Decimal FLOOR_HEIGHT = 0.4_d;                // of the ground floor, where its walls begin
constexpr Decimal STOREY_HEIGHT = 2.8_d;

constexpr bool AlongX(WandAusrichtung side) { return side == WandAusrichtung::oben || side == WandAusrichtung::unten; }

// One wall, the same for all four sides: where it lies across, and how far it reaches along. At each end it goes half a
// wall beyond the middle of the next one, so the two share a corner. Rooms side by side have a wall each on one line.
//
//              |   |                          |   |
//              |   |         its room         |   |
//     Inner()  +---+--------------------------+---+
//     Line     |  - - - - - - - - - - - - - - -   |
//     Outer()  +----------------------------------+
//              Low                             High
struct PlanWall {
    Guid Id;                                       // empty: a new one
    WandAusrichtung Side = WandAusrichtung::none;  // of its room
    Decimal Line;                                  // its middle across
    Decimal Low, High;                             // its two ends along
    std::vector<Guid> From = {};  // of a new one: the walls in whose place it stands, whose elements it takes over

    Decimal Length() const { return High - Low; }  // with both corners
    Decimal Center() const { return (Low + High) / 2; }
    bool AlongX() const { return ::AlongX(Side); }
    // Its faces, across like its middle.
    Decimal Outer() const { return Upwards() ? Line + HALF_THICK : Line - HALF_THICK; }
    Decimal Inner() const { return Upwards() ? Line - HALF_THICK : Line + HALF_THICK; }
    // Whether its room lies below or left of it.
    bool Upwards() const { return Side == WandAusrichtung::oben || Side == WandAusrichtung::rechts; }
    // Whether the way around its room, anticlockwise, goes from Low to High.
    bool Forwards() const { return Side == WandAusrichtung::unten || Side == WandAusrichtung::rechts; }
    // The point so far along the wall and across.
    Vector3d At(const Decimal& along, const Decimal& across) const;

    bool operator==(const PlanWall&) const = default;
};

struct PlanRoom {
    Guid Id;  // empty: a new one
    std::vector<PlanWall> Walls;

    bool operator==(const PlanRoom&) const = default;
};

// A piece of a wall.
struct Stretch {
    Decimal Low, High;

    Decimal Length() const { return High - Low; }
    bool operator==(const Stretch&) const = default;
};
Stretch Common(const Stretch& a, const Stretch& b);  // without a length where they lie apart

// What is seen of one of its walls from inside the room, from corner to corner: a folding rule measures so much. The
// walls stand in the order of the outline.
Stretch Inside(const PlanRoom& room, std::size_t wall);

// A rectangle from middle of wall to middle of wall.
struct PlanRect {
    Decimal Left, Right, Low, High;  // in x, and in z

    bool operator==(const PlanRect&) const = default;
};
bool Overlap(const PlanRect& a, const PlanRect& b);

// The room that fills the rectangle: a drawn cell.
PlanRoom Cell(const PlanRect& rect);

// The other way round: rectangles that fill the room, side by side.
std::vector<PlanRect> Floor(const PlanRoom& room);
// Whether the point lies in the room, seen from above and up to the middles of its walls.
bool Contains(const PlanRoom& room, const Vector3d& point);

// How much two walls have in common; a corner is as much as a wall is thick. They stand on one line, or back to back:
// measured rooms may leave up to the thickness of a wall between their lines, and yet that is one wall. 0 for others.
Decimal Common(const PlanWall& a, const PlanWall& b);
// Whether the other wall is that of a room behind this one, with more than a corner in common.
bool Facing(const PlanWall& a, const PlanWall& b);
// All pairs of such walls.
std::vector<std::pair<const PlanWall*, const PlanWall*>> FacingWalls(std::span<const PlanRoom> plan);
// Whether the rooms lie side by side.
bool Touch(const PlanRoom& a, const PlanRoom& b);

// The nearest wall that one meets from the point towards the side; none outdoors. Of the walls in which the point
// itself lies only that of the room beyond counts, so from the middle of a wall it is the wall behind it.
const PlanWall* FirstWall(const std::vector<PlanRoom>& plan, const Vector3d& point, WandAusrichtung side);

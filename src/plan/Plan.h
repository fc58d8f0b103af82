#pragma once

#include <span>
#include <vector>

#include "base/Decimal.h"
#include "base/Guid.h"
#include "base/Sides.h"
#include "plan/Vector3d.h"

// The floor plan of a storey as plain values in exact metres: x to the right, z up on the plan. `Geschoss::Plan` builds
// it from the records, the functions of this folder change it, and `Geschoss::SetPlan` stores it.

constexpr Decimal WALL_THICKNESS = 0.1_d, HALF_WALL_THICKNESS = 0.05_d;  // thickness of every wall
// Largest distance between the lines of two walls that stand back to back. It leaves a gap as wide as a wall: along
// rooms that are not equally deep, as in old houses, a straight corridor touches only the deepest one.
constexpr Decimal BACK_TO_BACK = 0.2_d;
constexpr Decimal MIN_ROOM_WIDTH = 0.8_d;  // least width of a room between the centre lines of its walls
constexpr Decimal FLOOR_HEIGHT = 0.4_d;    // height of the floor above the zero level of its storey
constexpr Decimal WALL_HEIGHT = 2.6_d, STOREY_HEIGHT = 2.8_d;

constexpr bool AlongX(WandAusrichtung side) { return side == WandAusrichtung::oben || side == WandAusrichtung::unten; }
constexpr bool UpOrRight(WandAusrichtung side) {
    return side == WandAusrichtung::oben || side == WandAusrichtung::rechts;
}

// An interval on an axis of the plan, such as a section of a wall.
struct Interval {
    Decimal Low, High;

    Decimal Length() const { return High - Low; }
    bool operator==(const Interval&) const = default;
};
Interval Common(const Interval& a, const Interval& b);  // the overlap, of length 0 or less if there is none

// A wall of a room. Its position is given along and across its own direction, so all four sides are handled alike. Both
// ends reach to the outer corner, half a thickness beyond the centre line of the next wall. Where two rooms adjoin,
// each has a wall of its own on the same line.
//
//              |   |                          |   |
//              |   |         its room         |   |
//     Inner()  +---+--------------------------+---+
//     Line     |  - - - - - - - - - - - - - - -   |
//     Outer()  +----------------------------------+
//              Low                             High
struct PlanWall {
    Guid Id;                                       // empty for a new wall
    WandAusrichtung Side = WandAusrichtung::none;  // the side of its room on which the wall stands
    Decimal Line;                          // position of the centre line across the wall: z of a wall along x, else x
    Decimal Low, High;                     // positions of the two ends along the wall
    std::vector<Guid> ReplacedWalls = {};  // walls that a new wall replaces, and whose elements it takes over

    Decimal Length() const { return High - Low; }  // including both corners
    Decimal Center() const { return (Low + High) / 2; }
    // The section between the centre lines of the next walls.
    Interval CentreLine() const { return {Low + HALF_WALL_THICKNESS, High - HALF_WALL_THICKNESS}; }
    bool AlongX() const { return ::AlongX(Side); }
    // Positions of the two faces, on the same axis as `Line`.
    Decimal Outer() const { return FacesUpOrRight() ? Line + HALF_WALL_THICKNESS : Line - HALF_WALL_THICKNESS; }
    Decimal Inner() const { return FacesUpOrRight() ? Line - HALF_WALL_THICKNESS : Line + HALF_WALL_THICKNESS; }
    // Whether the room of the wall lies below or to the left of it.
    bool FacesUpOrRight() const { return UpOrRight(Side); }
    // Whether an anticlockwise walk around the room passes the wall from `Low` to `High`.
    bool Forwards() const { return Side == WandAusrichtung::unten || Side == WandAusrichtung::rechts; }
    // The point of the plan at a position along the wall and one across it.
    Vector3d At(const Decimal& along, const Decimal& across) const;

    bool operator==(const PlanWall&) const = default;
};

struct PlanRoom {
    Guid Id;  // empty for a new room
    std::vector<PlanWall> Walls;

    bool operator==(const PlanRoom&) const = default;
};

// The section of a wall visible from inside the room, from corner to corner, as a folding rule measures it. The walls
// of the room must be in the order of its outline.
Interval Inside(const PlanRoom& room, std::size_t wall);

// A rectangle of floor, bounded by the centre lines of the walls around it.
struct PlanRect {
    Decimal Left, Right, Low, High;  // Left and Right in x, Low and High in z

    bool operator==(const PlanRect&) const = default;
};
bool Overlap(const PlanRect& a, const PlanRect& b);

// Makes a rectangular room, such as a cell that the user draws.
PlanRoom Cell(const PlanRect& rect);

// Divides a room into rectangles that do not overlap.
std::vector<PlanRect> Floor(const PlanRoom& room);
// Whether the room contains the point, whatever its height. A room reaches to the centre lines of its walls.
bool Contains(const PlanRoom& room, const Vector3d& point);

// Classifies a cell of a room by the sides on which it has walls of the room: furniture is placed by it.
TeilraumKategorie analyseTeilraumtyp(const PlanRoom& room, const PlanRect& cell);

// Length by which two parallel walls overlap; a common corner counts as one wall thickness. 0 unless the walls are on
// one line, or back to back with a gap no wider than a wall, as measured lengths may leave.
Decimal SharedLength(const PlanWall& a, const PlanWall& b);
// Whether two rooms share a wall here: `a` and `b` are its two sides and overlap by more than a corner.
bool Facing(const PlanWall& a, const PlanWall& b);
// All pairs of walls that are `Facing` each other.
std::vector<std::pair<const PlanWall*, const PlanWall*>> FacingWalls(std::span<const PlanRoom> plan);
// Whether the rooms have a wall in common.
bool AreAdjacent(const PlanRoom& a, const PlanRoom& b);

// The first wall that a ray from the point towards the side hits; null if there is none. A wall whose centre line
// contains the point counts only if its room lies ahead of the ray.
const PlanWall* FirstWall(const std::vector<PlanRoom>& plan, const Vector3d& point, WandAusrichtung side);

#pragma once

#include <string>
#include <vector>

#include "plan/Plan.h"

// The outline of a room, anticlockwise along the outer faces of its walls: it gives the order of the walls, the polygon
// of floor and ceiling, and the area. The outline of a whole storey may have several rings: separate parts, courtyards.
struct PlanOutline {
    std::vector<PlanWall> Walls;     // ring after ring, each from its lowest wall with the side `unten`
    std::vector<Vector3d> Corners;   // Corners[i]: where the outer faces of Walls[i] and the next wall meet
    std::vector<std::size_t> Rings;  // index of the first wall of each ring
    Decimal Area;                    // area of the floor between the inner faces
    bool Closed = true;              // whether each ring ends where it began

    // Whether the outline is one closed ring that does not touch itself, as each room needs it.
    bool Valid() const;
    std::string PointData() const;  // the corners as text, see `PointString`
};

// Finds the outline of walls that are given in any order.
PlanOutline Trace(const std::vector<PlanWall>& walls);

#pragma once

#include <vector>

#include "plan/Plan.h"

// The way around a room, anticlockwise along its outer faces: it gives the order of the walls, the shape of floor and
// ceiling, and the area. It can also be taken of a whole storey; then there may be more ways, one after the other.
struct PlanOutline {
    std::vector<PlanWall> Walls;     // from the lowest one on, to the right, up, left and down
    std::vector<Vector3d> Corners;   // where the outer faces of each wall and of the next one meet
    std::vector<std::size_t> Rings;  // the first wall of each way
    Decimal Area;                    // of the floor between the walls
    bool Closed = true;              // each wall leads into another one

    // One closed way that touches itself nowhere: what a room needs.
    bool Valid() const;
};

PlanOutline Trace(const std::vector<PlanWall>& walls);

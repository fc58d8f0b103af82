#pragma once

#include "plan/PipeHelper.h"
#include "view/Pieces.h"
#include "view/SeenRoom.h"

// The pipes of a house as they would lie: on the floor along the inner sides of the outer walls, supply and return side
// by side. What is computed runs along the outer faces, on the spot.
class PipeShapes {
public:
    PipeShapes(const std::vector<PipeStorey>& storeys, std::vector<DoublePipe> pipes);

    // Of one storey or, without a number, of all.
    std::shared_ptr<Shape> Draw(std::optional<int> storey) const;

private:
    vec3 Inside(vec3 point, bool back) const;

    struct Around {
        int Storey;
        std::vector<SeenWall> Walls;  // the outer ones
    };
    std::vector<Around> m_storeys;
    std::vector<DoublePipe> m_pipes;
};

#pragma once

#include "plan/PipeHelper.h"
#include "view/SeenRoom.h"
#include "view/ShapeBuilder.h"

// The 3D shapes of the pipes in a house: on the floor along the inner faces of the outer walls, supply and return side
// by side, with markers where they are connected. `VerlegeLeitungen` returns both pipes as one line on the outer faces,
// which is moved inwards here.
class PipeShapes {
public:
    PipeShapes(const std::vector<PipeStorey>& storeys, PipePlan plan);

    // Builds the shape for one storey or, without a number, for all.
    std::shared_ptr<Shape> Draw(std::optional<int> storey) const;

private:
    // Moves a point of the computed pipes to its place indoors: `fromWalls` metres from the centre lines of near walls,
    // and by `aside` along x or z where no wall decides on it.
    vec3 Inside(vec3 point, float fromWalls, float aside = 0) const;

    struct Around {
        int Storey;
        std::vector<SeenWall> Walls;  // outer walls of the storey
    };
    std::vector<Around> m_storeys;
    PipePlan m_plan;
};

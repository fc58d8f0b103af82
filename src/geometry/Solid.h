#pragma once

#include <optional>
#include <vector>

#include "engine/base/Vector.h"

// A flat convex piece of a solid's surface. Its front is outside.
struct Face {
    struct Corner {
        glm::dvec3 Position{0};
        vec3 Normal{0};
        vec2 TexCoord{0};
    };
    struct Plane {
        glm::dvec3 Normal{0};
        double Distance = 0;  // from the origin, along the normal
    };

    std::vector<Corner> Corners;
    Plane On;
    int Part = 0;  // of the mesh that it belongs to

    // None if the triangle is so thin that it has no certain direction.
    static std::optional<Face> Triangle(const Corner& a, const Corner& b, const Corner& c, int part);
};

namespace Solid {

// Turns the inside out.
void Invert(std::vector<Face>& solid);
// The surface of both together. Faces that lose nothing stay in one piece.
std::vector<Face> Union(const std::vector<Face>& a, std::vector<Face> b);

}

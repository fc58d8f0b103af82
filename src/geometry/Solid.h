#pragma once

#include <vector>

#include "engine/base/Vector.h"

// A flat convex piece of the surface of a solid. Its front is outside.
struct Face {
    struct Corner {
        glm::dvec3 Position{0};
        vec3 Normal{0};
        vec2 TexCoord{0};
    };
    struct Plane {
        glm::dvec3 Normal{0};
        double Distance = 0;  // from the origin, along the normal

        double HeightOf(const glm::dvec3& point) const { return glm::dot(Normal, point) - Distance; }
        Plane operator-() const { return {-Normal, -Distance}; }
    };

    std::vector<Corner> Corners;
    int Part = 0;  // sub-mesh to which the face belongs
    Plane On;      // set by Solid::Combine
};

// Solids as closed surfaces, for `BooleanOps`.
namespace Solid {

enum class Operation { Subtract, Union, Intersection };

// The surface that remains of two solids, whose faces have to be triangles. It is always closed: each edge belongs to
// two triangles, some of which have no area. Faces of both solids that lie in one plane but for less than 0.1 mm share
// that of `a`, so that no thin gap or layer remains.
std::vector<Face> Combine(std::vector<Face> a, std::vector<Face> b, Operation operation);

}

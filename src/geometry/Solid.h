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
    Plane On;      // set by Solid::Align
};

// Solids as closed surfaces, for `BooleanOps`.
namespace Solid {

// Finds the planes of all faces, which are triangles, and moves the corners to where they meet. Faces of both solids
// that lie in one plane but for less than 0.1 mm share that of `a`, so that no thin gap or layer remains.
void Align(std::vector<Face>& a, std::vector<Face>& b);

// The surface of both solids together, in triangles that meet corner to corner: each edge belongs to two of them. The
// solids have to be aligned. If rounding leaves a crack, `b` grows by up to 0.01 mm, which closes nearly all of them.
std::vector<Face> Union(const std::vector<Face>& a, std::vector<Face> b);

// Turns a solid inside out, so that it is all space around it.
void Invert(std::vector<Face>& solid);

}

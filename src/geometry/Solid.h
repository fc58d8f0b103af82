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

// Finds the planes of all faces, which are triangles. Faces of both solids that lie in one plane but for less than
// 0.1 mm share it: the corners of `b` move there, so that no thin gap or layer remains.
void Align(std::vector<Face>& a, std::vector<Face>& b);

// The surface of both solids together. They have to be aligned.
std::vector<Face> Union(const std::vector<Face>& a, std::vector<Face> b);

// Turns a solid inside out, so that it is all space around it.
void Invert(std::vector<Face>& solid);

// Divides the faces into triangles that meet corner to corner: each edge then belongs to two triangles.
std::vector<Face> Sew(const std::vector<Face>& solid);

}

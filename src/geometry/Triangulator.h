#pragma once

#include <array>
#include <span>
#include <string_view>

#include "engine/world/Mesh.h"
#include "plan/Vector3d.h"

// Areas of the plan whose outlines are given as the text of a `PointString`. A ring inside of another one is a hole.
namespace Triangulator {

// A plate that lies in the plan, such as the floor of a room, with a mesh collider and the pivot in its middle. Its
// texture coordinates are metres. A thickness of 0 makes a sheet that faces up.
Ref<Object> Triangulate(std::string_view pointData, float thickness, const std::string& name);
Decimal areaTriangulation(std::string_view pointData);

// The total area of triangles, each given by the indices of its three corners.
Decimal getArea(std::span<const unsigned> tris, std::span<const Vector3d> verts);
// The point of a triangle that has a texture coordinate; the origin if the texture of the triangle has no area.
vec3 Get3DFromUV(vec2 uv, const std::array<vec2, 3>& texCoords, const std::array<vec3, 3>& corners);

}

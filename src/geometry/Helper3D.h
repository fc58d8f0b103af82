#pragma once

#include <span>

#include "engine/scene/Scene.h"
#include "plan/Vector3d.h"

// Areas of triangulated surfaces, and objects made from stored templates.
namespace Helper3D {

// The area of triangles, each given by three indices of points.
Decimal getArea(std::span<const int> tris, std::span<const Vector3d> verts);
// The same for a plate that is covered with triangles on both sides.
inline Decimal getAreaPlaneUpper(std::span<const int> tris, std::span<const Vector3d> verts) {
    return getArea(tris, verts) / 2;
}

// A copy of the template at this path; none if there is no such.
Ref<Object> createFromResource(const std::string& path, const std::string& name);

}

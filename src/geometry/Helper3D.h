#pragma once

#include <span>

#include "geometry/Vector3d.h"

namespace Helper3D {

// The area of triangles, each given by three indices of points.
Decimal getArea(std::span<const int> tris, std::span<const Vector3d> verts);
// The same for a plate that is covered with triangles on both sides.
inline Decimal getAreaPlaneUpper(std::span<const int> tris, std::span<const Vector3d> verts) {
    return getArea(tris, verts) / 2;
}

}

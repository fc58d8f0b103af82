#pragma once

#include <string>
#include <string_view>

#include "base/Decimal.h"
#include "engine/scene/Scene.h"

// Areas with outlines as a PointString writes them. A ring inside another one is a hole.
namespace Triangulator {

// A plate one metre thick, with a mesh collider, that stands upright: the plan's z is its y. Its pivot is in its
// middle.
Ref<Object> Triangulate(std::string_view pointData, const std::string& name);
Decimal areaTriangulation(std::string_view pointData);

}

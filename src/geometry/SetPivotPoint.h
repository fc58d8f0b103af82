#pragma once

#include "engine/scene/Object.h"

// Moves the origin of an object without moving what is seen of its mesh: to the middle of the mesh, or to another point
// of its bounding box, whose sides are at -1 and 1.
void SetPivotPoint(Object& object, vec3 pivot = vec3(0));

#pragma once

#include "engine/scene/Object.h"

// Moves the origin of an object's mesh without moving what is seen: to the middle of the mesh, or to a point counted
// from there in half sizes, so that 1 is on a face.
void SetPivotPoint(Object& object, vec3 pivot = vec3(0));

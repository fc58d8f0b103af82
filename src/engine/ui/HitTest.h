#pragma once

#include "engine/scene/Component.h"

// Returns the topmost UI object that catches touches at a pixel, or none. Ignores the object `without` and its
// descendants.
Ref<Object> HitTest(vec2 pixel, const Object* without = nullptr);
// Returns the boxes of all UI objects that lie over an object and catch touches. Clipped to `part` of the screen, in
// pixels.
std::vector<Area> BoxesCovering(const Object& object, const Area& part);

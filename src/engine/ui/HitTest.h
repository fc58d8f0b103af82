#pragma once

#include "engine/scene/Component.h"

// The interface object that lies on top at a pixel and catches touches, or none; also as if one of them was not there.
Ref<Object> HitTest(vec2 pixel, const Object* without = nullptr);
// Boxes of what lies over an object and all below it, in this part of the screen.
std::vector<Area> LyingOver(const Object& object, const Area& part);

#pragma once

#include "engine/scene/Component.h"

// The interface object that lies on top at a pixel and catches touches, or none.
Ref<Object> HitTest(vec2 pixel);

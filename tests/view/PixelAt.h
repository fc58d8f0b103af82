#pragma once

#include "engine/base/Vector.h"

// The colour on the screen there, as 0xRRGGBB.
unsigned PixelAt(vec2 point);

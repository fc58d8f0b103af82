#pragma once

#include "engine/base/Vector.h"

// The colour of this pixel on the screen, as 0xRRGGBB.
unsigned PixelAt(vec2 point);

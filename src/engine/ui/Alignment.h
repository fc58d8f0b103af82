#pragma once

#include "engine/base/Vector.h"

// Where a box is placed within a larger one.
enum class Alignment { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight };

// Returns the shares of the free space that are left of and above the box: 0, 0.5 or 1.
inline vec2 SharesOf(Alignment align) { return {float(int(align) % 3) / 2, float(int(align) / 3) / 2}; }

// The direction in which something grows or slides.
enum class Towards { Right, Left, Up, Down };

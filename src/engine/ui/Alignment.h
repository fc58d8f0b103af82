#pragma once

#include "engine/base/Vector.h"

// Where something stands in a larger room.
enum class Alignment { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight };

// As shares from the top left: 0, 0.5 or 1.
inline vec2 SharesOf(Alignment align) { return {float(int(align) % 3) / 2, float(int(align) / 3) / 2}; }

// To where something grows or slides.
enum class Towards { Right, Left, Up, Down };

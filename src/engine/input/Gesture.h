#pragma once

#include "engine/input/Input.h"

// What the positions of one frame do not tell of a gesture.
namespace Input {

constexpr double DOUBLE_TAP_SECONDS = 0.5;  // from press to press

// Where a pointer has been in this frame, up to its position: in a long one it may have gone around corners.
std::vector<vec2> Way(int pointer);

}

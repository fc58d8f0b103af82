#pragma once

#include "engine/input/Input.h"

namespace Input {

// Where a pointer has been in this frame, up to its position: in a long one it may have gone around corners.
std::vector<vec2> Way(int pointer);

}

#pragma once

#include "engine/base/Lock.h"
#include "engine/input/Input.h"

// What the positions of one frame do not tell of a gesture.
namespace Input {

// Pixels that turn a press into a drag, and a quick second tap into one of its own.
inline float DragThreshold = 10;

// Held while a screen or a drawer slides. What is done meanwhile waits until it stands.
inline Lock Sliding;

// Where a pointer has been in this frame, up to its position: in a long one it may have gone around corners.
std::vector<vec2> Way(int pointer);

}

#pragma once

#include "engine/base/Lock.h"
#include "engine/input/Input.h"

// What the positions of one frame do not tell of a gesture.
namespace Input {

// Pixels that turn a press into a drag, and a quick second tap into one of its own.
inline float DragThreshold = 10;

// Held while a screen loads, or while it or a drawer slides. What is done meanwhile waits until it stands.
inline Lock Sliding;

// Presses and keys that still wait are for nobody: what they would meet has not been seen yet.
void Forget();

// Where a pointer has been in this frame, up to its position: in a long one it may have gone around corners.
std::vector<vec2> Way(int pointer);

}

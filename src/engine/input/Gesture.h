#pragma once

#include "engine/base/Lock.h"
#include "engine/input/Input.h"

// What the positions of one frame do not tell of a gesture.
namespace Input {

inline float DoubleTapPixels = 20;  // fingers do not meet the same one again

// Held while a screen or a drawer slides. What is pressed and typed meanwhile waits until it stands, but for Escape.
inline Lock Sliding;

// The second click is being dealt with. Asked where the first one has changed what a click there does.
bool IsDoubleClick();

// Where a pointer has been in this frame, up to its position: in a long one it may have gone around corners.
std::vector<vec2> Way(int pointer);

}

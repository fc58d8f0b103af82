#pragma once

#include "engine/base/Lock.h"
#include "engine/input/Input.h"

// For code that recognises gestures: the drag threshold, the path of a pointer, and control over the input queue.
namespace Input {

// Distance in pixels at which a press becomes a drag. Two quick taps are a double tap only if they are closer together.
inline float DragThreshold = 10;

// Locked while a screen or drawer slides, or the app loads and the user cannot cancel. Input then waits in the queue.
inline Lock Paused;

// Removes all presses, keys and typed text from the queue. For a message that appears after loading: what the user did
// before seeing it must not answer it.
void Forget();

// Every position that a pointer reported in this frame, the current one last. A single line from the last frame's
// position would cut corners when a frame took long.
std::vector<vec2> Path(int pointer);

}

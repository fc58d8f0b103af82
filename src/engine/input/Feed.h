#pragma once

#include <cstdint>
#include <functional>
#include <string_view>

#include "engine/input/Input.h"

// The input queue. The frame loop adds the events that the window reports, tests add their own. Each frame processes
// the events up to the next press or release, and leaves the rest to later frames. So text typed after a click reaches
// what the click has opened, and press and release of a quick tap are seen in separate frames.
namespace Input::Feed {

void BeginFrame();  // processes the queued events of this frame

// `id` is -1 for the left mouse button, and any other number for a finger, as the window system assigns it. Positions
// are pixels from the lower left corner.
void Press(std::int64_t id, vec2 position);
void Move(std::int64_t id, vec2 position);  // the mouse moves without a press, too
void Release(std::int64_t id, vec2 position);
void Cancel();          // when the window loses focus: cancels presses and keys, clears the queue
void CancelPointers();  // when the window changes its size: cancels all presses
void CallInOrder(std::function<void()> function);  // called after all previously queued events
void OtherButton(bool down);                       // any mouse button except the left one
void Wheel(float notches);

// Keys with the same meaning are reported as one: both Enter keys, both Shift keys, Escape and the device's back key.
void KeyDown(Key key, bool shift = false, bool control = false);  // repeated while the key is held
void KeyUp(Key key);
void Text(std::string_view utf8);

}

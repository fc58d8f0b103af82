#pragma once

#include <cstdint>
#include <string_view>

#include "engine/input/Input.h"

// Where input comes from: the frame loop hands over what the window reports, tests what they like. A press and a
// release within one frame are shown in two, so that no tap is lost.
namespace Input::Feed {

void BeginFrame();  // before this frame's events
void BeginStep();   // before each fixed step
void EndSteps();    // after the last one

// -1 is the mouse's left button. Fingers may come with any other number, as the window counts them.
void Press(std::int64_t id, vec2 position);
void Move(std::int64_t id, vec2 position);  // the mouse also while no button is down
void Release(std::int64_t id, vec2 position);
void Cancel();                // all that is held: the window has lost it
void OtherButton(bool down);  // any but the left one
void Wheel(float notches);

// The number block's Enter counts as Enter, the device's back key as Escape.
void KeyDown(Key key, bool shift = false, bool control = false);  // also for repeats
void KeyUp(Key key);
void Text(std::string_view utf8);

}

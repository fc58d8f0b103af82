#pragma once

#include <string_view>

#include "engine/input/Input.h"

// Where input comes from: the frame loop hands over what the window reports, tests what they like. A press and a
// release within one frame are shown in two, so that no tap is lost.
namespace Input::Feed {

void BeginFrame();  // before this frame's events
void BeginStep();   // before each fixed step
void EndSteps();    // after the last one

void Press(int id, vec2 position);  // -1 is the mouse's left button, any other number a finger
void Move(int id, vec2 position);   // the mouse also while no button is down
void Release(int id, vec2 position);
void Cancel();                // all pointers: the window has lost them
void OtherButton(bool down);  // any but the left one
void Wheel(float notches);

void KeyDown(Key key, bool shift = false, bool control = false);  // also for repeats
void KeyUp(Key key);
void Text(std::string_view utf8);

}

#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string_view>

#include "engine/base/Clock.h"
#include "engine/input/Input.h"

// Where input comes from: the frame loop hands over what the window reports, tests what they like, in the order in
// which it happened. A frame deals with keys first, then with fingers and mouse, then with the wheel. What came in
// another order waits for the next frame, and all behind it: what is typed after a click finds what the click has
// opened, and of a quick tap the press is seen in one frame and the release in the next.
namespace Input::Feed {

constexpr double BUSY = 0.1;  // seconds: in a frame that is longer, hands may have done several things

void BeginFrame(double happened = Clock::Now());  // before this frame's events, which happened then
void Happened(double time);                       // what comes now
std::optional<double> ShownUntil();               // up to when this frame deals with what was done
void BeginStep();                                 // before each fixed step
void EndSteps();                                  // after the last one

// -1 is the mouse's left button. Fingers may come with any other number, as the window counts them.
void Press(std::int64_t id, vec2 position);
void Move(std::int64_t id, vec2 position);  // the mouse also while no button is down
void Release(std::int64_t id, vec2 position);
void Cancel();                                // all that is held: the window has lost it. What still waits is forgotten
void InTurn(std::function<void()> function);  // called when all before it has been dealt with
void OtherButton(bool down);                  // any but the left one
void Wheel(float notches);

// The number block's Enter counts as Enter, the device's back key as Escape, and both Shift keys are one.
void KeyDown(Key key, bool shift = false, bool control = false);  // also for repeats
void KeyUp(Key key);
void Text(std::string_view utf8);

}

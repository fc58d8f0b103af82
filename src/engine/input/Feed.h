#pragma once

#include <cstdint>
#include <functional>
#include <string_view>

#include "engine/input/Input.h"

// Where input comes from: the frame loop hands over what the window reports, tests what they like, in the order in
// which it happened. It waits in a queue. Each frame deals with keys and movements up to the next press or release.
// So what is typed after a click finds what the click has opened, and both ends of a quick tap are seen.
namespace Input::Feed {

void BeginFrame();  // shows what the queue has for this frame

// -1 is the mouse's left button. Fingers may come with any other number, as the window counts them.
void Press(std::int64_t id, vec2 position);
void Move(std::int64_t id, vec2 position);  // the mouse also while no button is down
void Release(std::int64_t id, vec2 position);
void Cancel();                                // all that is held: the window has lost it. The queue is forgotten
void CancelPointers();                        // what they hold is somewhere else now
void InTurn(std::function<void()> function);  // called when all before it has been dealt with
void OtherButton(bool down);                  // any but the left one
void Wheel(float notches);

// The number block's Enter counts as Enter, the device's back key as Escape, and both Shift keys are one.
void KeyDown(Key key, bool shift = false, bool control = false);  // also for repeats
void KeyUp(Key key);
void Text(std::string_view utf8);

}

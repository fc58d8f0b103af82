#pragma once

#include "engine/scene/Component.h"

// Hands out pointer events, and knows what is under a pointer and what is selected: interface objects, or none. Both
// are right from the frame's interface events on, also in the frame of the release.
namespace Ui {

Ref<Object> Over(int pointer);  // -1 is the mouse, also while it only hovers
Ref<Object> Selected();
void Select(Ref<Object> object);       // or none; the old selection ends first
void SelectByKey(Ref<Object> object);  // as Tab does: a text is written anew, anything else gets a ring
void SelectNext(bool back);            // as Tab does
bool HasRing(const Object& control);
bool Press(Ref<Object> control);   // as a tap does; false if it takes none
void Tap(const Pointer& pointer);  // again, for what lay below the pop-up that it has closed
// It or something below is selected, or was when a pop-up opened, or a pointer that pressed there is still down.
bool IsInUse(const Object& object);
// What had the selection before a pop-up waits for its answer.
void Await(const Ref<Object>& object);
void EndAwait(const Ref<Object>& object);
std::vector<int> PressedOn(const Object& object);  // pointers that pressed there, or on something below, and are down
void EndPress(int pointer);                        // it becomes neither a tap nor a drag any more

// Where the user is writing, in pixels, for the on-screen keyboard; none while nothing is written.
std::optional<Area> Writing();
bool CaretIsSeen();  // it blinks there

// For the frame loop: the interface events of this frame, after input is set and new components have started.
void HandleInput();
// For the frame loop: lays out all that has changed and tells OnRectChange, before drawing.
void Layout();

}

#pragma once

#include "engine/scene/Component.h"

// Sends keys and pointer events to components, also to those of 3D objects. Knows which UI objects are under the
// pointers, and which object is selected, that is, has the focus.
namespace Ui {

Ref<Object> ObjectUnder(int pointer);  // UI object under a pointer, or none; -1 is the mouse, pressed or not
Ref<Object> Selected();
void Select(Ref<Object> object);       // or none, to clear the selection
void SelectByKey(Ref<Object> object);  // as Tab does: with all text selected, or with a focus ring
void SelectNext(bool back);            // moves the selection as Tab does, or Shift+Tab if `back`
bool HasRing(const Object& control);   // whether it has the focus ring and is not covered
bool Press(Ref<Object> control);       // like a tap on the control; false if the control does not handle taps
void Tap(const Pointer& pointer);      // repeats a tap that has closed a pop-up, for the object below
// Whether the object or a descendant is selected, is being pressed, or waits for a pop-up to close (see MarkInUse).
bool IsInUse(const Object& object);
// Marks the object that was selected before a pop-up opened as in use, until the pop-up closes.
void MarkInUse(const Ref<Object>& object);
void UnmarkInUse(const Ref<Object>& object);
std::vector<int> PressedOn(const Object& object);  // pointers that are down and pressed the object or a descendant
void EndPress(int pointer);                        // the press will become neither a tap nor a drag

// Box of the input field that is being edited, in pixels, or none. If it has several lines, only that of the cursor.
// For the on-screen keyboard, which must not cover it.
std::optional<Area> EditedFieldBox();
bool CaretIsSeen();  // whether the blinking text cursor is visible right now

// For the frame loop: sends out the pointer events and keys of this frame. Called after Input::Feed::BeginFrame() and
// SceneFrame::StartPending().
void HandleInput();
// For the frame loop, before drawing: lays out all rects that have changed, and calls OnRectChange.
void Layout();

}

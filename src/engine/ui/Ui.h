#pragma once

#include "engine/scene/Component.h"

// Hands out pointer events, and knows what is under a pointer and what is selected: interface objects, or none. Both
// are right from the frame's interface events on, also in the frame of the release.
namespace Ui {

Ref<Object> Over(int pointer);  // -1 is the mouse, also while it only hovers
Ref<Object> Over();             // any pointer
Ref<Object> Selected();
void Select(Ref<Object> object);       // or none; the old selection ends first
void SelectByKey(Ref<Object> object);  // the same, and a ring shows it: Enter and the space bar press it
void SelectNext(bool back);            // as the tab key does
enum class Way { Next, Back, Down };
enum class Entered { Nothing, TheSame, Another };
void NoteEntered(const Ref<Object>& control, Entered what);  // a value there: Control+Z leads back to it
void NoteConsequence();  // of the last one, which is taken back before it: also that leads there
void GoOn(Way way);      // from the selected value; down is the next row of a table, or the next value of a form
bool Press(Ref<Object> control);              // as a tap does; false if it takes none
void LeadTabInto(const Ref<Object>& opened);  // what has just opened, unless the user goes on elsewhere before
void Tap(const Pointer& pointer);             // again, for what lay below the pop-up that it has closed
void Strike(const Stroke& stroke);            // the same with a key
void LeaveFrame();                            // what is typed next is not meant for the selected control
void EndTaps();                               // a double click counts as one: its second tap is for nobody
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

inline float DragThreshold = 10;  // pixels that turn a press into a drag
// Of two quick taps: fingers do not meet the same pixel again.
inline bool SamePlace(vec2 one, vec2 other) { return glm::distance(one, other) < 2 * DragThreshold; }

// For the frame loop: the interface events of this frame, after input is set and new components have started.
void HandleInput();
// For the frame loop: lays out all that has changed and tells OnRectChange, before drawing.
void Layout();

}

#pragma once

#include "engine/scene/Component.h"

// Who gets what is typed: the text that is being edited, then the selected control, then all from the uppermost down,
// as touches do. Tab goes from one control to the next.
namespace Ui {

void HandleKeys();  // of this frame
void BeginEntry();  // anew, where the user has tapped
void FollowSelection(const Ref<Object>& from, const Ref<Object>& to);

}

#pragma once

#include "engine/base/Lock.h"
#include "engine/input/Gesture.h"
#include "ui/animation/StepAnimation.h"

// Moves objects that can be tapped: screens, drawers, panels, buttons. Presses and keys wait until the movement has
// ended.
//     panel->GetOrAdd<Slide>()->To({0, 80});
class Slide : public StepAnimation {
public:
    void Sideways(float from, float to);  // in widths of the rect, even if it is resized meanwhile

private:
    const Lock::Holder m_inputLock = Input::Paused.Hold();
};

#pragma once

#include "engine/base/Lock.h"
#include "engine/input/Gesture.h"
#include "ui/animation/StepAnimation.h"

// Moves what can be tapped: screens, drawers, panels, buttons. What is pressed and typed meanwhile waits until it
// stands.
//     panel->GetOrAdd<Slide>()->To({0, 80});
class Slide : public StepAnimation {
public:
    void To(vec2 place, float share = 0.05f);  // of its rect
    void Sideways(float from, float to);       // in widths of its rect, whatever it has meanwhile
    // `place` gets how much of the way is done, from 0 to 1.
    void Follow(std::function<void(float)> place, float share);

private:
    const Lock::Holder m_taps = Input::Sliding.Hold();
    float m_done = 0;
};

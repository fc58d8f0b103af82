#pragma once

#include "engine/scene/Routine.h"
#include "engine/ui/Rect.h"

namespace TouchSimulation {

// Shows the user where to tap: after `delay` seconds, a hand appears in a ring that grows and fades. `at` is the
// distance from the middle of `parent`. Calls `press` at the moment of the tap, shortly before the hand disappears.
//     Start(TouchSimulation::Simulate(button->Get<Rect>()));
Routine Simulate(Ref<Rect> parent, vec2 at = vec2(0), float delay = 0, std::function<void()> press = nullptr);

}

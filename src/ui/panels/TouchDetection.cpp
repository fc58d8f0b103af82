#include "ui/panels/TouchDetection.h"

#include <algorithm>

#include "engine/base/Clock.h"

REGISTER_COMPONENT(TouchDetection)
REGISTER_COMPONENT(TouchHoldDetection)

void TouchDetection::Describe(Kind& kind) { kind.Property("on-touch-detected", &TouchDetection::OnTouchDetected); }

void TouchHoldDetection::Describe(Kind& kind) {
    kind.Property("press-time", &TouchHoldDetection::PressTime);
    kind.Property("max-delta", &TouchHoldDetection::MaxDelta);
    kind.Property("on-hold-detected", &TouchHoldDetection::OnHoldDetected);
}

void TouchHoldDetection::OnPress(const Pointer& pointer) {
    m_pressed = pointer;
    m_endTime = Clock::SceneTime() + PressTime;
}

// A second finger ends the detection, because two may be about to zoom. When the time is up, the finger must not be
// moving.
void TouchHoldDetection::OnFrame() {
    if (!m_pressed) return;
    const auto& pointers = Input::Pointers();
    if (pointers.size() != 1 || pointers[0].Id != m_pressed->Id) return AbortDetection();
    const Pointer& pointer = pointers[0];
    const bool isFinger = pointer.Id >= 0;
    const vec2 movement = glm::abs(pointer.Position - m_pressed->Position);
    const float most = std::max(movement.x, movement.y);
    if (isFinger ? most >= MaxDelta : most > MaxDelta) return AbortDetection();
    if (Clock::SceneTime() < m_endTime || (isFinger && pointer.Phase != Phase::Stationary)) return;
    AbortDetection();
    OnHoldDetected.Raise(pointer.Position);
}

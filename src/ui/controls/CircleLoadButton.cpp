#include "ui/controls/CircleLoadButton.h"

#include <algorithm>

#include "engine/input/Input.h"

REGISTER_COMPONENT(CircleLoadButton)

void CircleLoadButton::Describe(Kind& kind) {
    kind.Requires<Rect>();
    kind.Property("ring", &CircleLoadButton::Ring);
    kind.Property("on-clicked", &CircleLoadButton::OnClicked);
}

void CircleLoadButton::ResetCircle() {
    if (Ring) Ring->Fill = 0;
}

void CircleLoadButton::OnPress(const Pointer&) {
    m_filling.Stop();
    m_filling = Start(LoadCircle());
}

void CircleLoadButton::OnRelease(const Pointer& pointer) {
    const bool tooShort = m_filling.Running() && pointer.Phase != Phase::Cancelled;
    m_filling.Stop();
    ResetCircle();
    if (tooShort) OnTooShort.Raise();
}

Routine CircleLoadButton::LoadCircle() {
    while (Ring && Ring->Fill < 1) {
        Ring->Fill = std::min(1.0f, Ring->Fill + 0.03f);
        co_await FixedStep{};
    }
    OnClicked.Raise();
}

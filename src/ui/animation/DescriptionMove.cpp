#include "ui/animation/DescriptionMove.h"

#include "engine/base/EnumTable.h"

REGISTER_COMPONENT(DescriptionMove)

namespace {

constexpr float SHORT_LOOK = 0.8f;  // seconds for which turning on a toggle shows the rect

vec2 ToVector(Towards direction) {
    constexpr EnumTable<Towards, vec2> DIRECTIONS({{1, 0}, {-1, 0}, {0, 1}, {0, -1}});
    return DIRECTIONS[direction];
}

}

void DescriptionMove::Describe(Kind& kind) {
    kind.Requires<Rect>();
    kind.Property("toggle", &DescriptionMove::Toggle);
    kind.Property("direction", &DescriptionMove::Direction);
    kind.Property("move-distance", &DescriptionMove::MoveDistance);
    kind.Property("speed", &DescriptionMove::Speed);
}

void DescriptionMove::OnCreate() {
    m_startPosition = Get<Rect>()->At;
    if (Toggle) Toggle->OnChange.Add(this, &DescriptionMove::ToggleChanged);
}

void DescriptionMove::ToggleChanged(bool on) {
    if (on) OpenAndCloseWithAnimation(SHORT_LOOK);
}

// --- Opening and closing

void DescriptionMove::OpenAndCloseWithAnimation(float waitTime) {
    if (m_moveActive || !Host().ActiveInScene()) return;
    m_moveActive = true;
    m_endsOut = false;
    m_move = Start(OpenAndClose(waitTime));
}

void DescriptionMove::ForceOpen() {
    if (!Host().ActiveInScene()) return;
    m_move.Stop();
    m_moveActive = true;
    m_endsOut = true;
    m_move = Start(Move(true, Speed * (MoveDistance - Out())));
}

void DescriptionMove::ForceClose() {
    if (!Host().ActiveInScene()) return;
    m_move.Stop();
    m_moveActive = true;
    m_endsOut = false;
    m_move = Start(Close());
}

void DescriptionMove::OpenWithoutAnimation() {
    StopMove();
    SetOut(MoveDistance);
}

void DescriptionMove::CloseWithoutAnimation() {
    StopMove();
    SetOut(0);
}

void DescriptionMove::Lengthen(float by) {
    const bool stays = IsOut() && !m_move.Running();
    MoveDistance += by;
    if (stays) ForceOpen();
}

void DescriptionMove::StopMove() {
    m_move.Stop();
    m_moveActive = false;
}

// Deactivating an object ends its routines. Completes the movement, so that a rect shown for a moment does not stay
// out.
void DescriptionMove::OnDeactivate() {
    if (!m_moveActive) return;
    SetOut(End(m_endsOut));
    m_moveActive = m_endsOut;
}

// --- Moving

Routine DescriptionMove::OpenAndClose(float waitTime) {
    co_await Move(true, MoveDistance * Speed);
    co_await Seconds(waitTime);
    co_await Close();
}

Routine DescriptionMove::Close() {
    co_await Move(false, Speed * Out());
    m_moveActive = false;
}

Routine DescriptionMove::Move(bool out, float step) {
    while (std::abs(End(out) - Out()) > std::abs(step) * 1.001f) {
        SetOut(Out() + (End(out) > Out() ? 1.0f : -1.0f) * std::abs(step));
        co_await FixedStep();
    }
    SetOut(End(out));
}

float DescriptionMove::Out() const { return glm::dot(*Get<Rect>()->At - m_startPosition, ToVector(Direction)); }

void DescriptionMove::SetOut(float distance) {
    const Ref<Rect> rect = Get<Rect>();
    // Keeps any offset across the direction.
    rect->At = *rect->At + ToVector(Direction) * (distance - Out());
}

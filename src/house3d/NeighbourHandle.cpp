#include "house3d/NeighbourHandle.h"

#include "engine/ui/HitTest.h"
#include "engine/world/Camera.h"
#include "house3d/Surroundings.h"

REGISTER_COMPONENT(NeighbourHandle)

void NeighbourHandle::OnFrame() {
    if (!Camera::Main()) return;
    for (const Pointer& finger : Input::Pointers()) {
        const bool holds = m_held && finger.Id == m_finger;  // other fingers may rest on controls
        if (finger.Phase == Phase::Began && (holds || !m_held))
            TakeHold(finger);
        else if (holds && finger.Phase == Phase::Moved)
            Pull(finger.Position);
        else if (holds && (finger.Phase == Phase::Ended || finger.Phase == Phase::Cancelled))
            LetGo();
    }
}

void NeighbourHandle::TakeHold(const Pointer& finger) {
    if (HitTest(finger.Position)) return;
    const auto part = Get<DrawnHouse>()->PickPart(finger.Position);
    if (part != HousePart::HandleLeft && part != HousePart::HandleRight) return;
    m_held = part == HousePart::HandleLeft ? NebengebaeudeTyp::Left : NebengebaeudeTyp::Right;
    m_finger = finger.Id;
    m_offset = ShareOfHeld() - ShareAt(finger.Position);
    OnDragBegan.Raise();
}

void NeighbourHandle::Pull(vec2 pixel) {
    constexpr float LEAST = 0.00001f;  // keeps an existing neighbour visible
    HouseLook look = Get<DrawnHouse>()->Look();
    if (!look.Handles) return;  // the page with the handles was closed during the drag
    look.Neighbours[std::size_t(*m_held)].Share = glm::clamp(ShareAt(pixel) + m_offset, LEAST, 1.0f);
    Get<DrawnHouse>()->Show(look);
}

void NeighbourHandle::LetGo() {
    const float share = ShareOfHeld();
    OnDragFinished.Raise(*std::exchange(m_held, std::nullopt), share);
}

float NeighbourHandle::ShareOfHeld() const { return Get<DrawnHouse>()->Look().Neighbours[std::size_t(*m_held)].Share; }

float NeighbourHandle::ShareAt(vec2 pixel) const {
    return CoveredSide(Get<DrawnHouse>()->Look(), *m_held).ShareAt(Camera::Main()->Ray(pixel));
}

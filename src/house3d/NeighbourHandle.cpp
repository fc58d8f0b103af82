#include "house3d/NeighbourHandle.h"

#include "engine/input/Input.h"
#include "engine/ui/HitTest.h"
#include "engine/world/Camera.h"
#include "house3d/Surroundings.h"

REGISTER_COMPONENT(NeighbourHandle)

void NeighbourHandle::OnFrame() {
    const auto& pointers = Input::Pointers();
    if (pointers.empty() || !Camera::Main()) return;
    const Pointer& finger = pointers[0];
    if (finger.phase == Phase::Began)
        TakeHold(finger.position);
    else if (m_held && finger.phase == Phase::Moved)
        Pull(finger.position);
    else if (finger.phase == Phase::Ended || finger.phase == Phase::Cancelled)
        LetGo();
}

void NeighbourHandle::TakeHold(vec2 pixel) {
    if (HitTest(pixel)) return;
    const auto part = Get<DrawnHouse>()->Touched(pixel);
    if (part != HousePart::HandleLeft && part != HousePart::HandleRight) return;
    m_held = part == HousePart::HandleLeft ? NebengebaeudeTyp::Left : NebengebaeudeTyp::Right;
    m_offset = ShareOfHeld() - ShareAt(pixel);
    OnHeld.Raise();
}

void NeighbourHandle::Pull(vec2 pixel) {
    constexpr float LEAST = 0.00001f;  // a neighbour that is there never vanishes
    HouseLook look = Get<DrawnHouse>()->Look();
    if (!look.Handles) return;  // their page has been closed meanwhile
    look.Neighbours[std::size_t(*m_held)].Share = glm::clamp(ShareAt(pixel) + m_offset, LEAST, 1.0f);
    Get<DrawnHouse>()->Show(look);
}

void NeighbourHandle::LetGo() {
    if (!m_held) return;
    const float share = ShareOfHeld();
    OnLetGo.Raise(*std::exchange(m_held, std::nullopt), share);
}

float NeighbourHandle::ShareOfHeld() const { return Get<DrawnHouse>()->Look().Neighbours[std::size_t(*m_held)].Share; }

float NeighbourHandle::ShareAt(vec2 pixel) const {
    return CoveredSide(Get<DrawnHouse>()->Look(), *m_held).ShareAt(Camera::Main()->Ray(pixel));
}

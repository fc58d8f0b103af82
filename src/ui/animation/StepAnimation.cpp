#include "ui/animation/StepAnimation.h"

#include "engine/scene/Scene.h"
#include "engine/ui/Rect.h"

void StepAnimation::AnimateWith(std::function<void(float)> place, float share) {
    m_place = std::move(place);
    m_done = 0;
    m_share = std::max(share, 0.01f);
    m_place(0);
    if (!Host().ActiveInScene()) Arrive();
}

void StepAnimation::To(vec2 place, float share) {
    const Ref<Rect> rect = Get<Rect>();
    AnimateWith([rect, from = *rect->At, place](float done) { rect->At = glm::mix(from, place, done); }, share);
}

void StepAnimation::OnFixedStep() {
    constexpr float END = 0.999f;  // less than 1, as rounding errors would add a step
    if (!m_place) return;          // not started yet
    m_done += m_share;
    m_done < END ? m_place(m_done) : Arrive();
}

void StepAnimation::OnDeactivate() {
    if (m_place && !Host().ActiveInScene()) Arrive();  // on a shown object, only the animation is being removed
}

void StepAnimation::Arrive() {
    m_place(1);
    Destroy(Ref<Component>(this));
}

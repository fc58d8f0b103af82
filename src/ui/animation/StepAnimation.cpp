#include "ui/animation/StepAnimation.h"

#include "engine/scene/Scene.h"

void StepAnimation::Run(Quantity quantity, vec4 target, vec4 step) {
    m_quantity = std::move(quantity);
    m_target = target;
    m_step = step;
    if (!Object()->ActiveInScene()) Arrive();
}

void StepAnimation::RunByShare(Quantity quantity, vec4 target, float share) {
    const vec4 step = (target - quantity.Get()) * share;
    Run(std::move(quantity), target, step);
}

void StepAnimation::OnFixedStep() {
    if (m_ended || !m_quantity.Get) return;
    vec4 value = m_quantity.Get();
    bool moves = false;
    for (int i = 0; i < 4; ++i) {
        // Rounding must not cost a step more.
        const float left = m_step[i] > 0 ? m_target[i] - value[i] : value[i] - m_target[i];
        if (m_step[i] == 0 || left <= std::abs(m_step[i]) * 1.001f) continue;
        value[i] += m_step[i];
        moves = true;
    }
    if (moves)
        m_quantity.Set(value);
    else
        Arrive();
}

void StepAnimation::Arrive() {
    m_quantity.Set(m_target);
    End();
}

void StepAnimation::End() {
    if (std::exchange(m_ended, true)) return;
    OnFinished.Raise();
    Destroy(Ref<Component>(this));
}

void StepAnimation::OnDeactivate() {
    const bool isHidden = !Object()->ActiveInScene();  // else it is being removed
    if (isHidden && !m_ended && m_quantity.Set) Arrive();
}

void StepAnimation::OnDestroy() {
    if (!std::exchange(m_ended, true)) OnFinished.Raise();
}

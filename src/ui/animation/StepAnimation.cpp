#include "ui/animation/StepAnimation.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Scene.h"

void StepAnimation::Run(Quantity quantity, vec4 target, vec4 step) {
    m_quantity = std::move(quantity);
    m_target = target;
    m_step = step;
    m_stepsLeft = 1;
    const vec4 distance = glm::abs(target - m_quantity.Get());
    for (int i = 0; i < 4; ++i)  // the margin keeps rounding errors from adding a step
        if (step[i] != 0) m_stepsLeft = std::max(m_stepsLeft, int(std::ceil(distance[i] / std::abs(step[i]) - 0.001f)));
    if (!Host().ActiveInScene()) Arrive();
}

void StepAnimation::RunByShare(Quantity quantity, vec4 target, float share) {
    const vec4 step = (target - quantity.Get()) * share;
    Run(std::move(quantity), target, step);
}

void StepAnimation::OnFixedStep() {
    if (m_ended || !m_quantity.Get) return;
    if (--m_stepsLeft > 0)
        m_quantity.Set(m_quantity.Get() + m_step);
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
    const bool isHidden = !Host().ActiveInScene();  // otherwise only the animation is being removed
    if (isHidden && !m_ended && m_quantity.Set) Arrive();
}

void StepAnimation::OnDestroy() {
    if (!std::exchange(m_ended, true)) OnFinished.Raise();
}

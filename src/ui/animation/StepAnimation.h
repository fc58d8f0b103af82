#pragma once

#include "engine/scene/Kind.h"

// Animates its object in even steps, one per fixed step. Objects that can be tapped while they move need a Slide. An
// animation is added for one run and removes itself at the end:
//     const auto growth = panel->Add<StepAnimation>();
//     growth->OnFinished.Add(this, &Panel::Opened);
//     growth->AnimateWith([=](float done) { rect->Size = glm::mix(from, to, done); }, 0.1f);
// If the object is hidden, the animation jumps to its end; if the animation is removed early, all stays as it is.
// OnFinished is raised in every case.
class StepAnimation : public Component {
public:
    Event<> OnFinished;

    // Calls `place` at once and in each fixed step, with the progress from 0 to 1. `share` is the progress per step:
    // 0.1 means 10 steps; there are at most 100. A second call during the run replaces the first.
    void AnimateWith(std::function<void(float done)> place, float share);
    void To(vec2 place, float share = 0.05f);  // `place` becomes the rect's At

    void OnFixedStep() override;
    void OnDeactivate() override;
    void OnDestroy() override { OnFinished.Raise(); }

private:
    void Arrive();

    std::function<void(float)> m_place;
    float m_done = 0, m_share = 1;
};

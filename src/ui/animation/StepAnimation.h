#pragma once

#include "engine/scene/Kind.h"

enum class FadeDirection { left, right, up, down };

// Base of animations that move a quantity of their object to a target in even steps, one per fixed step. An animation
// is added for one run and removes itself at the end:
//     const auto slide = panel->Add<Slide>();
//     slide->OnFinished.Add(this, &Panel::Opened);
//     slide->To({0, 160});
// A second call during the run leads from the current value to another target. If the object is hidden, the quantity
// jumps to the target; if the animation is removed early, the quantity stays as it is. OnFinished is raised in every
// case.
class StepAnimation : public Component {
public:
    Event<> OnFinished;

    void OnFixedStep() override;
    void OnDeactivate() override;
    void OnDestroy() override;

protected:
    // Reads and writes the animated quantity. A colour uses all four components, a length only the first.
    struct Quantity {
        std::function<vec4()> Get;
        std::function<void(vec4)> Set;
    };
    void Run(Quantity quantity, vec4 target, vec4 step);
    // `share` is the fraction of the distance per step.
    void RunByShare(Quantity quantity, vec4 target, float share);
    void End();

private:
    void Arrive();

    Quantity m_quantity;
    vec4 m_target{0}, m_step{0};
    int m_stepsLeft = 0;  // counted, so that two animations of one quantity end although neither reaches its target
    bool m_ended = false;
};

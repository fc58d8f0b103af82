#pragma once

#include "engine/scene/Kind.h"

enum class FadeDirection { left, right, up, down };

// Takes something about its object to a target by even steps, one each fixed step. Slide and the classes in
// Animations.h say what. Each is added for one run, and removes itself at the end:
//     const auto slide = panel->Add<Slide>();
//     slide->OnFinished.Add(this, &Panel::Opened);
//     slide->To({0, 160});
// The same call again sends it elsewhere from where it is.
// A run that cannot go on, because its object is hidden, ends at the target at once. One that is removed ends where it
// is. OnFinished comes in every case.
class StepAnimation : public Component {
public:
    Event<> OnFinished;

    void OnFixedStep() override;
    void OnDeactivate() override;
    void OnDestroy() override;

protected:
    // Reads and writes what is moved. A colour has four parts, a length has one.
    struct Quantity {
        std::function<vec4()> Get;
        std::function<void(vec4)> Set;
    };
    void Run(Quantity quantity, vec4 target, vec4 step);
    // Steps of this share of the way.
    void RunByShare(Quantity quantity, vec4 target, float share);
    void End();

private:
    void Arrive();

    Quantity m_quantity;
    vec4 m_target{0}, m_step{0};
    int m_stepsLeft = 0;  // counted, so that two which pull against each other end as well
    bool m_ended = false;
};

#pragma once

#include "engine/ui/Alignment.h"
#include "engine/ui/Toggle.h"

// Slides its rect out and back, for the help panels of room capture and for the info bar. Unlike a StepAnimation, the
// component stays on its object.
class DescriptionMove : public Component {
public:
    Ref<class Toggle> Toggle;  // optional; shows the rect for a moment when it is turned on
    Towards Direction = Towards::Right;
    float MoveDistance = 0;  // canvas units
    float Speed = 0.1f;      // fraction of the distance per fixed step

    void ForceOpen();  // slides the rect out for good
    void ForceClose();
    void OpenAndCloseWithAnimation(float waitTime);  // in seconds; ignored while MoveActive()
    void OpenWithoutAnimation();
    void CloseWithoutAnimation();
    void Lengthen(float by);                          // adds to MoveDistance, also while the rect is out or moving
    bool MoveActive() const { return m_moveActive; }  // while the rect moves, and from ForceOpen until it closes
    bool IsOut() const { return Out() >= MoveDistance; }

    void OnCreate() override;
    void OnDeactivate() override;
    static void Describe(Kind& kind);

private:
    Routine Move(bool out, float step);
    Routine OpenAndClose(float waitTime);
    Routine Close();
    float Out() const;
    void SetOut(float distance);
    float End(bool out) const { return out ? MoveDistance : 0; }
    void ToggleChanged(bool on);
    void StopMove();

    vec2 m_startPosition{0};
    bool m_endsOut = false;  // whether the current movement ends with the rect out
    bool m_moveActive = false;
    RoutineHandle m_move;
};

#pragma once

#include "engine/ui/Alignment.h"
#include "engine/ui/Toggle.h"

// Slides a panel out of its place and back: the descriptions beside the controls of room capture, and its info bar. It
// stands on the panel for good.
class DescriptionMove : public Component {
public:
    Ref<class Toggle> Toggle;  // shows it for a moment when it is turned on
    Towards Direction = Towards::Right;
    float MoveDistance = 0;
    float Speed = 0.1f;  // share of the way, each fixed step

    void ForceOpen();  // to stay
    void ForceClose();
    void OpenAndCloseWithAnimation(float waitTime);  // seconds; nothing while it is shown already
    void OpenWithoutAnimation();
    void CloseWithoutAnimation();
    void Lengthen(float by);                          // its way, also while it is on it
    bool MoveActive() const { return m_moveActive; }  // moves, or was opened to stay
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
    bool m_endsOut = false;  // where the running move leaves it
    bool m_moveActive = false;
    Started m_move;
};

#pragma once

#include "engine/base/Event.h"
#include "engine/base/Lock.h"
#include "ui/entry/MeasuredWall.h"

// The entry of wall lengths: the keypad of number fields, from which one steps from wall to wall around a room. It
// removes itself at its end.
class WandmassEingabe : public Component {
public:
    Event<> OnEnded;

    void ShowEingabePanel(std::shared_ptr<MeasuredWall> wall);

    void OnCreate() override;
    static void Describe(Kind& kind);

private:
    void Open();
    void HandOn();
    void SelectWall(int direction);
    void Leave(std::shared_ptr<MeasuredWall> next, int direction = 0, std::function<void()> choose = nullptr);
    std::shared_ptr<MeasuredWall> Beside(int direction) const;
    void GoOn();
    void End(bool cancelled);

    std::shared_ptr<MeasuredWall> m_wall, m_next;
    std::function<void()> m_choose;  // another room, at the end
    int m_direction = 0;             // in which the user goes around the room, if he does
    Lock::Holder m_lock;
};

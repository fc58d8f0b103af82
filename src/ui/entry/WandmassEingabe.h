#pragma once

#include "engine/base/Event.h"
#include "engine/base/Lock.h"
#include "ui/entry/MeasuredWall.h"

// The entry of wall lengths: a keypad that leads from wall to wall around a room. At the end it destroys its own
// object.
class WandmassEingabe : public Component {
public:
    Event<> OnEnded;

    void ShowEingabePanel(std::shared_ptr<MeasuredWall> wall);

    void OnCreate() override;
    static void Describe(Kind& kind);

private:
    void Open();
    void StoreTypedLength();
    void SelectWall(int direction);
    void Leave(std::shared_ptr<MeasuredWall> next, int direction = 0, std::function<void()> choose = nullptr);
    std::shared_ptr<MeasuredWall> NeighbourWall(int direction) const;
    void OpenNextWall();
    void End(bool cancelled);

    std::shared_ptr<MeasuredWall> m_wall, m_next;
    std::function<void()> m_choose;  // called at the end, to select another room
    int m_direction = 0;             // 1 if the user goes to the next wall, -1 to the previous one, else 0
    Lock::Holder m_lock;
};

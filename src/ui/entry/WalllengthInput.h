#pragma once

#include "ui/controls/CustomInput.h"
#include "ui/entry/MeasuredWall.h"

// The label with a wall's length, beside it on the plan. A tap opens the entry that leads around the room.
class WalllengthInput : public CustomInput {
public:
    void SetWall(const std::shared_ptr<MeasuredWall>& wall) {
        if (wall) m_wall = wall;
    }

protected:
    bool OpenEntry() override;

private:
    std::weak_ptr<MeasuredWall> m_wall;
};

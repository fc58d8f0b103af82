#pragma once

#include "ui/controls/CustomInput.h"
#include "ui/entry/MeasuredWall.h"

// The length of a wall, shown beside it on the plan. A tap opens the entry that leads from wall to wall around the
// room.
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

#pragma once

#include "engine/input/Input.h"
#include "ui/controls/CustomInput.h"
#include "ui/entry/MeasuredWall.h"

// The label with a wall's length, beside it on the plan. A tap opens the entry that leads around the room.
class WalllengthInput : public CustomInput {
public:
    void SetWall(const std::shared_ptr<MeasuredWall>& wall) {
        if (wall) m_wall = wall;
    }

    void TypeAgain();  // the next number is for it, with or without Tab before
    bool OnStroke(const Stroke& stroke) override;
    void OnDeselect() override { Due = nullptr; }

protected:
    bool OpenEntry() override;

private:
    Routine TypeTakenBack();

    std::weak_ptr<MeasuredWall> m_wall;
    static inline Ref<Object> Due;  // whose number is to be typed again
};

#pragma once

#include "engine/ui/Rect.h"

// Shows a control of room capture over the plan, in 3D or in both. HouseX gives the control another x in 3D.
class ShownIn : public Component {
public:
    bool Plan = true, House = true;
    std::optional<float> HouseX;

    void Show(bool house);

    void OnCreate() override { m_planX = Get<Rect>()->At->x; }
    static void Describe(Kind& kind);

private:
    float m_planX = 0;
};

#pragma once

#include "engine/ui/Rect.h"

// Says of a part of room capture whether it is shown over the plan, in 3D or both, and whether it has a place of its
// own in 3D.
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

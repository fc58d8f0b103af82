#pragma once

#include "engine/input/Input.h"
#include "house3d/HouseShapes.h"

// On the house of the energy check: what a tap does there. It opens and closes the page about the touched part, or
// changes the house.
class HouseTap : public Component {
public:
    void OnPress(const Pointer& finger) override;
    void OnTap(const Pointer& finger) override;
    static void Describe(Kind&) {}

private:
    std::optional<HousePart> m_pressed;
};

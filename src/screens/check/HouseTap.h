#pragma once

#include "house3d/HouseShapes.h"

// On the canvas of the energy check: what a tap on the house does. It opens and closes the page about the touched part,
// or changes the house.
class HouseTap : public Component {
public:
    void OnFrame() override;
    static void Describe(Kind&) {}

private:
    std::optional<HousePart> m_pressed;
};

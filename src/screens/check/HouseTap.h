#pragma once

#include "engine/input/Input.h"
#include "house3d/HouseShapes.h"

// On the canvas of the energy check: what a tap on the house does. It opens and closes the page about the touched part,
// or changes the house.
class HouseTap : public Component {
public:
    void OnFrame() override;
    void OnDeactivate() override { m_pressed.reset(); }
    static void Describe(Kind&) {}

private:
    void Press(const Pointer& finger);
    void Tap(HousePart part);

    std::optional<HousePart> m_pressed;
    int m_finger = 0;  // that presses it
};

#pragma once

#include "engine/input/Input.h"
#include "house3d/HouseShapes.h"

// Handles taps on the house of the energy check: they open or close the page about the tapped part, or change the
// house.
class HouseTap : public Component {
public:
    void OnPress(const Pointer& finger) override;
    void OnTap(const Pointer& finger) override;
    static void Describe(Kind&) {}

private:
    std::optional<HousePart> m_pressed;
};

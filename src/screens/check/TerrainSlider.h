#pragma once

#include "engine/ui/Slider.h"

// A slider for the height of the landscape around the house. Only visible while there is one.
class TerrainSlider : public Slider {
public:
    void OnFrame() override;
    static void Describe(Kind& kind) { Slider::Describe(kind); }
};

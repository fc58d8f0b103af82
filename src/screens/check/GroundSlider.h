#pragma once

#include "engine/ui/Slider.h"

// How much of the cellar lies in the ground. The picture follows the finger; the share is stored when it is let go.
class GroundSlider : public Slider {
public:
    void OnCreate() override;
    void OnActivate() override;
    void OnRelease(const Pointer& pointer) override;
    static void Describe(Kind& kind) { Slider::Describe(kind); }

private:
    Routine Glowing();
    void ShowStored();
    void ShowGround(float percent);
};

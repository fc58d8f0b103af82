#pragma once

#include "engine/ui/Slider.h"

// The slider for the part of the cellar that lies in the ground. The house follows while the slider is dragged; the
// value is stored on release.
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

#pragma once

#include "engine/ui/Graphic.h"

// A disc that spreads from the touch and fades after the release. It keeps to the shape of the button's image. Without
// a colour of its own it takes that of the button's text or icon.
class Ripple : public Graphic {
public:
    float Size = 200;  // per cent of the button's longer side, across

    Ripple();
    void OnDeactivate() override;
    void OnPress(const Pointer&) override;
    void OnRelease(const Pointer&) override;
    void OnFixedStep() override;
    void Paint(Painter& painter) override;

    static void Describe(Kind& kind);

private:
    float CornerRadius();
    Colour Ink() const;

    vec2 m_centre{0};
    bool m_held = false;
    int m_spread = 0;  // steps
    int m_left = 0;    // steps until it has faded; 0: nothing is seen
};

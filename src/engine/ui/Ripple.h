#pragma once

#include "engine/ui/Graphic.h"

// Shows a press on a button: a disc that spreads from the pressed point, and fades after the release. Clipped to the
// shape of the button's image. If Color is not set, takes the colour of the button's text or icon.
class Ripple : public Graphic {
public:
    float Size = 200;  // diameter, in per cent of the button's longer side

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
    int m_spread = 0;  // fixed steps for which the disc has been spreading
    int m_left = 0;    // fixed steps until the disc has faded; 0: invisible
};

#pragma once

#include "engine/ui/Canvas.h"

// Sizes the interface on its canvas: by the density of the screen, and the size of display that the user has chosen.
class DpCanvasScaler : public Component {
public:
    // Pixels a unit.
    static float ScaleFactor(float dpi, int displaySize, bool isDesktop);

    void OnCreate() override;
    static void Describe(Kind& kind) { kind.Brings<Canvas>(); }

private:
    void Update();
};

#pragma once

#include "engine/ui/Canvas.h"

// Sizes the interface on its canvas: by the density of the screen, and the size of display that the user has chosen.
class DpCanvasScaler : public Component {
public:
    vec2 Least{0};  // units that have to fit: on a small screen everything is smaller

    // Pixels a unit.
    static float ScaleFactor(float dpi, int displaySize, bool isDesktop);

    // So many pixels of the window have gone to the on-screen keyboard.
    int Covered() const;
    bool IsCovered() const { return Covered() > 0; }

    void OnCreate() override;
    static void Describe(Kind& kind);

private:
    void Update();

    glm::ivec2 m_window{0};  // into which it fits, with what the keyboard covers
};

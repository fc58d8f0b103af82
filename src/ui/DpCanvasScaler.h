#pragma once

#include "engine/ui/Canvas.h"

// Sizes the interface on its canvas: by the density of the screen, and the size of display that the user has chosen.
class DpCanvasScaler : public Component {
public:
    vec2 Least{0};  // units that have to fit: on a small screen everything is smaller

    // Pixels a unit.
    static float ScaleFactor(float dpi, int displaySize, bool isDesktop);

    // The on-screen keyboard has a part of the window, for as long as something is being written: so many pixels.
    int Covered() const;
    bool IsCovered() const { return Covered() > 0; }

    void OnCreate() override;
    void OnFrame() override;
    static void Describe(Kind& kind);

private:
    void Update();

    glm::ivec2 m_window{0};  // into which it fits, with what the keyboard covers
    double m_written = 0;    // when the user was last writing
};

#pragma once

#include "engine/ui/Canvas.h"

// Sets the scale of the Canvas on its object, from the DPI of the screen and the display size chosen in the settings.
class DpCanvasScaler : public Component {
public:
    // Canvas units that always fit into the window: in a small window the scale shrinks for them.
    Property<vec2> Least{*this, &DpCanvasScaler::Update, vec2(0)};
    // The DPI at which a canvas unit is one pixel; on desktops 0.6 times that, as their screens are further away.
    // 0: follows the settings.
    Property<float> TargetDPI{*this, &DpCanvasScaler::Update, 0};
    Property<float> FallbackScreenDPI{*this, &DpCanvasScaler::Update, 96};  // for screens whose DPI is unknown

    // Pixels per canvas unit; a `dpi` of 0 means unknown.
    float ScaleFactor(float dpi, int displaySize, bool isDesktop) const;

    // Height in pixels that the on-screen keyboard takes from the window.
    int KeyboardHeight() const;
    bool IsCovered() const { return KeyboardHeight() > 0; }

    void OnCreate() override;
    static void Describe(Kind& kind);

private:
    void Update();

    glm::ivec2 m_window{0};  // size in pixels, including what the on-screen keyboard covers
};

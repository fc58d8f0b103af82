#pragma once

#include "engine/ui/Rect.h"

// The root of a tree of UI objects. Covers the window, and is drawn over the 3D world. A canvas within another canvas
// is a plain rect.
class Canvas : public RectPart {
public:
    Property<int> Order{*this, &Canvas::Changed, 0};            // a canvas with a higher order is drawn on top
    Property<float> Scale{*this, &Canvas::ScaleChanged, 1.0f};  // pixels per canvas unit; set by the app

    bool IsOutermost() const;

    void OnCreate() override;
    void OnActivate() override;
    void OnDeactivate() override;
    void Join(Rect::Companions& companions) override { companions.Canvas = this; }

    static void Describe(Kind& kind);
    // All visible canvases that are not within another one, in drawing order.
    static std::vector<Canvas*> Shown();

private:
    friend class Rect;
    void ApplyScale() const;
    void Changed();
    void ScaleChanged();
};

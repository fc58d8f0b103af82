#pragma once

#include "engine/ui/Rect.h"

// Covers the window and shows all UI objects below it, over the cameras. A canvas below another one is a plain rect of
// it.
class Canvas : public RectPart {
public:
    Property<int> Order{*this, &Canvas::Changed, 0};            // higher ones lie on top
    Property<float> Scale{*this, &Canvas::ScaleChanged, 1.0f};  // pixels a unit; set by the app

    bool IsOutermost() const;

    void OnCreate() override;
    void OnActivate() override;
    void OnDeactivate() override;
    void Join(Rect::Companions& companions) override { companions.Canvas = this; }

    static void Describe(Kind& kind);
    // The outermost ones that are shown, in drawing order.
    static std::vector<Canvas*> Shown();

private:
    friend class Rect;
    void ApplyScale() const;
    void Changed();
    void ScaleChanged();
};

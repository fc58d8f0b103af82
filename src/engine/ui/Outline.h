#pragma once

#include "engine/ui/Graphic.h"

// Draws lines along the chosen sides of its rect: inside the rect, and over its children.
class Outline : public Graphic {
public:
    Property<bool> Top{*this, &Outline::Repaint};
    Property<bool> Bottom{*this, &Outline::Repaint};
    Property<bool> Left{*this, &Outline::Repaint};
    Property<bool> Right{*this, &Outline::Repaint};
    Property<int> Dicke{*this, &Outline::Repaint, 1};  // line width in pixels

    Outline();
    void Paint(Painter& painter) override;
    bool PaintsOverChildren() const override { return true; }
    static void Describe(Kind& kind);

protected:
    void PaintLines(Painter& painter, int pixels, Colour colour) const;
};

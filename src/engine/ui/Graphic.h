#pragma once

#include "engine/resources/Palette.h"
#include "engine/ui/Painter.h"
#include "engine/ui/Rect.h"

// Base class of all visible UI components. Derived classes draw themselves in Paint(), and call Repaint() when their
// look has changed.
class Graphic : public RectPart {
public:
    Property<Colour> Color{*this, &Graphic::Repaint};
    Property<Colour> Tint{*this, &Graphic::Repaint};  // multiplied by Color: shows the state of a control
    bool Touch = true;                                // false: touches pass through

    // Draws the graphic in canvas units from the pivot. Must not change anything else.
    virtual void Paint(Painter& painter) = 0;
    virtual bool PaintsOverChildren() const { return false; }
    // Preferred width (axis 0) or height (axis 1) in a layout; 0 for no preference. The height may depend on the
    // current width.
    virtual float PreferredLength(int /*axis*/) { return 0; }

    void Join(Rect::Companions& companions) override { companions.Graphics.push_back(this); }
    static void Describe(Kind& kind);

protected:
    void Repaint();
    // Repaints with the next frame that is drawn, without requesting one. Drops the old painting at once, so that a
    // hidden graphic holds no textures.
    void Invalidate() {
        m_painting.IsOld = true;
        m_painting.Pieces.clear();
    }
    void RepaintAndLayOut();  // if the preferred size may have changed, too
    Colour TintedColor() const { return *Color * *Tint; }

private:
    friend class BatchBuilder;

    Painting m_painting;
};

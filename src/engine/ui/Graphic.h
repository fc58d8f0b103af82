#pragma once

#include "engine/resources/Palette.h"
#include "engine/ui/Painter.h"
#include "engine/ui/Rect.h"

// Base of everything visible in the interface. Derived classes say how they look in Paint, and call Repaint when that
// has changed.
class Graphic : public RectPart {
public:
    Property<Colour> Color{*this, &Graphic::Repaint};
    Property<Colour> Tint{*this, &Graphic::Repaint};  // on top of the colour: the state of a control
    bool Touch = true;                                // false lets touches through

    // Draws itself in units from the pivot, and changes nothing else.
    virtual void Paint(Painter& painter) = 0;
    virtual bool PaintsOverChildren() const { return false; }
    // Size that it wants in a layout; 0 if it takes any. The height may depend on the present width.
    virtual float Wants(int /*axis*/) { return 0; }

    void Join(Rect::Companions& companions) override { companions.Graphics.push_back(this); }
    static void Describe(Kind& kind);

protected:
    void Repaint();
    // With the next picture, whatever that is drawn for. What is hidden until then keeps no texture.
    void PaintAnew() {
        m_painting.IsOld = true;
        m_painting.Pieces.clear();
    }
    void RepaintAndLayOut();  // what it wants may have changed too
    Colour Shade() const { return *Color * *Tint; }

private:
    friend class BatchBuilder;

    Painting m_painting;
};

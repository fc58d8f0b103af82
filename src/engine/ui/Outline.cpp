#include "engine/ui/Outline.h"

REGISTER_COMPONENT(Outline)

Outline::Outline() {
    Color = Palette<"seam">;
    Touch = false;
}

void Outline::Describe(Kind& kind) {
    Graphic::Describe(kind);
    kind.Property("top", &Outline::Top);
    kind.Property("bottom", &Outline::Bottom);
    kind.Property("left", &Outline::Left);
    kind.Property("right", &Outline::Right);
    kind.Property("dicke", &Outline::Dicke);
}

void Outline::Paint(Painter& painter) { PaintLines(painter, Dicke, TintedColor()); }

void Outline::PaintLines(Painter& painter, int pixels, Colour colour) const {
    const Area box = HostRect().Box();
    const float width = float(pixels) / painter.Scale();
    if (Top) painter.Fill({{box.Low.x, box.High().y - width}, {box.Size.x, width}}, colour);
    if (Bottom) painter.Fill({box.Low, {box.Size.x, width}}, colour);
    if (Left) painter.Fill({box.Low, {width, box.Size.y}}, colour);
    if (Right) painter.Fill({{box.High().x - width, box.Low.y}, {width, box.Size.y}}, colour);
}

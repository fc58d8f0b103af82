#include "engine/ui/Graphic.h"

#include "engine/scene/Scene.h"

void Graphic::Describe(Kind& kind) {
    RectPart::Describe(kind);
    kind.Property("color", &Graphic::Color);
    kind.Property("touch", &Graphic::Touch);
}

void Graphic::Repaint() {
    Invalidate();
    if (Running()) Scene::RedrawInterface();
}

void Graphic::RepaintAndLayOut() {
    Repaint();
    if (HasHost()) LayOut();
}

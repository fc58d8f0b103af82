#include "ui/VisibleCanvas.h"

#include "engine/ui/Canvas.h"
#include "ui/screens/ContainerController.h"

namespace {

Ref<Canvas> Visible() {
    std::vector<Canvas*> shown = Canvas::Shown();
    std::erase_if(shown, [](const Canvas* canvas) { return canvas->Host().Tag == "Guide"; });
    return shown.empty() ? nullptr : shown.back();
}

// The parent of pop-ups: the content of a screen stack, to slide away with it, or else the canvas itself.
Ref<Rect> PopUpParent() {
    const Ref<Canvas> canvas = Visible();
    if (!canvas) return nullptr;
    const auto screens = canvas->Get<ContainerController>();
    return screens ? screens->Content : canvas->Get<Rect>();
}

}

void VisibleCanvas::Add(Ref<Rect> rect) {
    if (const Ref<Rect> place = PopUpParent()) rect->Host().SetParent(place->Host(), Keep::Local);
}

void VisibleCanvas::AddOverlay(Ref<Rect> rect) {
    if (const Ref<Canvas> canvas = Visible()) rect->Host().SetParent(canvas->Host(), Keep::Local);
}

vec2 VisibleCanvas::Size() {
    const Ref<Canvas> canvas = Visible();
    if (!canvas) return vec2(0);
    const Ref<Rect> rect = canvas->Get<Rect>();
    return {rect->Width(), rect->Height()};
}

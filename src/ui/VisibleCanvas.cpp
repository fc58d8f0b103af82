#include "ui/VisibleCanvas.h"

#include "engine/ui/Canvas.h"
#include "ui/screens/ContainerController.h"

namespace {

// What lies over the screens of a canvas slides away with them.
Ref<Rect> Place() {
    std::vector<Canvas*> shown = Canvas::Shown();
    std::erase_if(shown, [](const Canvas* canvas) { return canvas->Host().Tag == "Guide"; });
    if (shown.empty()) return nullptr;
    const auto screens = shown.back()->Get<ContainerController>();
    return screens ? screens->Content : shown.back()->Get<Rect>();
}

}

void VisibleCanvas::Add(Ref<Rect> rect) {
    if (const Ref<Rect> place = Place()) rect->Host().SetParent(place->Host(), Keep::Local);
}

vec2 VisibleCanvas::Size() {
    const Ref<Rect> place = Place();
    const Ref<Canvas> canvas = place ? place->Above<Canvas>() : nullptr;
    if (!canvas) return vec2(0);
    const Ref<Rect> rect = canvas->Get<Rect>();
    return {rect->Width(), rect->Height()};
}

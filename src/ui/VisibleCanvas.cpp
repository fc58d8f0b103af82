#include "ui/VisibleCanvas.h"

#include "engine/ui/Canvas.h"

namespace {

Ref<Rect> Place() {
    if (VisibleCanvas::Content)
        if (const Ref<Rect> content = VisibleCanvas::Content()) return content;
    const std::vector<Canvas*> shown = Canvas::Shown();
    return shown.empty() ? nullptr : shown.back()->Get<Rect>();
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

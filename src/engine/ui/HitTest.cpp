#include "engine/ui/HitTest.h"

#include <algorithm>

#include "engine/base/Areas.h"
#include "engine/device/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Mask.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Selectable.h"
#include "engine/ui/Text.h"

namespace {

template <class... Kinds>
bool IsOneOf(const Component& component) {
    return (dynamic_cast<const Kinds*>(&component) || ...);
}

bool Covers(Rect& rect, vec2 pixel) {
    return rect.ScreenBox().Contains(pixel) &&
           (rect.Host().Rotation() == quat(1, 0, 0, 0) || rect.Box().Contains(rect.ToUnits(pixel)));
}

// An object catches touches if it has an image, icon or text with Touch set, or if it is a control without any of
// these.
bool Catches(const Object& object) {
    bool catches = false, hasFace = false, isControl = false;
    for (const Component* component : object.Components()) {
        if (!component->Running()) continue;
        if (IsOneOf<Image, RawImage, Icon, Text>(*component)) {
            hasFace = true;
            catches |= static_cast<const Graphic*>(component)->Touch;
        }
        isControl |= IsOneOf<Selectable, ScrollView>(*component);
    }
    return catches || (isControl && !hasFace);
}

bool Catches(Rect& rect, vec2 pixel) {
    const auto hits = [&](const Component* component) { return !component->Running() || component->Hits(pixel); };
    return Covers(rect, pixel) && std::ranges::all_of(rect.Host().Components(), hits) && Catches(rect.Host());
}

bool IsOff(Rect& rect) {
    const Canvas* const canvas = rect.FindCompanions().Canvas;
    return !rect.Host().ActiveInScene() || (canvas && !canvas->Enabled);
}

bool Clips(Rect& rect) {
    const Mask* const mask = rect.FindCompanions().Mask;
    return mask && mask->Clip;
}

Object* Find(Rect& rect, vec2 pixel, const Object* without) {
    if (IsOff(rect) || &rect.Host() == without || (Clips(rect) && !rect.ScreenBox().Contains(pixel))) return nullptr;
    const std::vector<Object*>& children = rect.Host().ChildObjects();
    for (auto child = children.rbegin(); child != children.rend(); ++child)
        if (Rect* below = Rect::Of(**child))
            if (Object* found = Find(*below, pixel, without)) return found;
    return Catches(rect, pixel) ? &rect.Host() : nullptr;
}

void Collect(Rect& rect, Area part, std::vector<Area>& boxes) {
    if (IsOff(rect)) return;
    const Area box = Common(rect.ScreenBox(), part);
    if (!IsEmpty(box) && Catches(rect.Host())) boxes.push_back(box);
    for (const Object* child : rect.Host().ChildObjects())
        if (Rect* below = Rect::Of(*child)) Collect(*below, Clips(rect) ? box : part, boxes);
}

}

std::vector<Area> BoxesCovering(const Object& object, const Area& part) {
    std::vector<Area> boxes;
    const Object* top = &object;
    for (const Object* above = top->ParentObject(); above && Rect::Of(*above); above = above->ParentObject()) {
        const std::vector<Object*>& children = above->ChildObjects();
        for (auto child = std::ranges::find(children, top) + 1; child != children.end(); ++child)
            if (Rect* rect = Rect::Of(**child)) Collect(*rect, part, boxes);
        top = above;
    }
    const std::vector<Canvas*> canvases = Canvas::Shown();
    const auto own = std::ranges::find(canvases, top, [](const Canvas* canvas) { return &canvas->Host(); });
    for (auto canvas = own; canvas != canvases.end(); ++canvas)
        if (canvas != own) Collect(*Rect::Of((*canvas)->Host()), part, boxes);
    return boxes;
}

Ref<Object> HitTest(vec2 pixel, const Object* without) {
    if (!Area{vec2(0), vec2(Screen::Size())}.Contains(pixel)) return nullptr;  // outside the window
    const std::vector<Canvas*> canvases = Canvas::Shown();
    for (auto canvas = canvases.rbegin(); canvas != canvases.rend(); ++canvas)
        if (Object* found = Find(*Rect::Of((*canvas)->Host()), pixel, without)) return found;
    return nullptr;
}

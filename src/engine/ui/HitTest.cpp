#include "engine/ui/HitTest.h"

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

bool IsInside(Rect& rect, vec2 pixel) {
    return rect.ScreenBox().Contains(pixel) &&
           (rect.Host().Turn() == quat(1, 0, 0, 0) || rect.Box().Contains(rect.ToUnits(pixel)));
}

// What is seen on an object catches touches; a control whose face is hidden does it by itself.
bool Catches(Rect& rect, vec2 pixel) {
    if (!IsInside(rect, pixel)) return false;
    bool catches = false, hasFace = false, isControl = false;
    for (const Component* component : rect.Host().Components()) {
        if (!component->Running()) continue;
        if (!component->Hits(pixel)) return false;
        if (IsOneOf<Image, RawImage, Icon, Text>(*component)) {
            hasFace = true;
            catches |= static_cast<const Graphic*>(component)->Touch;
        }
        isControl |= IsOneOf<Selectable, ScrollView>(*component);
    }
    return catches || (isControl && !hasFace);
}

Object* Find(Rect& rect, vec2 pixel) {
    const Canvas* const canvas = rect.With().Canvas;
    if (canvas && !canvas->Enabled) return nullptr;
    const Mask* const mask = rect.With().Mask;
    if (mask && mask->Clip && !rect.ScreenBox().Contains(pixel)) return nullptr;
    const std::vector<Object*>& children = rect.Host().ChildObjects();
    for (auto child = children.rbegin(); child != children.rend(); ++child)
        if (Rect* below = Rect::Of(**child); below && (*child)->ActiveInScene())
            if (Object* found = Find(*below, pixel)) return found;
    return Catches(rect, pixel) ? &rect.Host() : nullptr;
}

}

Ref<Object> HitTest(vec2 pixel) {
    const std::vector<Canvas*> canvases = Canvas::Shown();
    for (auto canvas = canvases.rbegin(); canvas != canvases.rend(); ++canvas)
        if (Object* found = Find(*Rect::Of((*canvas)->Host()), pixel)) return found;
    return nullptr;
}

#include "engine/ui/Rect.h"

#include "engine/device/Screen.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Layout.h"

REGISTER_COMPONENT(Rect)

namespace {

// Incremented by every change that can move or resize a rect. Invalidates all cached lengths and positions.
unsigned g_state = 1;
// True while a layout sets the properties of a rect. Such assignments must not invalidate the layout again.
bool g_byLayout = false;

}

bool FromText<Sides>::Read(std::string_view text, Sides& sides, const Object* object) {
    if (vec2 two; FromText<vec2>::Read(text, two, object)) {
        sides = {two.x, two.y, two.x, two.y};
        return true;
    }
    vec4 four;
    if (!FromText<vec4>::Read(text, four, object)) return false;
    sides = {four.x, four.y, four.z, four.w};
    return true;
}

bool FromText<Anchor>::Read(std::string_view text, Anchor& anchor, const Object* object) {
    if (vec4 shares; text.find(' ') != text.npos && FromText<vec4>::Read(text, shares, object)) {
        anchor = {{shares.x, shares.y}, {shares.z, shares.w}, {}};
        return true;
    }
    const bool fills = text.starts_with("fill");
    if (fills) text.remove_prefix(text.starts_with("fill-") ? 5 : 4);
    vec2 side(0.5f);
    bool good = true;
    SplitText(text, '-', [&](std::string_view word) {
        if (word == "left" || word == "right")
            side.x = word == "left" ? 0 : 1;
        else if (word == "bottom" || word == "top")
            side.y = word == "bottom" ? 0 : 1;
        else
            good = good && word == "center";
    });
    // "fill-top" is a strip along the upper side: it fills the width and keeps its height.
    const bool acrossStays = fills && side.x != 0.5f, upStays = fills && side.y != 0.5f;
    anchor.Min = vec2(fills && !acrossStays ? 0 : side.x, fills && !upStays ? 0 : side.y);
    anchor.Max = vec2(fills && !acrossStays ? 1 : side.x, fills && !upStays ? 1 : side.y);
    anchor.Pivot = side;
    return good;
}

void Rect::Describe(Kind& kind) {
    kind.Property("anchor", &Rect::WriteAnchor);
    kind.Property("at", &Rect::WriteAt);
    kind.Property("size", &Rect::WriteSize);
    kind.Property("pivot", &Rect::WritePivot);
    kind.Property("margin", &Rect::WriteMargin);
    kind.Property("turn", &Rect::WriteTurn);
    kind.Property("scale", &Rect::WriteScale);
}

// --- Attributes of templates

void Rect::SetAnchor(const Anchor& anchor) {
    AnchorMin = anchor.Min;
    AnchorMax = anchor.Max;
    if (anchor.Pivot) Pivot = *anchor.Pivot;
}

void Rect::WriteAnchor(Anchor anchor) {
    SetAnchor(anchor);
    ApplyWritten();
}
void Rect::WriteAt(vec2 at) {
    m_written.At = at;
    ApplyWritten();
}
void Rect::WriteSize(vec2 size) {
    m_written.Size = size;
    ApplyWritten();
}
void Rect::WritePivot(vec2 pivot) {
    m_written.Pivot = pivot;
    ApplyWritten();
}
void Rect::WriteMargin(Sides margin) {
    m_written.Margin = margin;
    ApplyWritten();
}

void Rect::ApplyWritten() {
    if (m_written.Pivot) Pivot = *m_written.Pivot;
    vec2 at = m_written.At.value_or(vec2(0)), size = m_written.Size.value_or(vec2(0));
    if (const auto& margin = m_written.Margin) {
        const vec2 low(margin->Left, margin->Bottom), high(margin->Right, margin->Top);
        for (int axis = 0; axis < 2; ++axis)
            if ((*AnchorMin)[axis] != (*AnchorMax)[axis]) {
                size[axis] = -low[axis] - high[axis];
                at[axis] = glm::mix(low[axis], -high[axis], (*Pivot)[axis]);
            }
    }
    At = at;
    Size = size;
}

void Rect::WriteTurn(float degrees) { Host().SetLocalAngles({0, 0, degrees}); }
void Rect::WriteScale(vec2 scale) { Host().SetLocalScale({scale, 1}); }

// --- Changes

void Rect::Changed() {
    if (g_byLayout) return;
    ++g_state;
    if (Host().ActiveInScene()) Scene::RedrawInterface();
    ExpectLayout();
    m_preferredIsOld = {true, true};
    // Invalidates the layouts of the ancestors, whose preferred sizes may depend on this rect. Stops where this has
    // been done already.
    for (Rect* rect = this; Layout* layout = rect->PlacedBy();) {
        rect = rect->Parent();
        if (layout->Invalidate() && rect->m_preferredIsOld[0] && rect->m_preferredIsOld[1]) break;
        rect->m_preferredIsOld = {true, true};
    }
}

void Rect::SizeChanged() {
    for (int axis = 0; axis < 2; ++axis)
        if (!g_byLayout && (*Size)[axis] != m_lastSize[axis]) m_ownSize[axis] = (*Size)[axis];
    m_lastSize = Size;
    Changed();
}

void Rect::Moved() {
    if (g_byLayout) return;
    ++g_state;
    Host().PlaceChanged();
}

void Rect::ParentChanged() {
    if (const auto* canvas = FindCompanions().Canvas) canvas->ApplyScale();
    Changed();
}

void Rect::ChildrenChanged() {
    if (Layout* layout = FindCompanions().Layout) layout->Invalidate();
    Changed();
}

void Rect::ComponentsChanged() {
    m_companionsAreOld = true;
    if (Layout* layout = FindCompanions().Layout) layout->Invalidate();
    Changed();
}

void Rect::ExpectLayout() {
    m_awaitsLayout = true;
    for (Rect* above = Parent(); above && !above->m_awaitsLayout; above = above->Parent()) above->m_awaitsLayout = true;
}

// --- Sizes

Rect* Rect::Parent() const {
    const Object* const parent = Host().ParentObject();
    return parent ? Of(*parent) : nullptr;
}

const Rect::Companions& Rect::FindCompanions() {
    if (m_companionsAreOld) {
        m_companionsAreOld = false;
        m_companions = {};
        for (Component* component : Host().Components()) {
            if (component->KindOfThis().Overrides(Callback::RectChange)) m_companions.HandlesRectChange = true;
            // Includes a disabled canvas: rects below it still get their sizes from the window.
            if (auto* part = dynamic_cast<RectPart*>(component); part && (part->Enabled || dynamic_cast<Canvas*>(part)))
                part->Join(m_companions);
        }
    }
    return m_companions;
}

Layout* Rect::PlacedBy() {
    Rect* const parent = Parent();
    Layout* const layout = parent ? parent->FindCompanions().Layout : nullptr;
    return layout && layout->Places(*this) ? layout : nullptr;
}

bool Rect::Fits(int axis) { return FindCompanions().Fitter && FindCompanions().Fitter->Fits(axis); }

float Rect::Length(int axis) {
    if (m_length[axis].State == g_state) return m_length[axis].Value;
    Rect* const parent = Parent();
    float length;
    if (!parent && FindCompanions().Canvas) {
        length = float(Screen::Size()[axis]) / FindCompanions().Canvas->Scale;
    } else {
        const float span = ((*AnchorMax)[axis] - (*AnchorMin)[axis]) * (parent ? parent->Length(axis) : 0);
        if (Layout* layout = PlacedBy()) {
            layout->Arrange(axis);
            length = (*Size)[axis];
        } else if (Fits(axis)) {
            length = Content(axis);
            vec2 size = Size;
            size[axis] = length - span;
            g_byLayout = true;
            Size = size;
            g_byLayout = false;
        } else {
            length = (*Size)[axis] + span;
        }
    }
    m_length[axis] = {g_state, length};
    return length;
}

float Rect::Preferred(int axis) {
    const float width = axis == 1 ? Width() : 0;
    if (!m_preferredIsOld[axis] && (axis == 0 || m_preferredForWidth == width)) return m_preferred[axis];
    const float preferred =
        !Fits(axis) && m_ownSize[axis] > 0 && !(FindCompanions().Element && FindCompanions().Element->Sets(axis))
            ? m_ownSize[axis]
            : Content(axis);
    m_preferredIsOld[axis] = false;
    if (axis == 1) m_preferredForWidth = width;
    return m_preferred[axis] = preferred;
}

float Rect::Content(int axis) {
    const Companions& with = FindCompanions();
    float length = Fits(axis) ? (*with.Fitter->Least)[axis] : 0;
    if (with.Element && with.Element->Sets(axis)) return std::max(length, with.Element->Prefer->Along(axis));
    if (with.Layout) length = std::max(length, with.Layout->PreferredLength(axis));
    for (Graphic* graphic : with.Graphics) length = std::max(length, graphic->PreferredLength(axis));
    return length;
}

void Rect::SetByLayout(int axis, float fromTopLeft, float length) {
    vec2 low = AnchorMin, high = AnchorMax, at = At, size = Size;
    low[axis] = high[axis] = float(axis);
    const float pivot = (*Pivot)[axis];
    at[axis] = axis == 0 ? fromTopLeft + pivot * length : -fromTopLeft - (1 - pivot) * length;
    size[axis] = length;
    if (low == AnchorMin && high == AnchorMax && at == At && size == Size) return;
    g_byLayout = true;
    AnchorMin = low;
    AnchorMax = high;
    At = at;
    Size = size;
    g_byLayout = false;
    m_awaitsLayout = true;
}

void Rect::LayOut(std::vector<Ref<Rect>>& resized, bool outerResized) {
    if (!m_awaitsLayout && !outerResized) return;
    m_awaitsLayout = false;
    Settle();
    const vec2 size(Width(), Height());
    const bool isResized = size != m_toldSize;
    m_toldSize = size;
    if (isResized && FindCompanions().HandlesRectChange) resized.push_back(this);
    if (Layout* layout = FindCompanions().Layout)
        for (int axis = 0; axis < 2; ++axis) layout->Arrange(axis);
    for (Object* child : Host().ChildObjects())
        if (Rect* rect = Of(*child); rect && child->Active) rect->LayOut(resized, isResized);
}

// --- Place

void Rect::Settle() {
    if (m_placeState == g_state) return;
    Rect* const parent = Parent();
    const vec2 size(Width(), Height());
    vec2 place = At;
    if (parent) {
        parent->Settle();
        const vec2 anchor = glm::mix(*AnchorMin, *AnchorMax, *Pivot) - *parent->Pivot;
        place += anchor * vec2(parent->Width(), parent->Height());
    } else if (FindCompanions().Canvas) {
        place = size * *Pivot * *FindCompanions().Canvas->Scale;
    }
    m_placeState = g_state;
    if (place == m_place) return;
    m_place = place;
    Host().PlaceChanged();
}

vec3 Rect::LocalPosition() {
    Settle();
    return {m_place, 0};
}

void Rect::SetLocalPosition(vec3 position) {
    Settle();
    At += vec2(position) - m_place;
}

Area Rect::ScreenBox() {
    const mat4& place = Host().ToWorld();
    const Area box = Box();
    const vec2 centre = place * vec4(box.Centre(), 0, 1);
    const vec2 half = (glm::abs(vec2(place[0])) * box.Size.x + glm::abs(vec2(place[1])) * box.Size.y) * 0.5f;
    return {centre - half, half * 2.0f};
}

vec2 Rect::ToUnits(vec2 pixel) { return Host().ToLocal({pixel, 0}); }

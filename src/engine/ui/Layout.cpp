#include "engine/ui/Layout.h"

#include "engine/ui/Canvas.h"

REGISTER_COMPONENT(HorizontalLayout)
REGISTER_COMPONENT(VerticalLayout)
REGISTER_COMPONENT(GridLayout)

void Layout::Describe(Kind& kind) {
    RectPart::Describe(kind);
    kind.Property("padding", &Layout::Padding);
}

void Layout::Changed() {
    Invalidate();
    LayOut();
}

bool Layout::Invalidate() {
    const bool before = m_isOld[0] && m_isOld[1];
    m_isOld = {true, true};
    return before;
}

bool Layout::Places(Rect& child) const {
    const LayoutElement* element = child.FindCompanions().Element;
    return child.Host().Active && !(element && !element->InLayout);
}

std::vector<Rect*> Layout::Children() const {
    std::vector<Rect*> children;
    for (Object* object : Host().ChildObjects())
        if (Rect* child = Rect::Of(*object); child && Places(*child)) children.push_back(child);
    return children;
}

// A spacing of 1 is a thin line between cells. It is at least a pixel wide, however small the canvas is scaled.
float Layout::Gap(float spacing) const {
    constexpr float SEAM = 1;
    const Ref<Canvas> canvas = spacing == SEAM ? Above<Canvas>() : nullptr;
    return canvas ? std::max(SEAM, 1 / *canvas->Scale) : spacing;
}

void Layout::Arrange(int axis) {
    const vec2 room(HostRect().Width(), axis == 0 ? 0 : HostRect().Height());
    if (!m_isOld[axis] && m_arrangedFor[axis] == room) return;
    m_isOld[axis] = false;
    m_arrangedFor[axis] = room;
    Place(axis, room[axis]);
}

// --- Rows and columns

namespace {

float Before(const Sides& padding, int axis) { return axis == 0 ? padding.Left : padding.Top; }

}

void LinearLayout::Describe(Kind& kind) {
    Layout::Describe(kind);
    kind.Property("spacing", &LinearLayout::Spacing);
    kind.Property("align", &LinearLayout::Align);
    kind.Property("expand", &LinearLayout::Expand);
    kind.Property("stretch", &LinearLayout::Stretch);
}

float LinearLayout::PreferredLength(int axis) {
    const auto children = Children();
    float length = 0;
    for (Rect* child : children)
        length = axis == Axis() ? length + child->Preferred(axis) : std::max(length, child->Preferred(axis));
    if (axis == Axis() && children.size() > 1) length += Gap(Spacing) * float(children.size() - 1);
    return length + Padding->Sum()[axis];
}

void LinearLayout::Place(int axis, float room) {
    const auto children = Children();
    const float inner = std::max(0.0f, room - Padding->Sum()[axis]), align = SharesOf(Align)[axis];
    if (axis != Axis()) {
        for (Rect* child : children) {
            const float length = Stretch ? inner : child->Preferred(axis);
            child->SetByLayout(axis, Before(Padding, axis) + (inner - length) * align, length);
        }
        return;
    }
    std::vector<float> shares;
    const float gap = Gap(Spacing);
    float free = inner + gap, allShares = 0;
    for (Rect* child : children) {
        free -= child->Preferred(axis) + gap;
        const LayoutElement* element = child->FindCompanions().Element;
        shares.push_back(element ? std::max(0.0f, *element->Flex) : 0);
        allShares += shares.back();
    }
    if (allShares == 0 && Expand) {
        std::ranges::fill(shares, 1.0f);
        allShares = float(children.size());
    }
    float at = Before(Padding, axis);
    if (allShares == 0) at += free * align;
    free = std::max(0.0f, free);
    for (std::size_t i = 0; i < children.size(); ++i) {
        const float length = children[i]->Preferred(axis) + (allShares > 0 ? free * shares[i] / allShares : 0);
        children[i]->SetByLayout(axis, at, length);
        at += length + gap;
    }
}

// --- Grid

void GridLayout::Describe(Kind& kind) {
    Layout::Describe(kind);
    kind.Property("cell", &GridLayout::Cell);
    kind.Property("spacing", &GridLayout::Spacing);
    kind.Property("columns", &GridLayout::Columns);
    kind.Property("rows", &GridLayout::Rows);
}

int GridLayout::ColumnsFor(int count, float width) const {
    if (*Columns > 0) return Columns;
    if (*Rows > 0) return std::max(1, (count + *Rows - 1) / *Rows);
    const float gap = Gap(Spacing->x), step = Cell->x + gap;
    return step > 0 ? std::max(1, int((width - Padding->Sum().x + gap) / step + 0.001f)) : 1;
}

float GridLayout::PreferredLength(int axis) {
    const int count = int(Children().size());
    int cells = count;
    if (axis == 1)
        cells = count ? (count - 1) / ColumnsFor(count, HostRect().Width()) + 1 : 0;
    else if (*Columns > 0 || *Rows > 0)
        cells = std::min(count, ColumnsFor(count, 0));
    const float gap = Gap((*Spacing)[axis]), length = cells ? float(cells) * ((*Cell)[axis] + gap) - gap : 0;
    return length + Padding->Sum()[axis];
}

void GridLayout::Place(int axis, float room) {
    const auto children = Children();
    const int columns = ColumnsFor(int(children.size()), HostRect().Width());
    const float gap = Gap((*Spacing)[axis]);
    const bool shares = axis == 0 && Cell->x == 0;
    const float size = shares ? (room - Padding->Sum().x + gap) / float(columns) - gap : (*Cell)[axis];
    for (int i = 0; i < int(children.size()); ++i) {
        const int cell = axis == 0 ? i % columns : i / columns;
        children[i]->SetByLayout(axis, Before(Padding, axis) + float(cell) * (size + gap), size);
    }
}

#include "engine/ui/LayoutElement.h"

REGISTER_COMPONENT(LayoutElement)
REGISTER_COMPONENT(ContentFitter)

bool FromText<PreferredSize>::Read(std::string_view text, PreferredSize& preferred, const Object*) {
    int count = 0;
    bool good = true;
    SplitText(text, ' ', [&](std::string_view part) {
        float& length = count == 0 ? preferred.Width : preferred.Height;
        length = -1;
        good = good && (part == "-" || FromText<float>::Read(part, length));
        ++count;
    });
    if (count == 1) preferred.Height = preferred.Width;
    return good && (count == 1 || count == 2);
}

void LayoutElement::Describe(Kind& kind) {
    RectPart::Describe(kind);
    kind.Property("prefer", &LayoutElement::Prefer);
    kind.Property("flex", &LayoutElement::Flex);
    kind.Property("in-layout", &LayoutElement::InLayout);
}

// Places the siblings again, too, as they close the gap or make room.
void LayoutElement::InLayoutChanged() {
    LayOut();
    if (const Ref<Object> parent = Host().Parent())
        if (Rect* rect = Rect::Of(*parent)) rect->ChildrenChanged();
}

void ContentFitter::Describe(Kind& kind) {
    RectPart::Describe(kind);
    kind.Property("fit", &ContentFitter::Fit);
    kind.Property("least", &ContentFitter::Least);
}

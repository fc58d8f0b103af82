#include "ui/panels/InputAutoSize.h"

#include <algorithm>

#include "engine/ui/InputMarks.h"
#include "engine/ui/Text.h"

REGISTER_COMPONENT(InputAutoSize)

namespace {

constexpr float MARGINS = 40;

}

void InputAutoSize::Describe(Kind& kind) {
    kind.Brings<InputField>();
    kind.Property("min-height", &InputAutoSize::MinHeight);
}

void InputAutoSize::OnStart() {
    const Ref<Rect> rect = Get<Rect>();
    rect->Size = {rect->Size->x, Wanted()};
    Get<InputField>()->OnText.Add(this, &InputAutoSize::Fit);
}

void InputAutoSize::OnRectChange() { Fit(); }

float InputAutoSize::Wanted() const { return std::max(MinHeight, Get<Text>()->PreferredHeight() + MARGINS); }

void InputAutoSize::Fit() {
    const Ref<Rect> rect = Get<Rect>();
    const float change = Wanted() - rect->Size->y;
    if (change == 0) return;
    rect->Size = {rect->Size->x, rect->Size->y + change};
    OnHeightChanged.Raise(change);
}

#include "ui/panels/ScrollPanel.h"

REGISTER_COMPONENT(ScrollPanel)

void ScrollPanel::Describe(Kind& kind) {
    kind.Requires<Rect>();
    kind.Property("content", &ScrollPanel::Content);
}

void ScrollPanel::OnStart() {
    if (!Content) return;
    Content->AnchorMin = vec2(0, 1);
    Content->AnchorMax = vec2(1, 1);
    Content->Pivot = vec2(0, 1);
    Content->At = vec2(0);
}

void ScrollPanel::SetContentPanel(const Ref<Rect>& innerPanel) {
    if (!Content) return;
    Content->Size = {Content->Size->x, innerPanel->Height()};
    OnStart();
}

bool ScrollPanel::Draggable() const { return Content && Content->Height() > Get<Rect>()->Height(); }

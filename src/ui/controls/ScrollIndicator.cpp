#include "ui/controls/ScrollIndicator.h"

REGISTER_COMPONENT(ScrollIndicator)

namespace {

constexpr float LITTLE = 10;  // units of hidden content that nobody would scroll for
constexpr float AT_END = 5;   // units from the end that count as there

}

void ScrollIndicator::Describe(Kind& kind) {
    kind.Brings<Rect>();
    kind.Property("view", &ScrollIndicator::View);
    kind.Property("direction", &ScrollIndicator::Direction);
    kind.Property("arrow", &ScrollIndicator::Arrow);
}

void ScrollIndicator::OnCreate() {
    if (!Arrow && Object()->ChildCount() > 0) Arrow = Object()->Child(0);
    Reset(View);
}

void ScrollIndicator::Reset(Ref<ScrollView> view) {
    if (View) View->OnScroll.Remove(this);
    View = view;
    if (View) View->OnScroll.Add(this, &ScrollIndicator::Update);
    Update();
}

void ScrollIndicator::Update() {
    if (!Arrow) return;
    bool more = false;
    if (View && View->Content) {
        const float hidden = View->Content->Height() - View->Get<Rect>()->Height();
        const float above = hidden * (1 - View->Position().y);
        more = hidden > LITTLE && (Direction == ScrollDirection::Up ? above : hidden - above) > AT_END;
    }
    Arrow->Active = more;
}

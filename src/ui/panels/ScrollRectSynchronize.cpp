#include "ui/panels/ScrollRectSynchronize.h"

#include "engine/input/Input.h"
#include "engine/ui/Ui.h"

REGISTER_COMPONENT(ScrollRectSynchronize)

void ScrollRectSynchronize::Describe(Kind& kind) {
    kind.Requires<ScrollView>();
    kind.Property("other", &ScrollRectSynchronize::ScrollToSynchronize);
}

void ScrollRectSynchronize::ResetToOtherScroll() {
    if (ScrollToSynchronize) Get<ScrollView>()->SetScrollOffset(1, ScrollToSynchronize->ScrollOffset(1));
}

void ScrollRectSynchronize::OnDragBegin(const Pointer&) {
    m_dragged = true;
    Lead();
}

void ScrollRectSynchronize::OnFrame() {
    if (Input::Mouse().Wheel == 0) return;
    const Ref<Object> under = Ui::ObjectUnder(-1);
    if (under && under->IsBelow(Host())) Lead();
}

// Makes this view the leader. The other view follows even beyond its ends, so it must not spring back by itself.
void ScrollRectSynchronize::Lead() {
    if (!ScrollToSynchronize) return;
    if (const auto other = ScrollToSynchronize->Get<ScrollRectSynchronize>()) other->StopLeading();
    ScrollToSynchronize->Movement = EdgeMovement::Free;
    ScrollToSynchronize->MovedBy = Get<ScrollView>();
    Get<ScrollView>()->MovedBy = nullptr;
    m_leads = true;
}

void ScrollRectSynchronize::StopLeading() {
    if (std::exchange(m_leads, false) && ScrollToSynchronize) ScrollToSynchronize->Movement = EdgeMovement::Elastic;
}

void ScrollRectSynchronize::OnLateFrame() {
    const bool rests = !m_dragged && Get<ScrollView>()->Velocity == vec2(0) && !HasMoved();
    const Ref<ScrollRectSynchronize> other =
        ScrollToSynchronize ? ScrollToSynchronize->Get<ScrollRectSynchronize>() : nullptr;
    // Keys and buttons scroll without a pointer event, even while the other view is gliding.
    if (m_leads && !m_dragged && other && other->HasMoved()) other->Lead();
    if (HasMoved() && !m_leads && !(other && other->m_leads)) Lead();
    m_scrolled = Get<ScrollView>()->ScrollOffset(1);
    if (!m_leads) return;
    ScrollToSynchronize->SetScrollOffset(1, m_scrolled);
    if (other) other->m_scrolled = ScrollToSynchronize->ScrollOffset(1);
    if (rests) StopLeading();
}

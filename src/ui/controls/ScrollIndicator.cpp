#include "ui/controls/ScrollIndicator.h"

REGISTER_COMPONENT(ScrollIndicator)

void ScrollIndicator::Describe(Kind& kind) {
    kind.Requires<Rect>();
    kind.Property("direction", &ScrollIndicator::m_direction);
    kind.Property("view", &ScrollIndicator::m_scrollView);
    kind.Property("arrow", &ScrollIndicator::m_arrow);
}

void ScrollIndicator::OnCreate() {
    if (m_arrow && m_direction == ScrollDirection::Up) m_arrow->SetLocalAngles({0, 0, 180});
}

void ScrollIndicator::Reset(Ref<ScrollView> scrollView, Ref<Object> arrow) {
    m_scrollView = scrollView;
    m_arrow = arrow;
    Refresh();
}

void ScrollIndicator::OnTap(const Pointer&) {
    if (m_scrollView) m_scrollView->Page(m_direction == ScrollDirection::Up ? -1 : 1);
}

void ScrollIndicator::Refresh() {
    if (!m_arrow) return;
    // Canvas units of content that must be out of view for an arrow: in total, and in the direction of the arrow.
    constexpr float WORTH_IT = 10, AT_THE_END = 5;
    float hidden = 0, above = 0;
    if (m_scrollView && m_scrollView->Content && m_scrollView->Running()) {
        hidden = m_scrollView->Content->Height() - m_scrollView->Get<Rect>()->Height();
        above = m_scrollView->ScrollOffset(1);
    }
    const float more = m_direction == ScrollDirection::Up ? above : hidden - above - Spare;
    m_arrow->Active = std::max(hidden, above) > WORTH_IT && more > AT_THE_END;
}

#include "ui/controls/ScrollList.h"

#include <cmath>

REGISTER_COMPONENT(ScrollList)

namespace {

constexpr float SLOW = 50;  // units a second: from here on the reel is drawn to the nearest entry
constexpr float STEP = 1;   // units a fixed step on the way there

}

void ScrollList::Describe(Kind& kind) { kind.Brings<ScrollView>(); }

void ScrollList::OnCreate() { m_view = Get<ScrollView>(); }

void ScrollList::Initialize(float itemHeight, int itemCount) {
    m_itemHeight = itemHeight;
    m_itemCount = itemCount;
    m_selectedIndex = -1;
}

void ScrollList::ShowIndex(int index) {
    if (index < 0 || index >= m_itemCount || !m_view->Content) return;
    m_view->Velocity = vec2(0);
    m_view->Content->At = {m_view->Content->At->x, PlaceOf(index)};
    m_selectedIndex = index;
}

void ScrollList::SelectIndex(int index) {
    const int before = m_selectedIndex;
    ShowIndex(index);
    if (m_selectedIndex != before) OnIndexChanged.Raise(m_selectedIndex);
}

void ScrollList::Settle() {
    if (m_itemCount > 0 && m_view->Content && !Rests()) SelectIndex(InMiddle());
}

int ScrollList::InMiddle() const {
    if (m_itemCount == 0 || !m_view->Content) return -1;
    return std::clamp(int(std::nearbyint(Scrolled() / m_itemHeight)), 0, m_itemCount - 1);
}

// A touch stops the reel.
void ScrollList::OnPress(const Pointer&) {
    m_held = true;
    m_view->Velocity = vec2(0);
}

void ScrollList::OnRelease(const Pointer&) { m_held = false; }

void ScrollList::OnFixedStep() {
    if (m_held || m_itemCount == 0 || !m_view->Content || Rests()) return;
    const float scrolled = Scrolled();
    const bool pastEdge = scrolled < 0 || scrolled > PlaceOf(m_itemCount - 1);  // the view springs back by itself
    if (pastEdge || std::abs(m_view->Velocity.y) >= SLOW) return;
    m_view->Velocity = vec2(0);
    const int nearest = InMiddle();
    const float way = PlaceOf(nearest) - scrolled;
    if (std::abs(way) <= STEP)
        SelectIndex(nearest);
    else
        m_view->Content->At = {m_view->Content->At->x, scrolled + std::copysign(STEP, way)};
}

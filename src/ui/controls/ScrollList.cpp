#include "ui/controls/ScrollList.h"

#include <cmath>

REGISTER_COMPONENT(ScrollList)

namespace {

constexpr float SLOW = 50;  // units a second: from here on the reel is drawn to the nearest entry
constexpr float STEP = 1;   // units a fixed step on the way there

}

void ScrollList::Describe(Kind& kind) { kind.Brings<ScrollView>(); }

void ScrollList::OnCreate() {
    m_view = Get<ScrollView>();
    m_view->OnScroll.Add(this, &ScrollList::MarkMiddle);
}

void ScrollList::Initialize(float itemHeight, std::vector<Ref<ScrollPickerButton>> items) {
    m_itemHeight = itemHeight;
    m_items = std::move(items);
    m_selectedIndex = m_marked = -1;
    MarkMiddle();
}

void ScrollList::MarkMiddle() {
    const int middle = InMiddle();
    if (middle == m_marked) return;
    if (m_marked >= 0) m_items[std::size_t(m_marked)]->SetChosen(false);
    if (middle >= 0) m_items[std::size_t(middle)]->SetChosen(true);
    m_marked = middle;
}

void ScrollList::ShowIndex(int index) {
    if (index < 0 || index >= Count() || !m_view->Content) return;
    m_view->Velocity = vec2(0);
    m_view->Content->At = {m_view->Content->At->x, PlaceOf(index)};
    m_selectedIndex = index;
    MarkMiddle();
}

void ScrollList::SelectIndex(int index) {
    const int before = m_selectedIndex;
    ShowIndex(index);
    if (m_selectedIndex != before) OnIndexChanged.Raise(m_selectedIndex);
}

void ScrollList::Settle() {
    if (!m_items.empty() && m_view->Content && !Rests()) SelectIndex(InMiddle());
}

int ScrollList::InMiddle() const {
    if (m_items.empty() || !m_view->Content) return -1;
    return std::clamp(int(std::nearbyint(Scrolled() / m_itemHeight)), 0, Count() - 1);
}

// A touch stops the reel.
void ScrollList::OnPress(const Pointer&) {
    m_held = true;
    m_view->Velocity = vec2(0);
}

void ScrollList::OnRelease(const Pointer&) { m_held = false; }

void ScrollList::OnFixedStep() {
    if (m_held || m_items.empty() || !m_view->Content || Rests()) return;
    const float scrolled = Scrolled();
    const bool pastEdge = scrolled < 0 || scrolled > PlaceOf(Count() - 1);  // the view springs back by itself
    if (pastEdge || std::abs(m_view->Velocity.y) >= SLOW) return;
    m_view->Velocity = vec2(0);
    const int nearest = InMiddle();
    const float way = PlaceOf(nearest) - scrolled;
    if (std::abs(way) <= STEP)
        SelectIndex(nearest);
    else
        m_view->Content->At = {m_view->Content->At->x, scrolled + std::copysign(STEP, way)};
}

#include "ui/controls/FotoScroller.h"

#include <cmath>

#include "ui/VisibleCanvas.h"

REGISTER_COMPONENT(FotoScroller)

void FotoScroller::Describe(Kind& kind) { kind.Brings<ScrollView>(); }

void FotoScroller::OnCreate() { m_scrollRect = Get<ScrollView>(); }

void FotoScroller::Initialize(int itemCount, float spaceBetweenItems) {
    m_width = VisibleCanvas::Size().x;
    m_itemCount = itemCount;
    m_space = spaceBetweenItems;
}

float FotoScroller::GetPositionOfIndex(int index) const {
    if (index < 1) return 0;
    if (index < m_itemCount - 1) return -(m_width + m_space) * float(index);
    return -(m_scrollRect->Content->Width() - m_width);
}

void FotoScroller::SelectIndex(int index) {
    if (m_itemCount == 0) return;
    m_selectedIndex = std::clamp(index, 0, m_itemCount - 1);
    m_newIndex = -1;
    m_scrollRect->Velocity = vec2(0);
    m_scrollRect->Content->At = {GetPositionOfIndex(m_selectedIndex), 0};
    SelectedIndexChanged.Raise(m_selectedIndex);
}

void FotoScroller::OnDragBegin(const Pointer&) {
    m_dragActive = true;
    m_newIndex = -1;
}

void FotoScroller::OnDragEnd(const Pointer&) { m_dragActive = false; }

// Half-way it goes on to the later page.
void FotoScroller::CorrectPosition() {
    const float x = m_scrollRect->Content->At->x, last = GetPositionOfIndex(m_itemCount - 1);
    const float page = m_width + m_space;
    const int nearest = -x > -last - page / 2 ? m_itemCount - 1 : int(std::floor(-x / page + 0.5f));
    m_newIndex = std::clamp(nearest, 0, m_itemCount - 1);
    m_stepSize = std::abs(x - GetPositionOfIndex(m_newIndex)) * 0.08f;
}

void FotoScroller::OnFixedStep() {
    if (m_dragActive || m_selectedIndex < 0) return;
    const float x = m_scrollRect->Content->At->x;
    if (m_newIndex < 0) {
        if (x == GetPositionOfIndex(m_selectedIndex)) return;
        CorrectPosition();
    }
    m_scrollRect->Velocity = vec2(0);
    const float way = GetPositionOfIndex(m_newIndex) - x;
    if (std::abs(way) > m_stepSize)
        m_scrollRect->Content->At = {x + std::copysign(m_stepSize, way), 0};
    else
        SelectIndex(m_newIndex);
}

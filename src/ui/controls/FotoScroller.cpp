#include "ui/controls/FotoScroller.h"

#include <cmath>

#include "engine/input/Input.h"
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

void FotoScroller::TurnTo(int index) {
    m_newIndex = std::clamp(index, 0, m_itemCount - 1);
    m_stepSize = std::abs(m_scrollRect->Content->At->x - GetPositionOfIndex(m_newIndex)) * 0.08f;
}

bool FotoScroller::OnStroke(const Stroke& stroke) {
    const int step = stroke.Is(Key::Right) ? 1 : stroke.Is(Key::Left) ? -1 : 0;
    if (step == 0 || m_selectedIndex < 0) return false;
    TurnTo((m_newIndex < 0 ? m_selectedIndex : m_newIndex) + step);
    return true;
}

void FotoScroller::OnDragBegin(const Pointer&) {
    m_dragActive = true;
    m_newIndex = -1;
}

void FotoScroller::OnDragEnd(const Pointer&) { m_dragActive = false; }

// Half-way it goes on to the later page, after a flick to the one where that leads.
int FotoScroller::WhereToRest() const {
    constexpr float FLICK = 150;  // units a second
    const float speed = m_scrollRect->Velocity.x, pages = -m_scrollRect->Content->At->x / (m_width + m_space);
    return int(speed < -FLICK ? std::ceil(pages) : speed > FLICK ? std::floor(pages) : std::floor(pages + 0.5f));
}

void FotoScroller::OnFixedStep() {
    if (m_dragActive || m_selectedIndex < 0) return;
    const float x = m_scrollRect->Content->At->x;
    if (m_newIndex < 0) {
        if (x == GetPositionOfIndex(m_selectedIndex)) return;
        TurnTo(WhereToRest());
    }
    m_scrollRect->Velocity = vec2(0);
    const float way = GetPositionOfIndex(m_newIndex) - x;
    if (std::abs(way) > m_stepSize)
        m_scrollRect->Content->At = {x + std::copysign(m_stepSize, way), 0};
    else
        SelectIndex(m_newIndex);
}

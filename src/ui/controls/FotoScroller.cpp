#include "ui/controls/FotoScroller.h"

#include <cmath>

#include "engine/input/Input.h"
#include "engine/ui/Ui.h"
#include "ui/VisibleCanvas.h"

REGISTER_COMPONENT(FotoScroller)

void FotoScroller::Describe(Kind& kind) { kind.Brings<ScrollView>(); }

void FotoScroller::OnCreate() {
    m_scrollRect = Get<ScrollView>();
    m_scrollRect->OnWheel.Add(this, [this](float notches) {  // one page after the other, however fast it turns
        if (m_selectedIndex >= 0 && m_newIndex < 0) TurnTo(m_selectedIndex + (notches < 0 ? 1 : -1));
    });
}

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
    m_draggedIndex = m_newIndex < 0 ? m_selectedIndex : m_newIndex;
    m_draggedFrom = m_scrollRect->Content->At->x;
    m_newIndex = -1;
}

// Two fingers mean the photo itself, which stays.
void FotoScroller::OnDrag(const Pointer&) {
    if (Ui::PressedOn(Host()).size() < 2) return;
    m_scrollRect->Enabled = false;  // ends the drag
    m_scrollRect->Enabled = true;
    m_dragActive = false;
    TurnTo(m_draggedIndex);
}

void FotoScroller::OnDragEnd(const Pointer&) { m_dragActive = false; }

// Half-way it goes on to the later page. A flick turns one page, also when the last one has not arrived yet, or none if
// it only takes back what the finger has dragged.
int FotoScroller::WhereToRest() const {
    constexpr float FLICK = 150;  // units a second
    const float speed = m_scrollRect->Velocity.x, x = m_scrollRect->Content->At->x;
    if (std::abs(speed) <= FLICK) return int(std::floor(-x / (m_width + m_space) + 0.5f));
    const bool goesBack = (x - m_draggedFrom) * speed < 0;
    return m_draggedIndex + (goesBack ? 0 : speed < 0 ? 1 : -1);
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

#include "ui/controls/FotoScroller.h"

#include <cmath>

#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Ui.h"
#include "ui/VisibleCanvas.h"
#include "ui/animation/Slide.h"

REGISTER_COMPONENT(FotoScroller)

void FotoScroller::Describe(Kind& kind) { kind.Requires<ScrollView>(); }

void FotoScroller::OnCreate() {
    m_scrollRect = Get<ScrollView>();
    m_scrollRect->OnWheel.Add(this, [this](float notches) { TurnBy(notches < 0 ? 1 : -1); });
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
    m_scrollRect->Velocity = vec2(0);
    m_scrollRect->Content->At = {GetPositionOfIndex(m_selectedIndex), 0};
    SelectedIndexChanged.Raise(m_selectedIndex);
}

void FotoScroller::TurnTo(int index) {
    const float from = m_scrollRect->Content->At->x;
    index = std::clamp(index, 0, std::max(0, m_itemCount - 1));
    m_scrollRect->Velocity = vec2(0);
    if (m_itemCount == 0 || from == GetPositionOfIndex(index)) return;
    const auto slide = m_scrollRect->Content->Add<Slide>();
    slide->OnFinished.Add(this, [this, index] { SelectIndex(index); });
    slide->AnimateWith(
        [this, from, index](float done) {
            m_scrollRect->Content->At = {glm::mix(from, GetPositionOfIndex(index), done), 0};
        },
        0.08f);
}

// Completes a running animation first, so that each of several keys in one frame turns a page.
void FotoScroller::TurnBy(int pages) {
    Destroy(m_scrollRect->Content->Get<Slide>());
    TurnTo(m_selectedIndex + pages);
}

bool FotoScroller::OnStroke(const Stroke& stroke) {
    const int step = stroke.Is(Key::Right) ? 1 : stroke.Is(Key::Left) ? -1 : 0;
    if (step != 0) TurnBy(step);
    return step != 0;
}

// A drag with two fingers, as if to zoom, turns no page.
void FotoScroller::OnDrag(const Pointer&) {
    if (Ui::PressedOn(Host()).size() < 2) return;
    m_scrollRect->Enabled = false;  // disabling the scroll view ends its drag
    m_scrollRect->Enabled = true;
    SelectIndex(m_selectedIndex);
}

void FotoScroller::OnDragEnd(const Pointer&) { TurnTo(WhereToRest()); }

// The page to snap to after a drag: the nearest or, after a flick, the next one. A flick that only reverses the drag
// returns to the current page.
int FotoScroller::WhereToRest() const {
    constexpr float FLICK = 150;  // canvas units per second; a flick is faster
    const float speed = m_scrollRect->Velocity.x, x = m_scrollRect->Content->At->x;
    if (std::abs(speed) <= FLICK) return int(std::floor(-x / (m_width + m_space) + 0.5f));
    const bool goesBack = (x - GetPositionOfIndex(m_selectedIndex)) * speed < 0;
    return m_selectedIndex + (goesBack ? 0 : speed < 0 ? 1 : -1);
}

#include "ui/controls/ScrollList.h"

#include <cmath>

#include "engine/input/Gesture.h"
#include "engine/ui/Ui.h"
#include "ui/popups/PopUp.h"

REGISTER_COMPONENT(ScrollList)

namespace {

constexpr float SLOW = 50;  // canvas units per second; a slower content is pulled to the nearest entry
constexpr float STEP = 1;   // canvas units per fixed step when pulled to the nearest entry
constexpr float TURN = 8;   // canvas units per fixed step at the end of a turn by key, tap or mouse wheel

}

void ScrollList::Describe(Kind& kind) { kind.Requires<ScrollView>(); }

void ScrollList::OnCreate() {
    m_view = Get<ScrollView>();
    m_view->OnScroll.Add(this, &ScrollList::MarkMiddle);
    m_view->OnWheel.Add(this, [this](float notches) {
        m_wheel -= notches;  // touchpads send fractions of a notch
        const int entries = int(std::nearbyint(m_wheel));
        m_wheel -= float(entries);
        if (entries != 0) TurnBy(entries);
    });
}

void ScrollList::Initialize(float itemHeight, std::vector<Ref<ScrollPickerButton>> items) {
    m_itemHeight = itemHeight;
    m_items = std::move(items);
    m_selectedIndex = m_marked = m_goal = -1;
    MarkMiddle();
}

void ScrollList::MarkMiddle() {
    const int middle = MiddleIndex();
    if (middle == m_marked) return;
    if (m_marked >= 0) m_items[std::size_t(m_marked)]->SetChosen(false);
    if (middle >= 0) m_items[std::size_t(middle)]->SetChosen(true);
    m_marked = middle;
}

void ScrollList::ShowIndex(int index) {
    if (index < 0 || index >= Count() || !m_view->Content) return;
    m_view->Velocity = vec2(0);
    m_view->Content->At = {m_view->Content->At->x, OffsetOf(index)};
    m_selectedIndex = index;
    m_goal = -1;
    MarkMiddle();
}

void ScrollList::SelectIndex(int index) {
    const int before = m_selectedIndex;
    ShowIndex(index);
    if (m_selectedIndex != before) OnIndexChanged.Raise(m_selectedIndex);
}

void ScrollList::TurnTo(int index) {
    if (!m_items.empty()) m_goal = std::clamp(index, 0, Count() - 1);
}

void ScrollList::TurnBy(int entries) { TurnTo((m_goal < 0 ? MiddleIndex() : m_goal) + entries); }

void ScrollList::Settle() {
    if (!m_items.empty() && m_view->Content && !Rests()) SelectIndex(m_goal < 0 ? MiddleIndex() : m_goal);
}

int ScrollList::MiddleIndex() const {
    if (m_items.empty() || !m_view->Content) return -1;
    return std::clamp(int(std::nearbyint(Scrolled() / m_itemHeight)), 0, Count() - 1);
}

void ScrollList::OnPress(const Pointer&) {
    Ui::Select(Host());  // directs the arrow keys to this wheel
    m_held = true;
    m_view->Velocity = vec2(0);
}

void ScrollList::OnRelease(const Pointer& pointer) {
    m_held = false;
    if (glm::distance(pointer.Position, pointer.PressedAt) >= Input::DragThreshold) m_goal = -1;
}

void ScrollList::OnTap(const Pointer& pointer) {
    Ui::Select(Host());  // directs the arrow keys to the wheel, not to the tapped entry
    for (int i = 0; i < Count(); ++i)
        if (m_items[std::size_t(i)]->Get<Rect>()->ScreenBox().Contains(pointer.Position)) TurnTo(i);
}

// Outside a pop-up a selection can have side effects, so the wheel takes keys only after a touch.
bool ScrollList::OnStroke(const Stroke& stroke) {
    if (Ui::Selected() != &Host() && !Above<PopUp>()) return false;
    constexpr std::pair<Key, int> STEPS[] = {{Key::Up, -1}, {Key::Down, 1}, {Key::PageUp, -3}, {Key::PageDown, 3}};
    const auto found =
        std::ranges::find_if(STEPS, [&](const std::pair<Key, int>& step) { return stroke.Is(step.first); });
    if (found == std::end(STEPS) || m_items.empty()) return false;
    TurnBy(found->second);
    return true;
}

// Whether the ScrollView moves the content: after a flick, or back from beyond its ends. In a low view the content can
// rest slightly beyond the last entry.
bool ScrollList::Glides() const {
    const float scrolled = Scrolled(), last = m_view->Content->Height() - Get<Rect>()->Height();
    constexpr float EXACT = 0.5f;
    return std::abs(m_view->Velocity.y) >= SLOW || scrolled < -EXACT ||
           scrolled > std::max(last, OffsetOf(Count() - 1)) + EXACT;
}

void ScrollList::OnFixedStep() {
    if (m_held || m_items.empty() || !m_view->Content || Rests() || (m_goal < 0 && Glides())) return;
    m_view->Velocity = vec2(0);
    const int index = m_goal < 0 ? MiddleIndex() : m_goal;
    const float scrolled = Scrolled(), distance = OffsetOf(index) - scrolled;
    const float step = m_goal < 0 ? STEP : std::max(TURN, std::abs(distance) / 2);
    if (std::abs(distance) <= step)
        SelectIndex(index);
    else
        m_view->Content->At = {m_view->Content->At->x, scrolled + std::copysign(step, distance)};
}

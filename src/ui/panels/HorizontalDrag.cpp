#include "ui/panels/HorizontalDrag.h"

#include <algorithm>

#include "engine/ui/Selectable.h"
#include "ui/animation/Slide.h"

REGISTER_COMPONENT(HorizontalDragMulti)
REGISTER_COMPONENT(HorizontalDrag)

namespace {

// Adds an invisible surface that catches touches, if the template has none.
void CatchTouches(Rect& panel) {
    if (!panel.Get<Selectable>()) panel.Add<Selectable>()->Press = PressLook::None();
}

float MovementOf(const Pointer& pointer, const Component& on) { return pointer.Movement.x / on.Host().Scale().x; }

}

// --- Between stops

void HorizontalDragMulti::Describe(Kind& kind) {
    kind.Requires<Rect>();
    kind.Property("panel", &HorizontalDragMulti::m_panel);
    kind.Property("stops", &HorizontalDragMulti::SetStops);
    kind.Property("min-percent", &HorizontalDragMulti::WritePercent);
}

void HorizontalDragMulti::OnCreate() {
    if (!m_panel) m_panel = Get<Rect>();
    CatchTouches(*m_panel);
}

void HorizontalDragMulti::SetStops(std::vector<float> stops) {
    m_rules.Stops = std::move(stops);
    m_rules.Current = std::clamp(m_rules.Current, 0, std::max(0, int(m_rules.Stops.size()) - 1));
    if (m_panel && !m_dragged && !BlockDrag && !m_rules.Stops.empty())
        m_panel->At = {m_rules.Stops[CurrentStop()], m_panel->At->y};
}

void HorizontalDragMulti::SlideToStop(float share) {
    if (m_rules.Stops.empty()) return;
    BlockDrag = true;
    const auto slide = m_panel->Add<Slide>();
    slide->OnFinished.Add(this, [this] {
        BlockDrag = false;
        OnArrived.Raise();
    });
    slide->AnimateWith(
        [this, from = m_panel->At->x](float done) {
            if (!m_rules.Stops.empty())
                m_panel->At = {glm::mix(from, m_rules.Stops[CurrentStop()], done), m_panel->At->y};
        },
        share);
}

bool HorizontalDragMulti::TakesDrag(const Pointer& pointer) const {
    return pointer.GoesSideways() && m_rules.Has(CurrentStop() + (pointer.Position.x < pointer.PressedAt.x ? -1 : 1));
}

// A drag begins with the first sideways movement that is not blocked, even late in the gesture.
void HorizontalDragMulti::OnDrag(const Pointer& pointer) {
    const float movement = MovementOf(pointer, *this);
    if (BlockDrag || m_rules.Stops.empty() || movement == 0) return;
    if (!std::exchange(m_dragged, true)) {
        const DragDirection direction = m_rules.Begin(movement);
        OnDragBegan.Raise(CurrentStop(), direction);
    }
    float x = m_panel->At->x;
    const auto reached = m_rules.Move(x, movement);
    m_panel->At = {x, m_panel->At->y};
    if (reached) OnStopReached.Raise(reached->Stop, reached->Direction);
}

// Raises OnDragFinished even if the panel was blocked meanwhile, because listeners of OnDragBegan may hold a lock until
// then.
void HorizontalDragMulti::OnDragEnd(const Pointer&) {
    if (!m_dragged) return;
    Finish(BlockDrag ? DragStops::Report{CurrentStop(), DragDirection::None} : m_rules.End(m_panel->At->x));
}

void HorizontalDragMulti::Switch(int step, bool asDrag) {
    const int stop = CurrentStop() + step;
    if (BlockDrag || !m_rules.Has(stop)) return;
    const DragDirection direction = step < 0 ? DragDirection::Left : DragDirection::Right;
    if (asDrag) OnDragBegan.Raise(CurrentStop(), direction);
    m_rules.Current = stop;
    Finish({stop, direction});
}

void HorizontalDragMulti::Finish(DragStops::Report report) {
    m_dragged = false;
    OnDragFinished.Raise(report.Stop, report.Direction, m_rules.Stops[report.Stop]);
}

// --- Between two ends

void HorizontalDrag::OnCreate() { CatchTouches(*Get<Rect>()); }

void HorizontalDrag::Describe(Kind& kind) {
    kind.Requires<Rect>();
    kind.Property("min-x", &HorizontalDrag::MinX);
    kind.Property("max-x", &HorizontalDrag::MaxX);
    kind.Property("min-delta", &HorizontalDrag::MinDeltaForTrigger);
}

void HorizontalDrag::OnDragBegin(const Pointer&) {
    m_rules.Begin(MinX, MaxX);
    m_startPosition = Get<Rect>()->At;
}

void HorizontalDrag::OnDrag(const Pointer& pointer) {
    if (BlockDrag) return;
    const Ref<Rect> rect = Get<Rect>();
    float x = rect->At->x;
    m_rules.Move(x, MovementOf(pointer, *this));
    rect->At = {x, rect->At->y};
}

void HorizontalDrag::OnDragEnd(const Pointer&) {
    if (BlockDrag) return;
    const DragDirection direction = m_rules.End(MinDeltaForTrigger);
    if (direction == DragDirection::None)
        Get<Rect>()->At = m_startPosition;
    else
        OnDragFinished.Raise(direction == DragDirection::Left ? DragResult::Min : DragResult::Max);
}

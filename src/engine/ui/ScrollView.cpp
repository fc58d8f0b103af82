#include "engine/ui/ScrollView.h"

#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "engine/ui/HitTest.h"
#include "engine/ui/Mask.h"

REGISTER_COMPONENT(ScrollView)

namespace {

// Rates in 1/s: a speed or distance with the rate r shrinks to exp(-r * t) of its value in t seconds.
constexpr float GLIDE = 2;      // of the speed of gliding content
constexpr float BRAKE = 12;     // the same below SLOW: creeping content would slip away from a finger
constexpr float SPRING = 18;    // of elastic content on its way back
constexpr float SLACK = 0.01f;  // seconds for which gliding content passes an edge before the spring pulls
constexpr float PAGING = 14;    // of the distance to m_goal
constexpr float SLOW = 100;     // units per second
constexpr float REST = 1;       // units per second, and units past an edge, that count as 0
constexpr float NOTCH = 50;     // units per notch of the wheel
constexpr float PAGED = 0.85f;  // page length as a share of the view's height: pages overlap
constexpr double FLICK = 0.1;   // the last seconds of a drag: they determine the gliding speed

// The direction in which content moves when scrolled forward: left (axis 0) and up (axis 1).
constexpr float SIGN[] = {-1, 1};

}

void ScrollView::Describe(Kind& kind) {
    kind.Requires<Rect>();
    kind.Requires<Mask>();
    kind.Property("content", &ScrollView::Content);
    kind.Property("vertical", &ScrollView::Vertical);
    kind.Property("horizontal", &ScrollView::Horizontal);
    kind.Property("movement", &ScrollView::Movement);
    kind.Property("pulls", &ScrollView::Pulls);
    kind.Property("twin", &ScrollView::Twin);
    kind.Property("on-scroll", &ScrollView::OnScroll);
}

// --- Where the content is

float ScrollView::Hidden(int axis) const {
    const Ref<Rect> view = Get<Rect>();
    return std::max(0.0f, axis ? Content->Height() - view->Height() : Content->Width() - view->Width());
}

// The distance from the upper left corner of the view to that of the content if the content's `At` were 0. Exactly 0
// for content that is anchored to that corner.
float ScrollView::Offset(int axis) const {
    float offset = 0;
    const Object* const view = &Host();
    for (Ref<Rect> rect = Content; rect && &rect->Host() != view;) {
        const Ref<Object> above = rect->Host().Parent();
        const Ref<Rect> parent = above ? above->Get<Rect>() : nullptr;
        if (!parent) break;
        const float pivot = (*rect->Pivot)[axis];
        const float anchor = glm::mix((*rect->AnchorMin)[axis], (*rect->AnchorMax)[axis], pivot);
        if (rect != Content) offset += (*rect->At)[axis];
        offset += axis ? (anchor - 1) * parent->Height() + (1 - pivot) * rect->Height()
                       : anchor * parent->Width() - pivot * rect->Width();
        rect = parent;
    }
    return offset;
}

float ScrollView::ScrollOffset(int axis) const { return SIGN[axis] * ((*Content->At)[axis] + Offset(axis)); }

void ScrollView::Place(int axis, float scrolled) {
    vec2 at = *Content->At;
    at[axis] = SIGN[axis] * scrolled - Offset(axis);
    Content->At = at;
}

void ScrollView::Scroll(int axis, float scrolled) {
    Place(axis, scrolled);
    if (!Twin || axis == 0) return;
    Twin->Place(axis, scrolled);
    Twin->Velocity = vec2(0);  // from now on, it only follows
    Twin->m_goal.reset();
    Twin->m_returns = false;
    Twin->m_dragSamples.clear();  // a finger that still rests on it has not moved it
}

vec2 ScrollView::Position() const {
    vec2 position(0, 1);
    for (int axis = 0; axis < 2 && Content; ++axis)
        if (const float hidden = Hidden(axis); hidden > 0)
            position[axis] = axis ? 1 - ScrollOffset(axis) / hidden : ScrollOffset(axis) / hidden;
    return position;
}

void ScrollView::SetPosition(vec2 position) {
    for (int axis = 0; axis < 2; ++axis)
        if (CanScroll(axis)) SetScrollOffset(axis, Hidden(axis) * (axis ? 1 - position[axis] : position[axis]));
}

void ScrollView::SetScrollOffset(int axis, float scrolled) {
    Velocity = vec2(0);
    m_goal.reset();
    Scroll(axis, scrolled);
}

// Returns the part of the view that is not covered by other objects, in the column of the area `pixels`. Ignores
// objects that leave no room for the area, such as a pop-up.
Area ScrollView::Clear(const Area& pixels) const {
    Area clear = Get<Rect>()->ScreenBox();
    const Area column{{pixels.Low.x, clear.Low.y}, {std::max(pixels.Size.x, 1.0f), clear.Size.y}};
    for (const Area& over : BoxesCovering(Content->Host(), column)) {
        const bool isBelow = over.Centre().y < clear.Centre().y;
        const float low = isBelow ? std::max(clear.Low.y, over.High().y) : clear.Low.y;
        const float high = isBelow ? clear.High().y : std::min(clear.High().y, over.Low.y);
        if (high - low >= pixels.Size.y) clear = {{clear.Low.x, low}, {clear.Size.x, high - low}};
    }
    return clear;
}

void ScrollView::Reveal(const Area& pixels) {
    const float scale = Host().Scale().y;
    if (scale <= 0 || m_dragged) return;
    for (int axis = 0; axis < 2; ++axis) {
        if (!CanScroll(axis)) continue;
        const Area seen = axis ? Clear(pixels) : Get<Rect>()->ScreenBox();
        const float low = std::max(0.0f, seen.Low[axis] - pixels.Low[axis]);
        const float high = std::min(0.0f, seen.High()[axis] - pixels.High()[axis]);
        // An area that is larger than the view is shown from its upper or left end.
        const float movement = axis ? (high < 0 ? high : low) : (low > 0 ? low : high);
        if (movement == 0) continue;
        Velocity = vec2(0);
        m_goal.reset();
        Scroll(axis, std::clamp(ScrollOffset(axis) + SIGN[axis] * movement / scale, 0.0f, Hidden(axis)));
    }
}

// --- Gliding

void ScrollView::OnStart() { m_shown = State(); }

void ScrollView::OnDeactivate() {
    Velocity = vec2(0);
    m_goal.reset();
}

void ScrollView::Page(int pages) {
    if (!CanScroll(1)) return;
    Velocity = vec2(0);
    const float distance = float(pages) * PAGED * Get<Rect>()->Height();
    m_goal = std::clamp(m_goal.value_or(ScrollOffset(1)) + distance, 0.0f, Hidden(1));
}

bool ScrollView::OnStroke(const Stroke& stroke) {
    const int pages = stroke.Is(Key::PageDown) ? 1 : stroke.Is(Key::PageUp) ? -1 : 0;
    if (pages == 0 || !CanScroll(1) || Hidden(1) == 0) return false;
    Page(pages);
    return true;
}

// Moves by the time that has passed: fixed steps would judder, as some frames have one and some have two.
void ScrollView::OnFrame() {
    if (m_dragged) return;
    if (m_goal && Velocity == vec2(0)) {
        const float left = *m_goal - ScrollOffset(1);
        if (std::abs(left) >= REST) return Scroll(1, *m_goal - left * std::exp(-PAGING * Clock::Delta()));
        Scroll(1, *m_goal);
    }
    m_goal.reset();
    for (int axis = 0; axis < 2; ++axis)
        if (CanScroll(axis)) Glide(axis);
    m_returns = Velocity != vec2(0);
}

void ScrollView::Glide(int axis) {
    const float seconds = Clock::Delta(), scrolled = ScrollOffset(axis);
    const auto inside = [end = Hidden(axis)](float offset) { return std::clamp(offset, 0.0f, end); };
    const float edge = inside(scrolled);
    float speed = SIGN[axis] * Velocity[axis], past = scrolled - edge;
    if (speed == 0 && (past == 0 || !m_returns)) return;
    if (past == 0 && inside(scrolled + speed) != scrolled) {  // glides, at most up to the edge
        const float rate = std::abs(speed) < SLOW ? BRAKE : GLIDE;
        const float lost = std::abs(speed) < REST ? speed : speed * (1 - std::exp(-rate * seconds));
        speed -= lost;
        Scroll(axis, inside(scrolled + lost / rate));
    } else if (Movement == EdgeMovement::Clamped) {
        speed = 0;
        Scroll(axis, edge);
    } else {  // a critically damped spring: it does not oscillate
        if (past == 0) past = speed * SLACK;
        const float pull = speed + SPRING * past, fading = std::exp(-SPRING * seconds);
        const float next = (past + pull * seconds) * fading;
        speed = (speed - SPRING * pull * seconds) * fading;
        const bool back = next * past < 0 || (std::abs(next) < REST && std::abs(speed) < SPRING * REST);
        if (back) speed = 0;
        Scroll(axis, back ? edge : edge + next);
    }
    Velocity[axis] = SIGN[axis] * speed;
}

ScrollView::Shown ScrollView::State() const { return Content ? Shown{*Content->At, {Hidden(0), Hidden(1)}} : Shown{}; }

void ScrollView::OnLateFrame() {
    if (const Shown now = State(); now != m_shown) {
        m_returns |= now.Hidden != m_shown.Hidden;
        m_shown = now;
        OnScroll.Raise(Position());
    }
}

// --- Drags and the wheel

bool ScrollView::TakesDrag(const Pointer& pointer) const {
    const int axis = pointer.GoesSideways() ? 0 : 1;
    return CanScroll(axis) && (std::max(Hidden(axis), ScrollOffset(axis)) > 0 || Pulls);
}

void ScrollView::OnDragBegin(const Pointer&) {
    m_dragged = true;
    m_goal.reset();
    Velocity = vec2(0);
    m_dragSamples.clear();
    if (Content) m_dragSamples.push_back({Clock::Now(), *Content->At});
}

void ScrollView::OnDrag(const Pointer& pointer) {
    const float scale = Host().Scale().x;
    for (int axis = 0; axis < 2 && scale > 0; ++axis) {
        if (!CanScroll(axis)) continue;
        const float hidden = Hidden(axis), share = Movement == EdgeMovement::Elastic ? 0.5f : 0;
        const auto pastEdge = [&](float scrolled) { return scrolled - std::clamp(scrolled, 0.0f, hidden); };
        float scrolled = ScrollOffset(axis);
        if (Movement == EdgeMovement::Elastic) scrolled += pastEdge(scrolled);  // undoes the resistance at the edge
        scrolled += SIGN[axis] * pointer.Movement[axis] / scale;
        Scroll(axis, scrolled - (1 - share) * pastEdge(scrolled));
    }
    if (Content) m_dragSamples.push_back({Clock::Now(), *Content->At});
}

void ScrollView::OnDragEnd(const Pointer&) {
    m_dragged = false;
    m_returns = true;
    if (!Content || m_dragSamples.empty()) return;
    // Only the last FLICK seconds count: if the finger has rested in that time, the speed is 0.
    const double begin = Clock::Now() - FLICK;
    DragSample from = m_dragSamples.front();
    for (const DragSample& sample : m_dragSamples)
        if (sample.Time <= begin) from = sample;
    const float seconds = float(std::min(FLICK, Clock::Now() - from.Time));
    for (int axis = 0; axis < 2; ++axis)
        if (CanScroll(axis))
            Velocity[axis] = (m_dragSamples.back().At[axis] - from.At[axis]) / std::max(seconds, Clock::Delta());
    m_dragSamples.clear();
}

bool ScrollView::Stop() {
    const bool twinGlides = Twin && std::exchange(Twin->Velocity, vec2(0)) != vec2(0);
    return std::exchange(Velocity, vec2(0)) != vec2(0) || twinGlides;
}

void ScrollView::Wheel(float notches) {
    if (!OnWheel.Empty()) return OnWheel.Raise(notches);
    const int axis = Vertical ? 1 : 0;
    if (!CanScroll(axis)) return;
    Velocity[axis] = 0;
    m_goal.reset();
    Scroll(axis, std::clamp(ScrollOffset(axis) - notches * NOTCH, 0.0f, Hidden(axis)));
}

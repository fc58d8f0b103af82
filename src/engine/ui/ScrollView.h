#pragma once

#include "engine/scene/Kind.h"
#include "engine/ui/Rect.h"

enum class EdgeMovement { Elastic, Clamped };  // when scrolled past the edges: spring back, or stop

// Clips its content, and scrolls it with drags, the wheel, Page Up and Page Down, by setting the content's `At`. After
// a drag the content glides on, and springs back if it is past an edge. Content that code has scrolled past an edge
// stays there until the user scrolls or a size changes. A disabled view still clips, but the user cannot scroll it.
class ScrollView : public Component {
public:
    Ref<Rect> Content;
    bool Vertical = true, Horizontal = false;
    EdgeMovement Movement = EdgeMovement::Elastic;
    bool Pulls = false;                  // can be dragged past its edges even if all content is in view
    Ref<ScrollView> Twin;                // a view with content of equal height, which scrolls up and down with this one
    vec2 Velocity{0};                    // of the content, in canvas units per second; up and right are positive
    Event<vec2> OnScroll;                // with Position(), in each frame in which the content has moved or resized
    Event<float> OnWheel;                // if there is a handler, Wheel calls it instead of scrolling
    vec2 Position() const;               // from 0 (left, bottom) to 1 (right, top); outside of that past the edges
    float ScrollOffset(int axis) const;  // canvas units from the left or upper edge; negative if past that edge
    void SetScrollOffset(int axis, float scrolled);
    void SetPosition(vec2 position);
    // Scrolls as little as needed to show this part of the screen, clear of buttons that lie over the view. Does
    // nothing during a drag.
    void Reveal(const Area& pixels);

    void Page(int pages);       // scrolls by a number of pages; negative: up
    bool Stop();                // stops gliding; true if the view was gliding
    void Wheel(float notches);  // positive upwards

    void OnStart() override;
    void OnDeactivate() override;
    void OnFrame() override;
    void OnLateFrame() override;
    bool TakesDrag(const Pointer&) const override;  // true if the content can move along the axis of the drag
    void OnDragBegin(const Pointer&) override;
    void OnDrag(const Pointer&) override;
    void OnDragEnd(const Pointer&) override;
    bool OnStroke(const Stroke& stroke) override;

    static void Describe(Kind& kind);

private:
    // Where the content was at a time during a drag.
    struct DragSample {
        double Time;
        vec2 At;
    };
    // What OnScroll depends on.
    struct Shown {
        vec2 At, Hidden;
        bool operator==(const Shown&) const = default;
    };

    bool CanScroll(int axis) const { return Content && (axis ? Vertical : Horizontal); }
    Area Clear(const Area& pixels) const;
    float Hidden(int axis) const;  // canvas units of content that do not fit into the view
    void Place(int axis, float scrolled);
    void Scroll(int axis, float scrolled);
    float Offset(int axis) const;
    void Glide(int axis);
    Shown State() const;

    bool m_dragged = false;
    bool m_returns = true;                  // whether content past an edge springs back
    std::optional<float> m_goal;            // where Page() is scrolling to, as ScrollOffset(1)
    std::vector<DragSample> m_dragSamples;  // of the current drag, for the speed at its end
    Shown m_shown{};
};

#pragma once

#include "engine/scene/Kind.h"
#include "engine/ui/Rect.h"

enum class EdgeMovement { Elastic, Clamped, Free };  // what the content does at its edges

// Clips its content and moves it by its `At`, for drags, the wheel, Page Up and Page Down. After the release the
// content glides on, and comes back from past its edges. Where code has put it, it stays until a hand moves it or its
// size changes. Disabled it stands still and goes on clipping.
class ScrollView : public Component {
public:
    Ref<Rect> Content;
    bool Vertical = true, Horizontal = false;
    EdgeMovement Movement = EdgeMovement::Elastic;
    bool Pulls = false;              // can be dragged past its edges also while it has no more to show
    Ref<ScrollView> MovedBy;         // takes this one along while it moves, and stops with it
    vec2 Velocity{0};                // of the content, in units a second; up and right are positive
    Event<vec2> OnScroll;            // with the position, once a frame, whatever has moved the content
    Event<float> OnWheel;            // whoever listens does something else with the wheel than to scroll
    vec2 Position() const;           // from 0 to 1, past the edges it goes on; 1 is the top, 0 the left side
    float Scrolled(int axis) const;  // in units, below 0 and past the end too
    void SetScrolled(int axis, float scrolled);
    void SetPosition(vec2 position);
    // Scrolls just so far that this part of the screen is seen, clear of buttons that lie over the list. It does not
    // scroll away from below a finger.
    void Reveal(const Area& pixels);

    void Page(int pages);       // goes so many views on, or back
    bool Stop();                // true if it was gliding
    void Wheel(float notches);  // 0.1 a notch, up is positive

    void OnStart() override;
    void OnDeactivate() override;
    void OnFixedStep() override;
    void OnLateFrame() override;
    bool TakesDrag(const Pointer&) const override;  // while it has more to show on that way
    void OnDragBegin(const Pointer&) override;
    void OnDrag(const Pointer&) override;
    void OnDragEnd(const Pointer&) override;
    bool OnStroke(const Stroke& stroke) override;

    static void Describe(Kind& kind);

private:
    struct Way {
        double Time;
        vec2 At;
    };
    struct Shown {
        vec2 At, Hidden;
        bool operator==(const Shown&) const = default;
    };

    bool Moves(int axis) const { return Content && (axis ? Vertical : Horizontal); }
    Area Clear(const Area& pixels) const;
    float Hidden(int axis) const;  // how much content does not fit into the view
    void Scroll(int axis, float scrolled);
    float Offset(int axis) const;
    void Step(int axis);
    Shown State() const;

    bool m_dragged = false;
    bool m_returns = true;        // from past its edges
    std::optional<float> m_goal;  // of paging
    std::vector<Way> m_way;       // where the content was during the drag
    Shown m_shown{};
};

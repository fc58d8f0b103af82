#pragma once

#include "engine/input/Input.h"
#include "engine/ui/Rect.h"
#include "ui/panels/DragRules.h"

// Lets a panel be dragged sideways between stops: the drawers of room capture. At the end it tells to which stop the
// panel belongs, and whoever listens lets it slide there. Each begin that it tells of is followed by an end. Nothing
// below the panel can be touched through it.
class HorizontalDragMulti : public Component {
public:
    Event<int, DragDirection> OnDragBegan;            // current stop
    Event<int, DragDirection> OnStopReached;          // while it is dragged
    Event<int, DragDirection, float> OnDragFinished;  // the stop to which it belongs, and its x
    Event<> OnArrived;                                // after SlideToStop
    bool BlockDrag = false;                           // while the panel slides

    void SetStops(std::vector<float> stops);  // x of the panel, ascending; a resting or sliding panel follows
    void SlideToStop(float share = 0.12f);    // of the way in each step; it can't be dragged meanwhile
    int CurrentStop() const { return m_rules.Current; }
    // By code; nothing while it is blocked. `asDrag` tells of a begin too, for who prepares the panel then.
    void SwitchToPreviousStop(bool asDrag = false) { Switch(-1, asDrag); }
    void SwitchToNextStop(bool asDrag = false) { Switch(1, asDrag); }

    void OnCreate() override;
    bool TakesDrag(const Pointer& pointer) const override;  // sideways, to where there is a stop
    void OnDrag(const Pointer& pointer) override;
    void OnDragEnd(const Pointer&) override;
    static void Describe(Kind& kind);

private:
    void WritePercent(float percent) { m_rules.MinPercentForTrigger = percent; }
    void Switch(int step, bool asDrag);
    void Finish(DragStops::Report report);

    Ref<Rect> m_panel;  // its own rect, unless the template names another one
    DragStops m_rules;
    bool m_dragged = false;
};

// Lets a panel be dragged sideways between two ends, and tells to which one it belongs.
class HorizontalDrag : public Component {
public:
    enum class DragResult { Min, Max };

    Event<DragResult> OnDragFinished;  // not after a short drag, which puts the panel back
    bool BlockDrag = false;
    float MinX = 0, MaxX = 0;
    float MinDeltaForTrigger = 50;

    void OnCreate() override;
    bool TakesDrag(const Pointer& pointer) const override { return pointer.GoesSideways(); }
    void OnDragBegin(const Pointer&) override;
    void OnDrag(const Pointer& pointer) override;
    void OnDragEnd(const Pointer&) override;
    static void Describe(Kind& kind);

private:
    DragRange m_rules;
    vec2 m_startPosition{0};
};

#pragma once

#include "engine/input/Input.h"
#include "engine/ui/Rect.h"
#include "ui/panels/DragRules.h"

// Makes a panel draggable sideways between stops, for the drawers of room capture. At the end of a drag OnDragFinished
// names the stop to which the panel belongs, and the listener calls SlideToStop. An OnDragFinished follows each
// OnDragBegan. Touches do not reach what lies below the panel.
class HorizontalDragMulti : public Component {
public:
    Event<int, DragDirection> OnDragBegan;            // current stop and direction
    Event<int, DragDirection> OnStopReached;          // raised during the drag, with stop and direction
    Event<int, DragDirection, float> OnDragFinished;  // stop to which the panel belongs, direction, and x of the stop
    Event<> OnArrived;                                // the animation of SlideToStop has ended
    bool BlockDrag = false;                           // true during the animation of SlideToStop

    void SetStops(std::vector<float> stops);  // x of the panel, ascending; moves the panel unless it is dragged
    void SlideToStop(float share = 0.12f);    // `share` of the distance per fixed step; blocks dragging meanwhile
    int CurrentStop() const { return m_rules.Current; }
    // Change the stop by code, unless dragging is blocked. `asDrag` raises OnDragBegan too, for listeners that prepare
    // the panel.
    void SwitchToPreviousStop(bool asDrag = false) { Switch(-1, asDrag); }
    void SwitchToNextStop(bool asDrag = false) { Switch(1, asDrag); }

    void OnCreate() override;
    bool TakesDrag(const Pointer& pointer) const override;  // only sideways, and only towards another stop
    void OnDrag(const Pointer& pointer) override;
    void OnDragEnd(const Pointer&) override;
    static void Describe(Kind& kind);

private:
    void WritePercent(float percent) { m_rules.MinPercentForTrigger = percent; }
    void Switch(int step, bool asDrag);
    void Finish(DragStops::Report report);

    Ref<Rect> m_panel;  // the rect on the same object, unless the template names another one
    DragStops m_rules;
    bool m_dragged = false;
};

// Makes a panel draggable sideways between two ends, and reports to which end it belongs.
class HorizontalDrag : public Component {
public:
    enum class DragResult { Min, Max };

    Event<DragResult> OnDragFinished;  // not raised after a short drag, which returns the panel to its start
    bool BlockDrag = false;
    float MinX = 0, MaxX = 0;
    float MinDeltaForTrigger = 50;  // minimum drag in canvas units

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

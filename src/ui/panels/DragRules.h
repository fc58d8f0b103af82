#pragma once

#include <optional>
#include <vector>

// The arithmetic of HorizontalDrag.h, without scene objects.

enum class DragDirection { Left, Right, None };

// Measures a horizontal drag: the total movement, and the movement since the finger last reversed. Reversing far enough
// takes the drag back.
class DragDistance {
public:
    void Add(float movement) {
        m_whole += movement;
        m_sweep = m_sweep * movement >= 0 ? m_sweep + movement : movement;
    }
    // Drag is the direction of the total movement; Decision is the opposite one if the finger has reversed far enough.
    // Both are None if the movement is shorter than `least`.
    struct Directions {
        DragDirection Drag = DragDirection::None;
        DragDirection Decision = DragDirection::None;
    };
    Directions Decide(float least) const;

private:
    float m_whole = 0, m_sweep = 0;
};

// Decides to which stop a dragged panel belongs. Positions and distances are in canvas units, positive to the right.
class DragStops {
public:
    std::vector<float> Stops;         // x of the stops, ascending
    float MinPercentForTrigger = 50;  // percentage of the distance to the next stop that a drag must cover to get there
    int Current = 0;                  // index of the stop to which the panel belongs

    struct Report {
        int Stop;
        DragDirection Direction;
        bool operator==(const Report&) const = default;
    };

    bool Has(int stop) const { return 0 <= stop && stop < int(Stops.size()); }
    DragDirection Begin(float movement);
    // Moves the panel by `movement`, within the outermost stops. Returns a report if it has reached or passed a stop.
    std::optional<Report> Move(float& x, float movement);
    // Returns the stop to which the panel belongs after the drag.
    Report End(float x);

private:
    void UpdateMinimumDrag(int step);

    DragDistance m_drag;
    float m_least = 0;  // minimum drag for the next stop
};

// Decides to which of two ends a panel belongs that can be dragged freely between them.
class DragRange {
public:
    void Begin(float minX, float maxX);
    void Move(float& x, float movement);
    // None if the drag is shorter than `least`.
    DragDirection End(float least) const { return m_drag.Decide(least).Decision; }

private:
    DragDistance m_drag;
    float m_minX = 0, m_maxX = 0;
};

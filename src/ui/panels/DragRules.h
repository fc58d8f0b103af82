#pragma once

#include <optional>
#include <vector>

enum class DragDirection { Left, Right, None };

// How far something was dragged, and how far without turning back: a finger that sweeps back takes its drag back.
class DragWay {
public:
    void Add(float way) {
        m_whole += way;
        m_sweep = m_sweep * way >= 0 ? m_sweep + way : way;
    }
    // The side for which the drag counts, if it is long enough: its own, or the opposite after such a sweep back.
    struct Side {
        DragDirection Drag = DragDirection::None;
        DragDirection Decision = DragDirection::None;
    };
    Side Decide(float least) const;

private:
    float m_whole = 0, m_sweep = 0;
};

// Where a panel belongs that is dragged between stops. Places and ways are canvas units, to the right positive.
class DragStops {
public:
    std::vector<float> Stops;         // ascending
    float MinPercentForTrigger = 50;  // of the way to the next stop; a shorter drag falls back
    int Current = 0;

    struct Report {
        int Stop;
        DragDirection Direction;
        bool operator==(const Report&) const = default;
    };

    bool Has(int stop) const { return 0 <= stop && stop < int(Stops.size()); }
    DragDirection Begin(float way);
    // Moves the panel, and tells when it has reached or passed a stop.
    std::optional<Report> Move(float& x, float way);
    Report End(float x);

private:
    void Aim(int step);

    DragWay m_way;
    float m_least = 0;  // way that switches to the next stop
};

// Whether a panel that is dragged freely between two ends belongs to one of them.
class DragRange {
public:
    void Begin(float minX, float maxX);
    void Move(float& x, float way);
    DragDirection End(float least) const { return m_way.Decide(least).Decision; }  // none for a shorter drag

private:
    DragWay m_way;
    float m_minX = 0, m_maxX = 0;
};

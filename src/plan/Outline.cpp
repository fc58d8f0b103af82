#include "plan/Outline.h"

#include <algorithm>

#include "plan/PointString.h"

namespace {

// The centre line of a wall from corner to corner, directed anticlockwise around the room.
struct Step {
    Vector3d From, To;
    const PlanWall* Wall;

    explicit Step(const PlanWall& wall) : Wall(&wall) {
        const auto [low, high] = wall.CentreLine();
        From = wall.At(low, wall.Line);
        To = wall.At(high, wall.Line);
        if (!wall.Forwards()) std::swap(From, To);
    }
};

bool Before(const Vector3d& a, const Vector3d& b) { return a.z != b.z ? a.z < b.z : a.x < b.x; }

bool Contains(const PlanWall& wall, const Decimal& along) {
    const auto [low, high] = wall.CentreLine();
    return low <= along && along <= high;
}

}

PlanOutline Trace(const std::vector<PlanWall>& walls) {
    std::vector<Step> steps(walls.begin(), walls.end());
    std::ranges::sort(steps, Before, &Step::From);
    std::vector<bool> done(steps.size());
    // Where two walls begin at one corner, the one that turns left follows: it encloses the same part of the room.
    auto next = [&](const Step& last) {
        const auto range = std::ranges::equal_range(steps, last.To, Before, &Step::From);
        std::size_t found = steps.size();
        for (auto step = range.begin(); step != range.end(); ++step) {
            const auto index = std::size_t(step - steps.begin());
            if (done[index] || step->Wall->AlongX() == last.Wall->AlongX()) continue;
            const Vector3d along = last.To - last.From;
            if (found == steps.size() || along.CrossInPlan(step->To - step->From) > 0) found = index;
        }
        return found;
    };

    PlanOutline outline;
    outline.Walls.reserve(steps.size());
    auto walk = [&](std::size_t first) {
        const std::size_t begin = outline.Walls.size();
        outline.Rings.push_back(begin);
        std::size_t last = first;
        for (std::size_t step = first; step < steps.size(); step = next(steps[step])) {
            done[step] = true;
            outline.Walls.push_back(*steps[step].Wall);
            last = step;
        }
        outline.Closed = outline.Closed && steps[last].To == steps[first].From &&
                         steps[last].Wall->AlongX() != steps[first].Wall->AlongX();
        const PlanWall* before = &outline.Walls.back();
        for (std::size_t i = begin; i < outline.Walls.size(); ++i) {
            const PlanWall& wall = outline.Walls[i];
            const PlanWall& after = outline.Walls[i + 1 < outline.Walls.size() ? i + 1 : begin];
            outline.Corners.push_back(wall.At(after.Outer(), wall.Outer()));
            if (wall.AlongX()) outline.Area += wall.Inner() * (before->Inner() - after.Inner());
            before = &wall;
        }
    };
    // Each closed ring has a wall on the bottom side of its room, so the first pass finds them all. The second one
    // collects walls that belong to no ring.
    for (const bool below : {true, false})
        for (std::size_t i = 0; i < steps.size(); ++i)
            if (!done[i] && (!below || steps[i].Wall->Side == WandAusrichtung::unten)) walk(i);
    return outline;
}

bool PlanOutline::Valid() const {
    if (!Closed || Rings.size() != 1) return false;
    // Only successive walls may meet.
    for (std::size_t i = 0; i < Walls.size(); ++i) {
        if (Walls[i].Side == WandAusrichtung::none || Walls[i].Length() <= WALL_THICKNESS) return false;
        for (std::size_t j = i + 2; j < Walls.size(); ++j) {
            if (i == 0 && j == Walls.size() - 1) continue;
            const PlanWall &a = Walls[i], &b = Walls[j];
            if (a.AlongX() == b.AlongX() ? a.Line == b.Line && SharedLength(a, b) >= WALL_THICKNESS
                                         : Contains(a, b.Line) && Contains(b, a.Line))
                return false;
        }
    }
    return true;
}

std::string PlanOutline::PointData() const {
    PointString text;
    for (std::size_t ring = 0; ring < Rings.size(); ++ring) {
        const auto end = ring + 1 < Rings.size() ? Corners.begin() + std::ptrdiff_t(Rings[ring + 1]) : Corners.end();
        if (ring > 0) text.addString("\n");
        text.setPoints({Corners.begin() + std::ptrdiff_t(Rings[ring]), end});
    }
    return text.PointStr();
}

#include "ui/panels/DragRules.h"

#include <cmath>

namespace {

DragDirection DirectionOf(float movement) {
    return movement < 0 ? DragDirection::Left : movement > 0 ? DragDirection::Right : DragDirection::None;
}

}

DragDistance::Directions DragDistance::Decide(float least) const {
    if (std::abs(m_whole) < least) return {};
    const bool sweptBack = m_whole * m_sweep < 0 && std::abs(m_sweep) >= least;
    return {DirectionOf(m_whole), DirectionOf(sweptBack ? m_sweep : m_whole)};
}

// --- Between stops

DragDirection DragStops::Begin(float movement) {
    m_drag = {};
    UpdateMinimumDrag(movement < 0 ? -1 : 1);
    return DirectionOf(movement);
}

// The minimum drag follows from the distance to the next stop or, at the outermost one, to the stop on the other side.
void DragStops::UpdateMinimumDrag(int step) {
    const int next = Has(Current + step) ? Current + step : Current - step;
    if (Has(next)) m_least = MinPercentForTrigger / 100 * std::abs(Stops[next] - Stops[Current]);
}

std::optional<DragStops::Report> DragStops::Move(float& x, float movement) {
    if (Stops.size() < 2 || movement == 0) return {};
    const int step = movement < 0 ? -1 : 1;
    const float from = x, to = x + movement;
    const auto reaches = [&](float place, int stop) { return float(step) * (place - Stops[stop]) >= 0; };

    if (!Has(Current + step) && reaches(to, Current)) {  // stopped at the outermost stop
        x = Stops[Current];
        m_drag.Add(x - from);
        return {};
    }
    x = to;
    m_drag.Add(movement);
    if (Has(Current + step) && reaches(x, Current + step))
        Current += step;
    else if (reaches(from, Current) || !reaches(x, Current))
        return {};
    if (!Has(Current + step)) x = Stops[Current];
    m_drag = {};
    UpdateMinimumDrag(step);
    return Report{Current, DirectionOf(movement)};
}

DragStops::Report DragStops::End(float x) {
    const auto [drag, decision] = m_drag.Decide(m_least);
    const int step = drag == DragDirection::Left ? -1 : 1;
    if (drag != DragDirection::None && decision == drag && Has(Current + step) &&
        float(step) * (x - Stops[Current]) > 0)
        Current += step;
    return {Current, decision};
}

// --- Between two ends

void DragRange::Begin(float minX, float maxX) {
    m_drag = {};
    m_minX = minX;
    m_maxX = maxX;
}

void DragRange::Move(float& x, float movement) {
    if (x + movement < m_minX || x + movement > m_maxX) return;
    x += movement;
    m_drag.Add(movement);
}

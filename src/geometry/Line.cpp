#include "geometry/Line.h"

std::optional<Vector3d> Intersection(const Line& a, const Line& b) {
    const Vector3d along = a.Ende - a.Start, other = b.Ende - b.Start, between = b.Start - a.Start;
    const Decimal turn = along.CrossInPlan(other);
    if (turn == 0) return std::nullopt;
    const Decimal onA = between.CrossInPlan(other) / turn, onB = between.CrossInPlan(along) / turn;
    if (onA < 0 || onA > 1 || onB < 0 || onB > 1) return std::nullopt;
    return a.Start + along * onA;
}

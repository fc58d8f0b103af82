#include "geometry/Line.h"

#include <algorithm>
#include <iterator>
#include <utility>

bool Line::identisch(const Line& other) const {
    return (Start == other.Start && Ende == other.Ende) || (Start == other.Ende && Ende == other.Start);
}

bool Line::isPartOf(const Line& other) const { return PointOnEdge(Start, other) && PointOnEdge(Ende, other); }

bool Line::isPartiallyPartOf(const Line& other) const {
    const bool begins = PointOnEdge(Start, other), ends = PointOnEdge(Ende, other);
    const Vector3d& within = begins ? Start : Ende;
    return begins != ends && within != other.Start && within != other.Ende &&
           (PointOnEdge(other.Start, *this) || PointOnEdge(other.Ende, *this));
}

void Line::ShortenLine(const Decimal& size, bool beginLine) {
    const Vector3d step = RichtungsVektor() * size;
    if (beginLine)
        Start = Start + step;
    else
        Ende = Ende - step;
}

Line operator-(const Line& a, const Line& b) {
    if (a.RichtungsVektor().CrossInPlan(b.RichtungsVektor()).Abs() > 0.001_d) return a;  // not parallel
    const auto within = [&](const Vector3d& end) { return PointOnEdge(end, a) && end != a.Start && end != a.Ende; };
    const auto [from, to] = std::ranges::minmax(
        {b.Start, b.Ende}, {}, [&](const Vector3d& end) { return Vector3d::Dot(end - a.Start, a.Ende - a.Start); });
    if (within(from)) return {a.Start, from};
    return within(to) ? Line{to, a.Ende} : a;
}

bool PointOnEdge(const Vector3d& point, const Line& line) {
    const auto between = [](const Decimal& value, const Decimal& a, const Decimal& b) {
        return Decimal::Min(a, b) <= value && value <= Decimal::Max(a, b);
    };
    const Decimal detour = Line{line.Start, point}.Laenge() + Line{point, line.Ende}.Laenge() - line.Laenge();
    const bool isOblique = line.Start.x != line.Ende.x && line.Start.z != line.Ende.z;
    return detour < 0.00001_d &&
           (isOblique || (between(point.x, line.Start.x, line.Ende.x) && between(point.z, line.Start.z, line.Ende.z)));
}

namespace {

// Where the endless lines cross: the shares of the way from the start of each line to its end.
std::optional<std::pair<Decimal, Decimal>> Crossing(const Line& a, const Line& b) {
    const Vector3d alongA = a.Ende - a.Start, alongB = b.Ende - b.Start, between = b.Start - a.Start;
    const Decimal turn = alongA.CrossInPlan(alongB);
    if (turn.Abs() < 0.0000000001_d) return std::nullopt;
    return std::pair(between.CrossInPlan(alongB) / turn, between.CrossInPlan(alongA) / turn);
}

}

std::optional<Vector3d> Intersects2D(const Line& a, const Line& b) {
    const auto at = Crossing(a, b);
    if (!at || Decimal::Min(at->first, at->second) < 0 || Decimal::Max(at->first, at->second) > 1) return std::nullopt;
    return a.Start + (a.Ende - a.Start) * at->first;
}

std::optional<Vector3d> LineLineIntersection(const Line& a, const Line& b) {
    const auto at = Crossing(a, b);
    return at ? std::optional(a.Start + (a.Ende - a.Start) * at->first) : std::nullopt;
}

bool IsIntersecting(const Line& a, const Line& b) {
    return Intersects2D(a, b) || PointOnEdge(a.Start, b) || PointOnEdge(a.Ende, b) || PointOnEdge(b.Start, a) ||
           PointOnEdge(b.Ende, a);
}

int Schnittwinkel(const Line& a, const Line& b) {
    constexpr Vector3d CLOCKWISE[] = {Vector3d::forward, Vector3d::right, Vector3d::back, Vector3d::left};
    const auto from = std::ranges::find(CLOCKWISE, a.RichtungsVektor()) - std::begin(CLOCKWISE);
    const auto to = std::ranges::find(CLOCKWISE, b.RichtungsVektor()) - std::begin(CLOCKWISE);
    if (from == 4 || to == 4 || (to - from) % 2 == 0) return 0;
    return (to - from + 4) % 4 * 90;
}

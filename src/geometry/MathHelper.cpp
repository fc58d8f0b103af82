#include "geometry/MathHelper.h"

#include <algorithm>

#include "engine/base/DevLog.h"

namespace MathHelper {

namespace {

bool Between(const Decimal& value, const Decimal& a, const Decimal& b) {
    return a < b ? a <= value && value <= b : b <= value && value <= a;
}
bool InShare(const Decimal& t) { return t >= 0 && t <= 1; }

}

bool PointOnEdge(const Vector3d& point, const Line& line) { return PointOnEdge(point, line.Start, line.Ende); }

bool PointOnEdge(const Vector3d& point, const Vector3d& a, const Vector3d& b, const Decimal& epsilon) {
    if (a.y == b.y && b.y == point.y) {
        if ((a.x - b.x).Abs() < epsilon) return point.x == a.x && Between(point.z, a.z, b.z);
        if ((a.z - b.z).Abs() < epsilon) return point.z == a.z && Between(point.x, a.x, b.x);
    } else {
        DevLog::Warning("linien bzw. punkt nicht auf einer ebene");
    }
    return IsPointOnEdge(point, a, b, TOLERANCE);
}

bool IsPointOnEdge(const Vector3d& point, const Vector3d& a, const Vector3d& b, const Decimal& epsilon) {
    return (Vector3d::Distance(point, a) + Vector3d::Distance(point, b) - Vector3d::Distance(a, b)).Abs() < epsilon;
}

std::optional<Vector3d> LineLineIntersection(const Vector3d& point1, const Vector3d& direction1, const Vector3d& point2,
                                             const Vector3d& direction2) {
    const Vector3d way = point2 - point1, normal = Vector3d::Cross(direction1, direction2);
    const Decimal size = normal.sqrMagnitude();
    if (Vector3d::Dot(way, normal).Abs() >= 0.001_d || size <= 0.001_d) return std::nullopt;
    return point1 + direction1 * (Vector3d::Dot(Vector3d::Cross(way, direction2), normal) / size);
}

std::optional<Vector3d> LineSegementsIntersect(const Vector3d& p, const Vector3d& p2, const Vector3d& q,
                                               const Vector3d& q2, bool considerCollinearOverlapAsIntersect) {
    constexpr Decimal ZERO = 0.0000000001_d;
    const Vector3d r = p2 - p, s = q2 - q, way = q - p;
    const Decimal rxs = r.CrossInPlan(s), wayxr = way.CrossInPlan(r);
    if (rxs.Abs() < ZERO) {
        if (wayxr.Abs() >= ZERO || !considerCollinearOverlapAsIntersect) return std::nullopt;
        const Decimal alongR = way * r, alongS = (p - q) * s;
        const bool overlap = (alongR >= 0 && alongR <= r * r) || (alongS >= 0 && alongS <= s * s);
        return overlap ? std::optional(Vector3d::zero) : std::nullopt;
    }
    const Decimal t = way.CrossInPlan(s) / rxs, u = wayxr / rxs;
    return InShare(t) && InShare(u) ? std::optional(p + r * t) : std::nullopt;
}

std::optional<Vector3d> LineLineIntersectionStraight(const Vector3d& a1, const Vector3d& a2, const Vector3d& b1,
                                                     const Vector3d& b2) {
    auto inside = [](const Decimal& value, const Decimal& a, const Decimal& b) {
        return value > std::min(a, b) && value < std::max(a, b);
    };
    if (a1.x == a2.x) {
        if (b1.x == b2.x || !inside(b1.z, a1.z, a2.z) || !inside(a1.x, b1.x, b2.x)) return std::nullopt;
        return Vector3d(a2.x, 0, b2.z);
    }
    if (a1.z != a2.z || b1.z == b2.z || !inside(b1.x, a1.x, a2.x) || !inside(a1.z, b1.z, b2.z)) return std::nullopt;
    return Vector3d(b2.x, 0, a2.z);
}

bool LineIntersectsLine(vec2 a, vec2 b, vec2 c, vec2 d) {
    const float den = (b.x - a.x) * (d.y - c.y) - (b.y - a.y) * (d.x - c.x);
    if (den == 0) return false;
    const float s = ((b.x - a.x) * (a.y - c.y) - (b.y - a.y) * (a.x - c.x)) / den;
    const float r = ((a.y - c.y) * (d.x - c.x) - (a.x - c.x) * (d.y - c.y)) / den;
    return r >= 0 && r <= 1 && s >= 0 && s <= 1;
}

Corner Schnittwinkel(const Line& first, const Line& second) {
    const Vector3d from = first.RichtungsVektor(), to = second.RichtungsVektor();
    const auto point = LineLineIntersection(first.Start, from, second.Start, to);
    if (!point) return {};
    const Vector3d clockwise[] = {Vector3d::forward, Vector3d::right, Vector3d::back, Vector3d::left};
    const auto at = std::find(std::begin(clockwise), std::end(clockwise), from) - std::begin(clockwise);
    if (at == 4) return {0, *point};
    return {to == clockwise[(at + 1) % 4] ? 90 : to == clockwise[(at + 3) % 4] ? 270 : 0, *point};
}

}

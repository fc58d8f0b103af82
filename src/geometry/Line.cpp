#include "geometry/Line.h"

#include "geometry/MathHelper.h"

using MathHelper::PointOnEdge;

Vector3d Line::Center() const {
    const Decimal half = Laenge() / 2;
    Vector3d center = Start;
    if (IsHorizontal())
        center.x += RichtungsVektor() == Vector3d::right ? half : -half;
    else
        center.z += RichtungsVektor() == Vector3d::forward ? half : -half;
    return center;
}

bool Line::identisch(const Line& other) const {
    return (Start == other.Start && Ende == other.Ende) || (Ende == other.Start && Start == other.Ende);
}

bool Line::isPartOf(const Line& other) const { return PointOnEdge(Start, other) && PointOnEdge(Ende, other); }

bool Line::isPartiallyPartOf(const Line& other) const {
    return IsHorizontal() == other.IsHorizontal() && PointOnEdge(Start, other) != PointOnEdge(Ende, other) &&
           Start != other.Start && Start != other.Ende && Ende != other.Start && Ende != other.Ende;
}

std::optional<Line> Line::isPartiallyPartOfRealWall(const Line& other) const {
    const bool horizontal = IsHorizontal();
    if (horizontal != other.IsHorizontal()) return std::nullopt;
    if (horizontal ? Start.z != other.Start.z : Start.x != other.Start.x) return std::nullopt;
    auto inside = [&](const Vector3d& point) {
        return MathHelper::PointOnEdgeMinDist(point, other.Start, other.Ende, 0.11_d, MathHelper::TOLERANCE);
    };
    if (inside(Start)) return Line{Ende, other.Start};
    if (inside(Ende)) return Line{Start, other.Start};
    return std::nullopt;
}

bool Line::IsIntersecting(const Line& other) const {
    const Vector3d along = Ende - Start, across = other.Ende - other.Start, way = Start - other.Start;
    const Decimal den = along.CrossInPlan(across);
    const Decimal p = way.z * across.x - way.x * across.z, q = way.z * along.x - way.x * along.z;
    if (den == 0) return p == 0 && q == 0;
    const Decimal r = p / den, s = q / den;
    return r >= 0 && r <= 1 && s >= 0 && s <= 1;
}

void Line::ShortenLine(const Decimal& size, bool beginLine) {
    const bool horizontal = IsHorizontal();
    Vector3d& end = beginLine ? Start : Ende;
    (horizontal ? end.x : end.z) += horizontal == beginLine ? size : -size;
}

Line& Line::operator-=(const Line& other) {
    auto inside = [&](const Vector3d& point) { return PointOnEdge(point, *this) && point != Start && point != Ende; };
    if (inside(other.Start))
        Ende = other.Start;
    else if (inside(other.Ende))
        Start = other.Ende;
    return *this;
}

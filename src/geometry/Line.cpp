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

#pragma once

#include <optional>

#include "plan/Vector3d.h"

// A straight line between two points of the plan, in any direction.
struct Line {
    Vector3d Start, Ende;

    Decimal Laenge() const { return Vector3d::Distance(Start, Ende); }
    Vector3d RichtungsVektor() const { return Vector3d::Normalize(Ende - Start); }
    Vector3d Center() const { return (Start + Ende) * 0.5_d; }
};

// The point in which two lines meet, ends included; none if they are parallel.
std::optional<Vector3d> Intersection(const Line& a, const Line& b);

#pragma once

#include "plan/Vector3d.h"

// A stretch of the plan between two points: a face of a wall, an edge of an outline.
struct Line {
    Vector3d Start, Ende;

    // Along x, as soon as the ends are a millimetre apart there.
    bool IsHorizontal() const { return (Start.x - Ende.x).Abs() >= 0.001_d; }
    Decimal Laenge() const { return Vector3d::Distance(Start, Ende); }
    Vector3d RichtungsVektor() const { return Vector3d::Normalize(Ende - Start); }
    Vector3d Center() const;

    bool identisch(const Line& other) const;  // in either direction
    bool isPartOf(const Line& other) const;
};

#pragma once

#include <optional>

#include "plan/Vector3d.h"

// A line between two points of the plan, in any direction. For walls, which run along the axes, see `PlanWall`.
struct Line {
    Vector3d Start, Ende;

    Decimal Laenge() const { return Vector3d::Distance(Start, Ende); }
    Vector3d RichtungsVektor() const { return Vector3d::Normalize(Ende - Start); }
    Vector3d Center() const { return (Start + Ende) * 0.5_d; }
    bool IsHorizontal() const { return (Start.x - Ende.x).Abs() >= 0.001_d; }  // false: straight up or down the plan

    bool identisch(const Line& other) const;          // the same line, in either direction
    bool isPartOf(const Line& other) const;           // within the other line
    bool isPartiallyPartOf(const Line& other) const;  // overlaps the other line, and each reaches beyond the other
    void ShortenLine(const Decimal& size, bool beginLine);
};

// What remains of `a` without the section that `b` covers. What lies beyond a section in the middle is dropped, too. A
// line that is covered as a whole remains as it is.
Line operator-(const Line& a, const Line& b);

// Whether the point lies on the line, ends included. Along an axis, the test is exact. For other lines, the way over
// the point may be longer by less than 0.01 mm.
bool PointOnEdge(const Vector3d& point, const Line& line);

// The point in which two lines cross or touch; none if they are parallel, even if they overlap.
std::optional<Vector3d> Intersects2D(const Line& a, const Line& b);
// The same for lines that go on endlessly in both directions.
std::optional<Vector3d> LineLineIntersection(const Line& a, const Line& b);
// Whether two lines cross, touch or overlap.
bool IsIntersecting(const Line& a, const Line& b);

// The turn from `a` into `b`: 90 if it is clockwise, 270 if anticlockwise, 0 unless both run along different axes.
int Schnittwinkel(const Line& a, const Line& b);

#pragma once

#include <optional>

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
    // One end lies inside the other line, the other end outside of it, and they share no end.
    bool isPartiallyPartOf(const Line& other) const;
    // One end lies inside the other line, more than a wall's thickness from its ends. Gives the line from this one's
    // far end to the other's start.
    std::optional<Line> isPartiallyPartOfRealWall(const Line& other) const;
    // Segments that meet in the plan; those on one endless line always do.
    bool IsIntersecting(const Line& other) const;

    // Horizontal lines are taken to run towards larger x, others towards smaller z.
    void ShortenLine(const Decimal& size, bool beginLine);
    // Cuts off what lies behind the other line's start, or else what lies before its end.
    Line& operator-=(const Line& other);
};

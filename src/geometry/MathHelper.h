#pragma once

#include <optional>
#include <span>

#include "base/EnumClasses.h"
#include "geometry/Line.h"

// Where points lie on lines and where lines meet, in the plan and with the tolerances that walls need.
namespace MathHelper {

constexpr Decimal TOLERANCE = 0.00001_d;

// A line along an axis has only the points that are exactly on it; others have those too that make the way from end to
// end no more than 0.00001 longer. `epsilon` says how far the ends of a line along an axis may be off it.
bool PointOnEdge(const Vector3d& point, const Vector3d& a, const Vector3d& b, const Decimal& epsilon = TOLERANCE);
bool PointOnEdge(const Vector3d& point, const Line& line);
// The way over the point is longer than the direct one by less than epsilon.
bool IsPointOnEdge(const Vector3d& point, const Vector3d& a, const Vector3d& b, const Decimal& epsilon);

// Of endless lines, each given by a point and a direction.
std::optional<Vector3d> LineLineIntersection(const Vector3d& point1, const Vector3d& direction1, const Vector3d& point2,
                                             const Vector3d& direction2);
// Of segments, ends included. Collinear ones meet only when asked for, and then in no certain point: it is zero.
std::optional<Vector3d> LineSegementsIntersect(const Vector3d& p, const Vector3d& p2, const Vector3d& q,
                                               const Vector3d& q2, bool considerCollinearOverlapAsIntersect = false);
// Of segments along the axes that really cross: touching does not count.
std::optional<Vector3d> LineLineIntersectionStraight(const Vector3d& a1, const Vector3d& a2, const Vector3d& b1,
                                                     const Vector3d& b2);
// Whether segments touch or cross, in single precision.
bool LineIntersectsLine(vec2 a, vec2 b, vec2 c, vec2 d);

// How the plan turns from one line along an axis into the next: 90 clockwise, 270 anticlockwise, else 0.
struct Corner {
    int Angle = 0;
    Vector3d Point;
};
Corner Schnittwinkel(const Line& first, const Line& second);

}

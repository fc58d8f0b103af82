#include "plan/Vector3d.h"

#include <cmath>
#include <ostream>

Decimal Vector3d::Distance(const Vector3d& a, const Vector3d& b) {
    const Vector3d way = a - b;
    return Decimal(std::hypot(double(way.x), double(way.y), double(way.z)));
}

std::ostream& operator<<(std::ostream& out, const Vector3d& v) {
    return out << '(' << v.x << ", " << v.y << ", " << v.z << ')';
}

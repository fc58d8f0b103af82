#include "plan/Vector3d.h"

#include <cmath>
#include <ostream>

Decimal Vector3d::Distance(const Vector3d& a, const Vector3d& b) {
    const Vector3d difference = a - b;
    return Decimal(std::hypot(double(difference.x), double(difference.y), double(difference.z)));
}

std::ostream& operator<<(std::ostream& out, const Vector3d& v) {
    return out << '(' << v.x << ", " << v.y << ", " << v.z << ')';
}

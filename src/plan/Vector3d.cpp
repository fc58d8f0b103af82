#include "plan/Vector3d.h"

#include <cmath>
#include <ostream>

Decimal Vector3d::Magnitude() const { return Decimal(std::hypot(double(x), double(y), double(z))); }

Vector3d Vector3d::Normalize(const Vector3d& v) {
    const Decimal length = v.Magnitude();
    return length < 0.00001_d ? zero : Vector3d(v.x / length, v.y / length, v.z / length);
}

std::ostream& operator<<(std::ostream& out, const Vector3d& v) {
    return out << '(' << v.x << ", " << v.y << ", " << v.z << ')';
}

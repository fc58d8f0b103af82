#include "plan/Vector3d.h"

#include <cmath>
#include <cstdio>
#include <ostream>

std::string Vector3d::ToString() const {
    char text[96];
    std::snprintf(text, sizeof text, "(%.4G, %.4G, %.4G)", double(x), double(y), double(z));
    return text;
}

Decimal Vector3d::magnitude() const { return Decimal(std::sqrt(double(sqrMagnitude()))); }

Vector3d Vector3d::Normalize(const Vector3d& v) {
    const Decimal length = v.magnitude();
    if (length <= 0.00000999999974737875_d) return zero;
    return {v.x / length, v.y / length, v.z / length};
}

std::vector<Vector3d> ToVecD(const std::vector<vec3>& points) { return {points.begin(), points.end()}; }

std::ostream& operator<<(std::ostream& out, const Vector3d& v) {
    return out << '(' << v.x << ", " << v.y << ", " << v.z << ')';
}

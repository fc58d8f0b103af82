#pragma once

#include "base/Decimal.h"
#include "engine/base/Vector.h"

// A point of the plan in exact metres: x to the right, z up on the plan, y is the height.
struct Vector3d {
    Decimal x, y, z;

    constexpr Vector3d() = default;
    constexpr Vector3d(Decimal x, Decimal y, Decimal z) : x(x), y(y), z(z) {}
    vec3 ToVector3() const { return {float(x), float(y), float(z)}; }

    Vector3d operator+(const Vector3d& o) const { return {x + o.x, y + o.y, z + o.z}; }
    Vector3d operator-(const Vector3d& o) const { return {x - o.x, y - o.y, z - o.z}; }
    constexpr bool operator==(const Vector3d&) const = default;

    // The 2D cross product in the plan: positive if `o` points to the left of this vector.
    Decimal CrossInPlan(const Vector3d& o) const { return x * o.z - z * o.x; }
    static Decimal Distance(const Vector3d& a, const Vector3d& b);
};

std::ostream& operator<<(std::ostream& out, const Vector3d& v);

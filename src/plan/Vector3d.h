#pragma once

#include "base/Decimal.h"
#include "engine/base/Vector.h"

// A point or a direction in exact metres: x to the right, z up on the plan, y is the height.
struct Vector3d {
    Decimal x, y, z;

    constexpr Vector3d() = default;
    constexpr Vector3d(Decimal x, Decimal y, Decimal z) : x(x), y(y), z(z) {}
    constexpr explicit Vector3d(Decimal all) : x(all), y(all), z(all) {}
    explicit Vector3d(vec3 v) : x(v.x), y(v.y), z(v.z) {}  // rounded to 7 significant digits
    vec3 ToVector3() const { return {float(x), float(y), float(z)}; }

    static const Vector3d zero, forward, back, left, right, down;  // forward is up on the plan

    Vector3d operator+(const Vector3d& o) const { return {x + o.x, y + o.y, z + o.z}; }
    Vector3d operator-(const Vector3d& o) const { return {x - o.x, y - o.y, z - o.z}; }
    Vector3d operator*(const Decimal& factor) const { return {x * factor, y * factor, z * factor}; }
    constexpr bool operator==(const Vector3d&) const = default;

    static Decimal Dot(const Vector3d& a, const Vector3d& b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
    static Vector3d Cross(const Vector3d& a, const Vector3d& b) {
        return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
    }
    // The 2D cross product in the plan: positive if `o` points to the left of this vector.
    Decimal CrossInPlan(const Vector3d& o) const { return x * o.z - z * o.x; }

    Decimal Magnitude() const;
    static Decimal Distance(const Vector3d& a, const Vector3d& b) { return (a - b).Magnitude(); }
    // The direction of a vector, with length 1; `zero` if the vector is shorter than 0.00001.
    static Vector3d Normalize(const Vector3d& v);
};

inline constexpr Vector3d Vector3d::zero{0.0_d, 0.0_d, 0.0_d};
inline constexpr Vector3d Vector3d::forward{0.0_d, 0.0_d, 1};
inline constexpr Vector3d Vector3d::back{0.0_d, 0.0_d, -1};
inline constexpr Vector3d Vector3d::left{-1, 0.0_d, 0.0_d};
inline constexpr Vector3d Vector3d::right{1, 0.0_d, 0.0_d};
inline constexpr Vector3d Vector3d::down{0.0_d, -1, 0.0_d};

std::ostream& operator<<(std::ostream& out, const Vector3d& v);

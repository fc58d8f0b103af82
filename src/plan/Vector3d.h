#pragma once

#include <string>
#include <vector>

#include "base/Decimal.h"
#include "engine/base/Vector.h"

// A point or direction of the plan in exact metres: x to the right, z up on the plan, y is the height.
struct Vector3d {
    Decimal x, y, z;

    constexpr Vector3d() = default;
    constexpr Vector3d(Decimal x, Decimal y, Decimal z) : x(x), y(y), z(z) {}
    constexpr explicit Vector3d(Decimal all) : x(all), y(all), z(all) {}
    explicit Vector3d(vec3 v) : x(v.x), y(v.y), z(v.z) {}  // 7 digits of each
    vec3 ToVector3() const { return {float(x), float(y), float(z)}; }
    std::string ToString() const;

    static const Vector3d zero, forward, back, left, right, down;

    Vector3d operator+(const Vector3d& o) const { return {x + o.x, y + o.y, z + o.z}; }
    Vector3d operator-(const Vector3d& o) const { return {x - o.x, y - o.y, z - o.z}; }
    Vector3d operator*(const Decimal& d) const { return {x * d, y * d, z * d}; }
    friend Vector3d operator*(const Decimal& d, const Vector3d& v) { return v * d; }
    Decimal operator*(const Vector3d& o) const { return Dot(*this, o); }
    constexpr bool operator==(const Vector3d&) const = default;

    static Decimal Dot(const Vector3d& a, const Vector3d& b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
    static Vector3d Cross(const Vector3d& a, const Vector3d& b) {
        return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
    }
    // The cross product in the plan.
    Decimal CrossInPlan(const Vector3d& o) const { return x * o.z - z * o.x; }

    Decimal sqrMagnitude() const { return Dot(*this, *this); }
    Decimal magnitude() const;
    // Shorter than 0.00001: zero. Along an axis: exactly one of the unit vectors above.
    static Vector3d Normalize(const Vector3d& v);
    static Decimal Distance(const Vector3d& a, const Vector3d& b) { return (a - b).magnitude(); }
};

inline constexpr Vector3d Vector3d::zero{0.0_d, 0.0_d, 0.0_d};
inline constexpr Vector3d Vector3d::forward{0.0_d, 0.0_d, 1};
inline constexpr Vector3d Vector3d::back{0.0_d, 0.0_d, -1};
inline constexpr Vector3d Vector3d::left{-1, 0.0_d, 0.0_d};
inline constexpr Vector3d Vector3d::right{1, 0.0_d, 0.0_d};
inline constexpr Vector3d Vector3d::down{0.0_d, -1, 0.0_d};

std::vector<Vector3d> ToVecD(const std::vector<vec3>& points);
std::ostream& operator<<(std::ostream& out, const Vector3d& v);

template <>
struct std::hash<Vector3d> {
    std::size_t operator()(const Vector3d& v) const { return v.x.Hash() ^ v.y.Hash() << 2 ^ v.z.Hash() >> 2; }
};

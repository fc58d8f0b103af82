#pragma once

#include <algorithm>
#include <cmath>

#include "engine/scene/Object.h"

// Small helpers on numbers, vectors, boxes and objects that the whole app uses. Those on vectors serve decimal ones as
// well.

inline bool IsZero(double number) { return std::abs(number) < 1e-10; }
inline bool HasValue(double number) { return std::isfinite(number); }
// Not equal; two that are no numbers are alike.
inline bool DiffersFrom(double number, double other) {
    return number != other && !(std::isnan(number) && std::isnan(other));
}
inline bool isBetween(float value, float least, float most) { return least <= value && value <= most; }
inline bool isPercentValue(float value) { return isBetween(value, 0, 1); }
inline float toPercent(float value, float fullLength) { return value / fullLength; }
inline float toMeters(float value, float fullLength) { return value * fullLength; }

template <class Vector>
Vector newXVec(Vector vec, decltype(vec.x) value) {
    vec.x = value;
    return vec;
}
template <class Vector>
Vector newYVec(Vector vec, decltype(vec.y) value) {
    vec.y = value;
    return vec;
}
template <class Vector>
Vector newZVec(Vector vec, decltype(vec.z) value) {
    vec.z = value;
    return vec;
}
template <class Vector>
Vector addToXAxis(Vector vec, decltype(vec.x) value) {
    vec.x += value;
    return vec;
}
template <class Vector>
Vector addToYAxis(Vector vec, decltype(vec.y) value) {
    vec.y += value;
    return vec;
}
template <class Vector>
Vector addToZAxis(Vector vec, decltype(vec.z) value) {
    vec.z += value;
    return vec;
}
inline float maxValue(vec3 v) { return std::max({v.x, v.y, v.z}); }
inline bool isInBorders(vec3 v, float least, float most) {
    return isBetween(v.x, least, most) && isBetween(v.y, least, most) && isBetween(v.z, least, most);
}

// Corners of a box: left is the smaller x, bottom the smaller y, front the smaller z.
inline vec3 BottomLeftFront(const Box& box) { return box.Centre + box.Half * vec3(-1, -1, -1); }
inline vec3 BottomRightFront(const Box& box) { return box.Centre + box.Half * vec3(1, -1, -1); }
inline vec3 BottomLeftBack(const Box& box) { return box.Centre + box.Half * vec3(-1, -1, 1); }
inline vec3 BottomRightBack(const Box& box) { return box.Centre + box.Half * vec3(1, -1, 1); }
inline vec3 TopLeftFront(const Box& box) { return box.Centre + box.Half * vec3(-1, 1, -1); }
inline vec3 TopRightFront(const Box& box) { return box.Centre + box.Half * vec3(1, 1, -1); }
inline vec3 TopLeftBack(const Box& box) { return box.Centre + box.Half * vec3(-1, 1, 1); }
inline vec3 TopRightBack(const Box& box) { return box.Centre + box.Half * vec3(1, 1, 1); }
// Of the sides on the ground; the height does not count.
inline float longestSideLength(const Box& box) { return 2 * std::max(box.Half.x, box.Half.z); }
inline float smallestSideLength(const Box& box) { return 2 * std::min(box.Half.x, box.Half.z); }

inline void SetPositionX(Object& object, float x) { object.SetPosition(newXVec(object.Position(), x)); }
inline void SetPositionY(Object& object, float y) { object.SetPosition(newYVec(object.Position(), y)); }
inline void SetPositionZ(Object& object, float z) { object.SetPosition(newZVec(object.Position(), z)); }

// Of the object and all below it, without those of its children that have one of the names, and what is below them.
inline void SetLayerRecursively(Object& object, int layer, const std::vector<std::string>& ignoreByName = {}) {
    object.Layer = layer;
    for (Object* child : object.ChildObjects())
        if (std::ranges::find(ignoreByName, child->Name) == ignoreByName.end()) SetLayerRecursively(*child, layer);
}

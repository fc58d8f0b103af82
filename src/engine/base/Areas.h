#pragma once

#include "engine/base/Vector.h"

// The area between two opposite corners, given in any order.
inline Area Between(vec2 a, vec2 b) { return {glm::min(a, b), glm::abs(b - a)}; }

// The intersection of two areas; empty if they do not overlap.
inline Area Common(const Area& a, const Area& b) {
    const vec2 low = glm::max(a.Low, b.Low);
    return {low, glm::max(vec2(0), glm::min(a.High(), b.High()) - low)};
}

inline bool Overlap(const Area& a, const Area& b) {
    return glm::all(glm::lessThan(a.Low, b.High())) && glm::all(glm::lessThan(b.Low, a.High()));
}

inline bool Contains(const Area& whole, const Area& part) {
    return glm::all(glm::lessThanEqual(whole.Low, part.Low)) && glm::all(glm::lessThanEqual(part.High(), whole.High()));
}

inline bool IsEmpty(const Area& area) { return area.Size.x <= 0 || area.Size.y <= 0; }

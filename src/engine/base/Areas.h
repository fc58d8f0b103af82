#pragma once

#include "engine/base/Vector.h"

// Of two areas; empty where they do not meet.
inline Area Common(const Area& a, const Area& b) {
    const vec2 low = glm::max(a.Low, b.Low);
    return {low, glm::max(vec2(0), glm::min(a.High(), b.High()) - low)};
}

inline bool IsEmpty(const Area& area) { return area.Size.x <= 0 || area.Size.y <= 0; }

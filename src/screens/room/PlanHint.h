#pragma once

#include <optional>

#include "engine/ui/Rect.h"

// A mark that pulses at a place of the plan for as long as there is one.
class PlanHint {
public:
    void Initialize(Ref<Rect> mark, vec2 grow);
    void Show(const std::optional<vec3>& place);  // once a frame

private:
    Ref<Rect> m_mark;
    vec2 m_size{0}, m_grow{0};  // at rest, and by how much more it grows
    double m_since = 0;
};

#pragma once

#include <optional>

#include "engine/ui/Rect.h"

// Shows a pulsing mark at a place of the plan.
class PlanHint {
public:
    void Initialize(Ref<Rect> mark, vec2 grow);
    void Show(const std::optional<vec3>& place);  // call once a frame; nullopt hides the mark

private:
    Ref<Rect> m_mark;
    vec2 m_size{0}, m_grow{0};  // size at rest, and how much the mark grows
    double m_since = 0;
};

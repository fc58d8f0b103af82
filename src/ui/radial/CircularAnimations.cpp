#include "ui/radial/CircularAnimations.h"

#include "engine/ui/Rect.h"

REGISTER_COMPONENT(CircleRaycastMask)

void ShrinkOrGrow::Initialize(vec2 size, float share) {
    const Ref<Rect> rect = Get<Rect>();
    RunByShare({[rect] { return vec4(*rect->Size, 0, 0); }, [rect](vec4 value) { rect->Size = vec2(value); }},
               vec4(size, 0, 0), share);
}

void IconAnimation::Initialize(vec2 anchorMin, vec2 anchorMax, float share) {
    const Ref<Rect> rect = Get<Rect>();
    RunByShare({[rect] { return vec4(*rect->AnchorMin, *rect->AnchorMax); },
                [rect](vec4 value) {
                    rect->AnchorMin = vec2(value);
                    rect->AnchorMax = vec2(value.z, value.w);
                }},
               vec4(anchorMin, anchorMax), share);
}

void Rotate::Initialize(Direction direction, float share) {
    RunByShare({[this] { return vec4(m_angle, 0, 0, 0); },
                [this](vec4 value) {
                    m_angle = value.x;
                    Host().SetLocalAngles({0, 0, m_angle});
                }},
               vec4(direction == Direction::Clockwise ? -360 : 360, 0, 0, 0), share);
}

void CircleRaycastMask::Describe(Kind& kind) { kind.Requires<Rect>(); }

bool CircleRaycastMask::Hits(vec2 pixel) const {
    const Ref<Rect> rect = Get<Rect>();
    return glm::length(rect->ToUnits(pixel) - rect->Box().Centre()) < rect->Width() / 2;
}

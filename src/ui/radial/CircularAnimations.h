#pragma once

#include "ui/animation/StepAnimation.h"

// What moves when the radial menu opens and closes, besides positions and colours.

// Size of a rect.
class ShrinkOrGrow : public StepAnimation {
public:
    void Initialize(vec2 size, float share);
};

// Anchors of a rect: which part of its parent it fills.
class IconAnimation : public StepAnimation {
public:
    void Initialize(vec2 anchorMin, vec2 anchorMax, float share);
};

// One full turn.
class Rotate : public StepAnimation {
public:
    enum class Direction { Clockwise, Anticlockwise };

    void Initialize(Direction direction, float share);

private:
    float m_angle = 0;
};

// Only the disc inside its rect catches touches.
class CircleRaycastMask : public Component {
public:
    bool Hits(vec2 pixel) const override;
    static void Describe(Kind& kind);
};

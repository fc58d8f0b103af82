#pragma once

#include "ui/animation/StepAnimation.h"

// Animations of the radial menu, in addition to those in Slide.h and Animations.h.

// Changes the size of a rect.
class ShrinkOrGrow : public StepAnimation {
public:
    void Initialize(vec2 size, float share);
};

// Changes the anchors of a rect, and thereby the part of its parent that it fills.
class IconAnimation : public StepAnimation {
public:
    void Initialize(vec2 anchorMin, vec2 anchorMax, float share);
};

// Rotates an object by 360 degrees.
class Rotate : public StepAnimation {
public:
    enum class Direction { Clockwise, Anticlockwise };

    void Initialize(Direction direction, float share);

private:
    float m_angle = 0;
};

// Limits the hit test of an object to the circle inside its rect.
class CircleRaycastMask : public Component {
public:
    bool Hits(vec2 pixel) const override;
    static void Describe(Kind& kind);
};

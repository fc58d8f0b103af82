#pragma once

#include "ui/animation/StepAnimation.h"

// Animations for objects that nobody taps while they move; for others see Slide. `share` is the fraction of the
// distance per fixed step: 0.1 means 10 steps, whatever the distance.

// Moves a rect by a distance along one axis.
class ControlFadeIn : public StepAnimation {
public:
    void Initialize(FadeDirection direction, float distance, float share);
};

// Changes the colour of the image, icon or text on its object.
class ColorTransition : public StepAnimation {
public:
    void Initialize(Colour color, float share = 0.1f);
};

// Changes the share of the window's width that a camera fills: the camera on its object or, if there is none, the main
// camera.
class ViewPortAnimation : public StepAnimation {
public:
    void Initialize(float width, float share);
};

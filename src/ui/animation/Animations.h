#pragma once

#include "ui/animation/StepAnimation.h"

// What changes by steps and is not tapped meanwhile; what can be tapped moves by Slide. `share` is the part of the way
// that each step takes: 0.1 means 10 steps, whatever the distance.

// Position, along one axis.
class ControlFadeIn : public StepAnimation {
public:
    void Initialize(FadeDirection direction, float distance, float share);
};

// Colour of the image, icon or text on its object.
class ColorTransition : public StepAnimation {
public:
    void Initialize(Colour color, float share = 0.1f);
};

// How much of the window's width a camera fills. It stands on the camera's object, or on any other for the main camera.
class ViewPortAnimation : public StepAnimation {
public:
    void Initialize(float width, float share);
};

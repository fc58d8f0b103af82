#pragma once

#include "ui/animation/StepAnimation.h"

// What can be moved by steps. `share` is the part of the way that each step takes: 0.1 means 10 steps, whatever the
// distance.

// Position, along one axis: drawers and panels that slide in and out.
class ControlFadeIn : public StepAnimation {
public:
    void Initialize(FadeDirection direction, float distance, float share);
};
using ControlFadeOut = ControlFadeIn;

class ControlMove : public StepAnimation {
public:
    void Initialize(vec2 position, float share = 0.05f);
};

// Height of its position, by units instead of a share: long ways take longer.
class PanelMove : public StepAnimation {
public:
    void Initialize(float position, float step = 8);
};

class HeightChange : public StepAnimation {
public:
    void Initialize(float height, float share);
};

class WidthChange : public StepAnimation {
public:
    void Initialize(float width, float share);
};

// Colour of the image, icon or text on its object.
class ColorTransition : public StepAnimation {
public:
    void Initialize(Colour color, float share = 0.1f);
};

// Distance between the rows of a grid.
class GridSpacingChange : public StepAnimation {
public:
    void Initialize(float spacing, float share);
};

// How much of the window's width a camera fills. It stands on the camera's object, or on any other for the main camera.
class ViewPortAnimation : public StepAnimation {
public:
    void Initialize(float width, float share);
};

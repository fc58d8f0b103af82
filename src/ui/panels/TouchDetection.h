#pragma once

#include "engine/input/Input.h"
#include "engine/scene/Kind.h"

// Raises an event for each press on its object.
class TouchDetection : public Component {
public:
    Event<Pointer> OnTouchDetected;

    void OnPress(const Pointer& pointer) override { OnTouchDetected.Raise(pointer); }
    static void Describe(Kind& kind);
};

// Raises an event after a long press on its object, by a finger or the mouse.
class TouchHoldDetection : public Component {
public:
    Event<vec2> OnHoldDetected;  // position in pixels
    float PressTime = 1;         // seconds until a press counts as long
    float MaxDelta = 20;         // pixels by which the pointer may move along each axis

    void AbortDetection() { m_pressed.reset(); }

    void OnPress(const Pointer& pointer) override;
    void OnRelease(const Pointer&) override { AbortDetection(); }
    void OnFrame() override;
    static void Describe(Kind& kind);

private:
    std::optional<Pointer> m_pressed;
    double m_endTime = 0;
};

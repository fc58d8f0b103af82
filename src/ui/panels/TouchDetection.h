#pragma once

#include "engine/input/Input.h"
#include "engine/scene/Kind.h"

// Tells of every press on its element.
class TouchDetection : public Component {
public:
    Event<Pointer> OnTouchDetected;

    void OnPress(const Pointer& pointer) override { OnTouchDetected.Raise(pointer); }
    static void Describe(Kind& kind);
};

// Tells when its element is held for a while by a finger, or the mouse, that stays in place.
class TouchHoldDetection : public Component {
public:
    Event<vec2> OnHoldDetected;  // where, in pixels
    float PressTime = 1;         // seconds
    float MaxDelta = 20;         // pixels, in either direction, that still count as staying

    void AbortDetection() { m_pressed.reset(); }

    void OnPress(const Pointer& pointer) override;
    void OnRelease(const Pointer&) override { AbortDetection(); }
    void OnFrame() override;
    static void Describe(Kind& kind);

private:
    std::optional<Pointer> m_pressed;
    double m_endTime = 0;
};

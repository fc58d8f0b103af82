#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

// Acts only when it is held: a ring around it fills meanwhile. Letting go earlier empties the ring.
class CircleLoadButton : public Component {
public:
    Event<> OnClicked;   // the ring is full
    Event<> OnTooShort;  // it was let go before
    Ref<Image> Ring;

    void ResetCircle();

    void OnCreate() override { ResetCircle(); }
    void OnPress(const Pointer&) override;
    void OnRelease(const Pointer& pointer) override;
    static void Describe(Kind& kind);

private:
    Routine LoadCircle();

    Started m_filling;
};

#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

// A button that must be held until the ring around it has filled. Releasing it earlier empties the ring.
class CircleLoadButton : public Component {
public:
    Event<> OnClicked;   // the button was held until the ring was full
    Event<> OnTooShort;  // the button was released before the ring was full
    Ref<Image> Ring;

    void ResetCircle();

    void OnCreate() override { ResetCircle(); }
    void OnPress(const Pointer&) override;
    void OnRelease(const Pointer& pointer) override;
    static void Describe(Kind& kind);

private:
    Routine LoadCircle();

    RoutineHandle m_filling;
};

#pragma once

#include "engine/scene/Kind.h"

// Raises OnButtonPress in every fixed step while its object is pressed, for buttons that move a camera.
class RepeatedButtonClick : public Component {
public:
    Event<> OnButtonPress;

    void OnPress(const Pointer&) override { m_pressing = true; }
    void OnRelease(const Pointer&) override { m_pressing = false; }
    void OnFixedStep() override;

private:
    bool m_pressing = false;
};

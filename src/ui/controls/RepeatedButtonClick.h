#pragma once

#include "engine/scene/Kind.h"

// Raises its event in every fixed step from the press to the release: buttons that count while they are held.
class RepeatedButtonClick : public Component {
public:
    Event<> OnButtonPress;

    void OnPress(const Pointer&) override { m_pressing = true; }
    void OnRelease(const Pointer&) override { m_pressing = false; }
    void OnFixedStep() override;

private:
    bool m_pressing = false;
};

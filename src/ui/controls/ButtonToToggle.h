#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Toggle.h"

// A button that flips a toggle: one that stands on it, unless it is told another one.
class ButtonToToggle : public Component {
public:
    Ref<Toggle> Target;

    void OnCreate() override;
    static void Describe(Kind& kind);
};

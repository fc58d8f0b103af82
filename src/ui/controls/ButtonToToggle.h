#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Toggle.h"

// A button that flips the toggle `Target`; if none is set, the first toggle below its object.
class ButtonToToggle : public Component {
public:
    Ref<Toggle> Target;

    void OnCreate() override;
    static void Describe(Kind& kind);
};

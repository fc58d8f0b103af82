#pragma once

#include "engine/ui/Toggle.h"

// Gives its image one colour while a toggle is on, and another while it is off.
class ToggleColorSwitcher : public Component {
public:
    Ref<class Toggle> Toggle;
    Colour ActiveColor, InactiveColor;

    void SetColor(bool active);

    void OnCreate() override;
    static void Describe(Kind& kind);
};

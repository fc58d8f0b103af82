#pragma once

#include "engine/ui/Toggle.h"

// Gives its image, icon or text one colour while a toggle is on, and another while it is off:
//     <Icon icon="filter" components="ToggleColorSwitcher" ToggleColorSwitcher.toggle=".."
//     ToggleColorSwitcher.active-color="go"/>
class ToggleColorSwitcher : public Component {
public:
    Ref<class Toggle> Toggle;
    Colour ActiveColor, InactiveColor;

    void SetColor(bool active);

    void OnStart() override { OnLateFrame(); }  // before it is first drawn
    void OnLateFrame() override;
    static void Describe(Kind& kind);
};

#include "ui/panels/ToggleColorSwitcher.h"

REGISTER_COMPONENT(ToggleColorSwitcher)

void ToggleColorSwitcher::Describe(Kind& kind) {
    kind.Requires<Rect>();
    kind.Property("toggle", &ToggleColorSwitcher::Toggle);
    kind.Property("active-color", &ToggleColorSwitcher::ActiveColor);
    kind.Property("inactive-color", &ToggleColorSwitcher::InactiveColor);
}

// Asks each time, as a toggle that shows a stored value raises no event.
void ToggleColorSwitcher::OnLateFrame() {
    if (Toggle) SetColor(Toggle->On);
}

void ToggleColorSwitcher::SetColor(bool active) {
    if (const Ref<Graphic> graphic = Get<Graphic>()) graphic->Color = active ? ActiveColor : InactiveColor;
}

#include "ui/panels/ToggleColorSwitcher.h"

REGISTER_COMPONENT(ToggleColorSwitcher)

void ToggleColorSwitcher::Describe(Kind& kind) {
    kind.Requires<Rect>();
    kind.Property("toggle", &ToggleColorSwitcher::Toggle);
    kind.Property("active-color", &ToggleColorSwitcher::ActiveColor);
    kind.Property("inactive-color", &ToggleColorSwitcher::InactiveColor);
}

void ToggleColorSwitcher::OnCreate() {
    if (!Toggle) return;
    Toggle->OnChange.Add(this, &ToggleColorSwitcher::SetColor);
    SetColor(Toggle->On);
}

void ToggleColorSwitcher::SetColor(bool active) {
    if (const Ref<Graphic> graphic = Get<Graphic>()) graphic->Color = active ? ActiveColor : InactiveColor;
}

#include "ui/entry/ZahleneingabeButton.h"

REGISTER_COMPONENT(ZahleneingabeButton)

void ZahleneingabeButton::Describe(Kind& kind) {
    kind.Requires<Button>();
    kind.Property("value", &ZahleneingabeButton::Value);
}

void ZahleneingabeButton::OnPress(const Pointer&) {
    if (Get<Button>()->Interactable) OnButtonClicked.Raise(Value);
}

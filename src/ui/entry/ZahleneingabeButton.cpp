#include "ui/entry/ZahleneingabeButton.h"

REGISTER_COMPONENT(ZahleneingabeButton)

void ZahleneingabeButton::Describe(Kind& kind) {
    kind.Brings<Button>();
    kind.Property("value", &ZahleneingabeButton::Value);
}

void ZahleneingabeButton::OnCreate() {
    const Ref<Button> button = Get<Button>();
    button->TapsInOrder = true;
    button->OnClick.Add(this, [this] { OnButtonClicked.Raise(Value); });
}

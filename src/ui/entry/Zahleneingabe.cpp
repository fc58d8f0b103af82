#include "ui/entry/Zahleneingabe.h"

#include "ui/entry/KeypadPopUp.h"

REGISTER_COMPONENT(Zahleneingabe)

void Zahleneingabe::Describe(Kind& kind) { kind.Requires<KeypadPopUp>(); }

void Zahleneingabe::OnCreate() {
    const Ref<KeypadPopUp> keypad = Get<KeypadPopUp>();
    keypad->OnOkButtonClicked.Add(this, [this] { OnValueChanged.Raise(Get<KeypadPopUp>()->Value()); });
    keypad->OnCancelButtonClicked.Add(this, [this] { OnCanceled.Raise(); });
}

void Zahleneingabe::ShowEingabePanel(double value, InputType type, int maxDigits) {
    Get<KeypadPopUp>()->Field = Field;
    if (!Get<KeypadPopUp>()->Show(value, type, maxDigits)) OnCanceled.Raise();
}

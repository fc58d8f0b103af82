#include "ui/entry/Zahleneingabe.h"

#include <cmath>

#include "ui/entry/KeypadPopUp.h"

REGISTER_COMPONENT(Zahleneingabe)

void Zahleneingabe::Describe(Kind& kind) { kind.Brings<KeypadPopUp>(); }

void Zahleneingabe::OnCreate() {
    const Ref<KeypadPopUp> keypad = Get<KeypadPopUp>();
    keypad->OnOkButtonClicked.Add(this, &Zahleneingabe::ChangeValue);
    keypad->OnCancelButtonClicked.Add(this, [this] { OnCanceled.Raise(); });
}

void Zahleneingabe::ShowEingabePanel(double value, InputType type, int maxDigits) {
    m_inputType = type;
    if (type == InputType::Integer) value = std::trunc(value);
    if (type == InputType::Percent) maxDigits = 3;
    Get<KeypadPopUp>()->Field = Field;
    if (!Get<KeypadPopUp>()->Show(value, type, maxDigits)) OnCanceled.Raise();
}

void Zahleneingabe::ChangeValue() {
    const double value = Get<KeypadPopUp>()->Value();
    // A division may have left decimals.
    OnValueChanged.Raise(m_inputType == InputType::Integer ? std::trunc(value) : value);
}

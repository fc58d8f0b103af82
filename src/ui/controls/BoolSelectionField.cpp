#include "ui/controls/BoolSelectionField.h"

REGISTER_COMPONENT(BoolSelectionField)

void BoolSelectionField::Describe(Kind& kind) { kind.Requires<Button>(); }

void BoolSelectionField::OnCreate() { Get<Button>()->OnClick.Add(this, &BoolSelectionField::ButtonClicked); }

void BoolSelectionField::SetValue(bool value) {
    if (value == m_value) return;
    m_value = value;
    if (const auto off = TryFind("Trigger/Off")) off->Active = !value;
    if (const auto on = TryFind("Trigger/On")) on->Active = value;
    OnPropertyChanged.Raise(value);
}

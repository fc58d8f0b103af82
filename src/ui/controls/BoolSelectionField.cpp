#include "ui/controls/BoolSelectionField.h"

REGISTER_COMPONENT(BoolSelectionField)

void BoolSelectionField::Describe(Kind& kind) { kind.Brings<Button>(); }

void BoolSelectionField::OnCreate() { Get<Button>()->OnClick.Add(this, &BoolSelectionField::ButtonClicked); }

void BoolSelectionField::SetValue(bool value) {
    if (value == m_value) return;
    m_value = value;
    if (const auto off = Find("Trigger/Off")) off->Active = !value;
    if (const auto on = Find("Trigger/On")) on->Active = value;
    OnPropertyChanged.Raise(value);
}

#include "ui/controls/CounterPanel.h"

#include <algorithm>

REGISTER_COMPONENT(CounterPanel)

void CounterPanel::Describe(Kind& kind) {
    kind.Requires<Rect>();
    kind.Property("use-custom-values", &CounterPanel::UseCustomValues);
    kind.Property("min", &CounterPanel::MinValue);
    kind.Property("max", &CounterPanel::MaxValue);
    kind.Property("start", &CounterPanel::StartValue);
    kind.Property("remove-button", &CounterPanel::RemoveButton);
    kind.Property("add-button", &CounterPanel::AddButton);
}

void CounterPanel::OnCreate() {
    m_selectedValue = std::clamp(StartValue, MinValue, std::max(MinValue, MaxValue));
    if (!AddButton) AddButton = TryFind<Button>("ButtonAdd");
    if (!RemoveButton) RemoveButton = TryFind<Button>("ButtonRemove");
    if (AddButton) AddButton->OnClick.Add(this, &CounterPanel::OnAddButtonClicked);
    if (RemoveButton) RemoveButton->OnClick.Add(this, &CounterPanel::OnRemoveButtonClicked);
    m_selectionField = TryFind<SelectionField>("ButtonCenter");
    if (!m_selectionField) return;
    if (!UseCustomValues) ListNumbers();
    m_selectionField->OnPropertyChanged.Add(this, &CounterPanel::OnValueChanged);
}

void CounterPanel::ListNumbers() {
    PropertyList numbers;
    for (int number = MinValue; number <= MaxValue; ++number)
        numbers.push_back(std::make_shared<FieldProperty>(number));
    m_selectionField->SetList(std::move(numbers));
    m_selectionField->SetValue(m_selectedValue);
}

void CounterPanel::SetCustomValues(PropertyList properties) {
    if (!m_selectionField) return;
    m_selectionField->SetList(std::move(properties));
    if (m_selectionField->Properties().empty()) return;
    m_selectionField->SetValue(StartValue);
    m_selectionField->SetProperty(m_selectionField->SelectedProperty());
}

void CounterPanel::SetValue(int value) {
    if (value == m_selectedValue || !m_selectionField) return;
    const PropertyList& properties = m_selectionField->Properties();
    const int index = IndexOfValue(properties, value);
    if (index < 0) return;
    m_selectedValue = value;
    m_selectionField->SetPropertyWithoutEvent(properties[index]);
}

void CounterPanel::ShowStored(int value) {
    if (value > MaxValue && m_selectionField) {
        MaxValue = value;
        ListNumbers();
    }
    SetValue(value);
}

void CounterPanel::ShowSelection() {
    if (m_selectionField) m_selectionField->ShowSelection();
}

void CounterPanel::StepTo(int value) {
    if (value < MinValue || value > MaxValue || !m_selectionField) return;
    const PropertyList& properties = m_selectionField->Properties();
    if (const int index = IndexOfValue(properties, value); index >= 0) m_selectionField->SetProperty(properties[index]);
}

void CounterPanel::OnValueChanged(std::shared_ptr<FieldProperty> property) {
    if (!property->value.Is<int>() || property->value.As<int>() == m_selectedValue) return;
    m_selectedValue = property->value.As<int>();
    OnSelectedValueChanged.Raise(m_selectedValue);
}

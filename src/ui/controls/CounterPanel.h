#pragma once

#include "ui/controls/SelectionField.h"

// A whole number with a minus and a plus button; tapping the number opens a picker. The storey selector is one, with
// entries of its own.
class CounterPanel : public Component {
public:
    Event<int> OnSelectedValueChanged;

    bool UseCustomValues = false;  // the owner calls SetCustomValues
    int MinValue = 1, MaxValue = 10, StartValue = 1;

    void SetCustomValues(PropertyList properties);  // their values are whole numbers; chooses the start value
    void SetValue(int value);                       // in silence
    void ShowStored(int value);                     // the same; a value beyond the highest raises that
    int SelectedValue() const { return m_selectedValue; }
    void ShowSelection();

    void OnCreate() override;
    static void Describe(Kind& kind);

private:
    void OnAddButtonClicked() { StepTo(m_selectedValue + 1); }
    void OnRemoveButtonClicked() { StepTo(m_selectedValue - 1); }
    void ListNumbers();
    void StepTo(int value);
    void OnValueChanged(std::shared_ptr<FieldProperty> property);

    Ref<SelectionField> m_selectionField;
    int m_selectedValue = 1;
};

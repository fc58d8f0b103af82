#pragma once

#include "ui/controls/SelectionField.h"

// An integer with a minus and a plus button; a tap on the number opens a picker. The storey selector is a CounterPanel
// with custom entries.
class CounterPanel : public Component {
public:
    Event<int> OnSelectedValueChanged;

    bool UseCustomValues = false;  // the owner sets the entries by SetCustomValues
    int MinValue = 1, MaxValue = 10, StartValue = 1;
    Ref<Button> RemoveButton, AddButton;  // minus and plus; default: the children ButtonRemove and ButtonAdd

    void SetCustomValues(PropertyList properties);  // the value of each entry must be an int; selects StartValue
    void SetValue(int value);                       // raises no event; ignores a value that is not in the list
    void ShowStored(int value);                     // like SetValue, but first extends the list up to `value`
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

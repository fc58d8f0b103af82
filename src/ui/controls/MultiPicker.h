#pragma once

#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "ui/controls/FieldProperty.h"

// A row of the check-box picker; all of it can be tapped.
class MultiPickerButton : public Component {
public:
    Event<bool, std::shared_ptr<FieldProperty>> OnSelectionChanged;

    void Show(std::shared_ptr<FieldProperty> property);
    void SetSelected(bool selected);  // in silence
    void SetToggleInteractable(bool interactable);

    void OnCreate() override;
    static void Describe(Kind& kind);

private:
    std::shared_ptr<FieldProperty> m_property;
    Ref<Toggle> m_toggle;
};

// Shows all entries of a list with a check box each. When unticking brings them down to the least number, the ticked
// ones are locked until another one is ticked.
class MultiPicker : public Component {
public:
    int MinSelectedButtons = 0;

    void SetList(PropertyList properties);  // what was ticked and is in the new list stays ticked
    void SelectProperties(const PropertyList& properties);
    const PropertyList& SelectedProperties() const { return m_selectedProperties; }  // in the order of ticking

    static void Describe(Kind& kind);

private:
    void ButtonSelectionChanged(bool selected, std::shared_ptr<FieldProperty> property);
    bool IsLeast() const { return int(m_selectedProperties.size()) == MinSelectedButtons; }
    void SetSelectedInteractable(bool interactable);

    std::vector<Ref<MultiPickerButton>> m_buttons;
    PropertyList m_properties;
    PropertyList m_selectedProperties;
};

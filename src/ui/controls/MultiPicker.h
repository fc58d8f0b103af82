#pragma once

#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "ui/controls/FieldProperty.h"

// A row of a MultiPicker: a check box with a caption. A tap on either flips the check box.
class MultiPickerButton : public Component {
public:
    Event<bool, std::shared_ptr<FieldProperty>> OnSelectionChanged;

    void Show(std::shared_ptr<FieldProperty> property);
    void SetSelected(bool selected);  // raises no event
    void SetToggleInteractable(bool interactable);

    void OnCreate() override;
    static void Describe(Kind& kind);

private:
    std::shared_ptr<FieldProperty> m_property;
    Ref<Toggle> m_toggle;
};

// A list with a check box for each entry. Once the user has unticked all but MinSelectedButtons entries, these are
// locked until another entry is ticked.
class MultiPicker : public Component {
public:
    int MinSelectedButtons = 0;
    int MaxVisibleButtons = 6;  // with more entries, the list scrolls

    void SetList(PropertyList properties);  // entries that are also in the new list stay ticked
    void SelectProperties(const PropertyList& properties);
    const PropertyList& SelectedProperties() const { return m_selectedProperties; }  // in the order of ticking

    static void Describe(Kind& kind);

private:
    void ButtonSelectionChanged(bool selected, std::shared_ptr<FieldProperty> property);
    bool IsAtMinimum() const { return int(m_selectedProperties.size()) == MinSelectedButtons; }
    void SetSelectedInteractable(bool interactable);

    std::vector<Ref<MultiPickerButton>> m_buttons;
    PropertyList m_properties;
    PropertyList m_selectedProperties;
};

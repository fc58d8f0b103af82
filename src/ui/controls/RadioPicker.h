#pragma once

#include "engine/ui/Rect.h"
#include "ui/controls/TypeAhead.h"

// A row of a RadioPicker: text, optional picture, and a mark if it is selected.
class RadioPickerButton : public Component {
public:
    Event<Ref<RadioPickerButton>> OnButtonClicked;

    void Show(const FieldProperty& property);
    void SetMark(bool active);

    void OnCreate() override;
    static void Describe(Kind& kind);
};

// A list with one marked entry, which selection fields show in a pop-up. The arrow keys move the mark, and typing moves
// it to the entry that begins with the typed text.
class RadioPicker : public Component {
public:
    Event<> OnPropertyChanged;  // raised for the marked entry too, if it is tapped again

    void SetList(PropertyList list);  // marks the first entry without raising OnPropertyChanged
    void SelectIndex(int index);
    void SelectProperty(const std::shared_ptr<FieldProperty>& property) { SelectIndex(IndexOf(m_dataList, property)); }

    int SelectedIndex() const { return m_selectedIndex; }
    std::shared_ptr<FieldProperty> SelectedProperty() const;

    bool OnStroke(const Stroke& stroke) override;
    static void Describe(Kind& kind);

private:
    void SelectionButtonClicked(Ref<RadioPickerButton> button);
    bool Mark(int index);

    std::vector<Ref<RadioPickerButton>> m_buttons;
    PropertyList m_dataList;
    int m_selectedIndex = -1;
    TypeAhead m_typeAhead;
};

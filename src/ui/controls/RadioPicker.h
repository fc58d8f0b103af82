#pragma once

#include "engine/ui/Rect.h"
#include "ui/controls/Typed.h"

// A row of the radio picker: text, picture, and a mark if it is the chosen one.
class RadioPickerButton : public Component {
public:
    Event<Ref<RadioPickerButton>> OnButtonClicked;

    void Show(const FieldProperty& property);
    void SetMark(bool active);

    void OnCreate() override;
    static void Describe(Kind& kind);
};

// Shows all entries of a list, one of them marked. Selection fields show it in a pop-up. The arrow keys move the mark,
// and so does typing.
class RadioPicker : public Component {
public:
    Event<> OnPropertyChanged;  // also when the marked row is tapped again

    void SetList(PropertyList list);  // marks the first entry in silence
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
    Typed m_typed;
};

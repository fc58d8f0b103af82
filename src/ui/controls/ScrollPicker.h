#pragma once

#include "ui/controls/ScrollList.h"
#include "ui/controls/TypeAhead.h"

// A wheel picker with the entries of a list. Selection fields show it in a pop-up; the date picker consists of three.
class ScrollPicker : public Component {
public:
    Event<> OnPropertyChanged;
    Event<int> OnIndexChanged;  // raised after OnPropertyChanged

    // Selects the first entry without raising events. A large picker shows five rows, a small one three.
    void SetList(PropertyList list, bool largePicker);
    // Selecting an entry raises both events, even if it is selected already.
    void SelectIndex(int index);
    void SelectProperty(const std::shared_ptr<FieldProperty>& property) { SelectIndex(IndexOf(m_dataList, property)); }
    void SelectValue(const FieldValue& value) { SelectIndex(IndexOfValue(m_dataList, value)); }

    // The selection. If the wheel is still turning, it stops first.
    int SelectedIndex();
    std::shared_ptr<FieldProperty> SelectedProperty();
    FieldValue SelectedValue();

    float GetMaxWidth();  // width that the widest row needs

    void OnCreate() override;
    void OnSelect() override { m_typeAhead = {}; }
    bool OnStroke(const Stroke& stroke) override;  // typing selects the entry that begins with the text
    static void Describe(Kind& kind);

private:
    Ref<ScrollList> m_scrollList;
    Ref<Rect> m_content;
    std::vector<Ref<ScrollPickerButton>> m_buttons;
    PropertyList m_dataList;
    int m_selectedIndex = -1;
    TypeAhead m_typeAhead;
};

#pragma once

#include "ui/controls/ScrollList.h"
#include "ui/controls/Typed.h"

// A reel of entries; the chosen one stands in the middle. Shown in a pop-up by selection fields; the date picker has
// three.
class ScrollPicker : public Component {
public:
    Event<> OnPropertyChanged;
    Event<int> OnIndexChanged;  // after the other

    // Five rows are seen instead of three if it is large. Chooses the first entry in silence.
    void SetList(PropertyList list, bool largePicker);
    // These raise the events, also for the entry that is chosen already.
    void SelectIndex(int index);
    void SelectProperty(const std::shared_ptr<FieldProperty>& property) { SelectIndex(IndexOf(m_dataList, property)); }
    void SelectValue(const FieldValue& value) { SelectIndex(IndexOfValue(m_dataList, value)); }

    // What stands in the middle now, also while the reel still turns.
    int SelectedIndex();
    std::shared_ptr<FieldProperty> SelectedProperty();
    FieldValue SelectedValue();

    float GetMaxWidth();  // of the rows

    void OnCreate() override;
    void OnSelect() override { m_typed = {}; }
    bool OnStroke(const Stroke& stroke) override;  // a long way, such as to a year, is typed
    static void Describe(Kind& kind);

private:
    Ref<ScrollList> m_scrollList;
    Ref<Rect> m_content;
    std::vector<Ref<ScrollPickerButton>> m_buttons;
    PropertyList m_dataList;
    int m_selectedIndex = -1;
    Typed m_typed;
};

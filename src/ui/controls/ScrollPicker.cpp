#include "ui/controls/ScrollPicker.h"

#include "engine/input/Input.h"
#include "engine/ui/Ui.h"

REGISTER_COMPONENT(ScrollPicker)

void ScrollPicker::Describe(Kind& kind) { kind.Requires<Rect>(); }

void ScrollPicker::OnCreate() {
    m_scrollList = TryFind<ScrollList>("ScrollPanel");
    m_content = TryFind<Rect>("ScrollPanel/ContentPanel");
    if (!m_scrollList) return;
    m_scrollList->OnIndexChanged.Add(this, [this](int index) {
        m_typeAhead = {};
        SelectIndex(index);
    });
}

void ScrollPicker::SetList(PropertyList list, bool largePicker) {
    if (list.empty() || !m_scrollList || !m_content) return;
    m_dataList = std::move(list);
    m_buttons = ScrollPickerButton::Fill(*m_content, m_dataList, largePicker ? 2 : 1);
    m_scrollList->Initialize(ScrollPickerButton::HEIGHT, m_buttons);
    m_scrollList->ShowIndex(0);
    m_selectedIndex = 0;
}

void ScrollPicker::SelectIndex(int index) {
    if (index < 0 || index >= int(m_dataList.size())) return;
    m_selectedIndex = index;
    m_scrollList->ShowIndex(index);
    OnPropertyChanged.Raise();
    OnIndexChanged.Raise(index);
}

// Beside other wheels, as in a date picker, only the one with the focus takes typed text.
bool ScrollPicker::OnStroke(const Stroke& stroke) {
    const Ref<Object> selected = Ui::Selected();
    const Ref<ScrollPicker> touched = selected ? selected->Above<ScrollPicker>() : nullptr;
    if (touched && touched != this) return false;
    const int typed = m_typeAhead.Take(stroke, m_dataList, m_selectedIndex);
    SelectIndex(typed);
    return typed >= 0;
}

int ScrollPicker::SelectedIndex() {
    if (m_scrollList) m_scrollList->Settle();
    return m_selectedIndex;
}

std::shared_ptr<FieldProperty> ScrollPicker::SelectedProperty() {
    const int index = SelectedIndex();
    return index < 0 ? nullptr : m_dataList[index];
}

FieldValue ScrollPicker::SelectedValue() {
    const auto property = SelectedProperty();
    return property ? property->value : FieldValue();
}

float ScrollPicker::GetMaxWidth() {
    float width = 0;
    for (const auto& button : m_buttons) width = std::max(width, button->GetWidth());
    return width;
}

#include "ui/controls/ScrollPicker.h"

#include <algorithm>

#include "engine/input/Input.h"

REGISTER_COMPONENT(ScrollPicker)

void ScrollPicker::Describe(Kind& kind) { kind.Brings<Rect>(); }

void ScrollPicker::OnCreate() {
    m_scrollList = TryFind<ScrollList>("ScrollPanel");
    m_content = TryFind<Rect>("ScrollPanel/ContentPanel");
    if (!m_scrollList) return;
    m_scrollList->OnIndexChanged.Add(this, &ScrollPicker::SelectIndex);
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
    m_typed.clear();
    m_scrollList->ShowIndex(index);
    OnPropertyChanged.Raise();
    OnIndexChanged.Raise(index);
}

// A long way, such as to a year, is typed. Only the whole entry counts: a year that is not on offer chooses no other.
bool ScrollPicker::OnStroke(const Stroke& stroke) {
    if (stroke.Is(Key::Backspace) && !m_typed.empty()) {
        m_typed.pop_back();
        return true;
    }
    if (stroke.text.empty()) return false;
    std::string typed = m_typed + stroke.text;
    const auto begins = [&](const auto& entry) { return entry->i18n_text.Text().starts_with(typed); };
    if (std::ranges::none_of(m_dataList, begins)) typed = stroke.text;
    const auto found =
        std::ranges::find_if(m_dataList, [&](const auto& entry) { return entry->i18n_text.Text() == typed; });
    if (found != m_dataList.end()) SelectIndex(int(found - m_dataList.begin()));
    m_typed = typed;
    return true;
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

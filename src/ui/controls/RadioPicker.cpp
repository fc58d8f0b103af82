#include "ui/controls/RadioPicker.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Layout.h"
#include "ui/I18nText.h"

REGISTER_COMPONENT(RadioPicker)
REGISTER_COMPONENT(RadioPickerButton)

namespace {

constexpr float CHOICE_HEIGHT = 46;

}

// --- Row

void RadioPickerButton::Describe(Kind& kind) { kind.Requires<Button>(); }

void RadioPickerButton::OnCreate() {
    Get<Button>()->OnClick.Add(this, [this] { OnButtonClicked.Raise(this); });
}

void RadioPickerButton::Show(const FieldProperty& property) {
    Find<I18nText>("Text")->i18n_text = property.i18n_text;
    const Ref<Image> image = Find<Image>("Image");
    image->Sprite = property.image;
    image->Host().Active = bool(property.image);
}

void RadioPickerButton::SetMark(bool active) { Find("Toggle/Checkmark")->Active = active; }

// --- Picker

void RadioPicker::Describe(Kind& kind) { kind.Requires<VerticalLayout>(); }

void RadioPicker::SetList(PropertyList list) {
    if (list.empty()) return;
    for (const auto& button : m_buttons) DestroyNow(button->Host());
    m_buttons.clear();
    m_dataList = std::move(list);
    const auto row = Load<Template>("Prefabs/GUI/Controls/RadioPickerButton");
    for (const auto& property : m_dataList) {
        const auto button = Scene::Create(*row, Host())->Get<RadioPickerButton>();
        button->Show(*property);
        button->OnButtonClicked.Add(this, &RadioPicker::SelectionButtonClicked);
        m_buttons.push_back(button);
    }
    m_selectedIndex = -1;
    Mark(0);
    const Ref<Rect> rect = Get<Rect>();
    rect->Size = {rect->Size->x, CHOICE_HEIGHT * float(m_buttons.size())};
    rect->At = vec2(0);
}

void RadioPicker::SelectIndex(int index) {
    if (Mark(index)) OnPropertyChanged.Raise();
}

void RadioPicker::SelectionButtonClicked(Ref<RadioPickerButton> button) {
    SelectIndex(int(std::ranges::find(m_buttons, button) - m_buttons.begin()));
}

// Enter selects the marked entry, unless the pop-up has an OK button for that.
bool RadioPicker::OnStroke(const Stroke& stroke) {
    const int step = stroke.Is(Key::Down) ? 1 : stroke.Is(Key::Up) ? -1 : 0;
    const bool chooses = stroke.Is(Key::Enter) && !OnPropertyChanged.Empty();
    const int typed = m_typeAhead.Take(stroke, m_dataList, m_selectedIndex);
    if (step != 0) {
        m_typeAhead = {};
        Mark(m_selectedIndex + step);
    }
    if (typed >= 0) Mark(typed);
    if (chooses) OnPropertyChanged.Raise();
    return step != 0 || typed >= 0 || chooses;
}

bool RadioPicker::Mark(int index) {
    if (index < 0 || index >= int(m_buttons.size())) return false;
    if (m_selectedIndex >= 0) m_buttons[m_selectedIndex]->SetMark(false);
    m_buttons[index]->SetMark(true);
    m_selectedIndex = index;
    return true;
}

std::shared_ptr<FieldProperty> RadioPicker::SelectedProperty() const {
    return m_selectedIndex < 0 ? nullptr : m_dataList[m_selectedIndex];
}

#include "ui/controls/MultiPicker.h"

#include <algorithm>

#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Button.h"
#include "ui/I18nText.h"
#include "ui/controls/ButtonToToggle.h"

REGISTER_COMPONENT(MultiPicker)
REGISTER_COMPONENT(MultiPickerButton)

namespace {

constexpr float OPTION_HEIGHT = 50, MARGINS = 20;

}

// --- Row

void MultiPickerButton::Describe(Kind& kind) { kind.Requires<ButtonToToggle>(); }

void MultiPickerButton::OnCreate() {
    m_toggle = Find<Toggle>("Checkbox");
    m_toggle->OnChange.Add(this, [this](bool selected) { OnSelectionChanged.Raise(selected, m_property); });
}

void MultiPickerButton::Show(std::shared_ptr<FieldProperty> property) {
    m_property = std::move(property);
    Find<I18nText>("Title")->i18n_text = m_property->i18n_text;
}

void MultiPickerButton::SetSelected(bool selected) { m_toggle->SetSilently(selected); }

void MultiPickerButton::SetToggleInteractable(bool interactable) {
    m_toggle->Interactable = interactable;
    Get<Button>()->Interactable = interactable;
}

// --- Picker

void MultiPicker::Describe(Kind& kind) {
    kind.Requires<ScrollView>();
    kind.Property("min-selected", &MultiPicker::MinSelectedButtons);
    kind.Property("max-visible", &MultiPicker::MaxVisibleButtons);
}

void MultiPicker::SetList(PropertyList properties) {
    const Ref<ScrollView> view = Get<ScrollView>();
    if (properties.empty() || !view->Content) return;
    for (const auto& button : m_buttons) DestroyNow(button->Host());
    m_buttons.clear();
    m_properties = std::move(properties);
    std::erase_if(m_selectedProperties, [&](const auto& selected) { return IndexOf(m_properties, selected) < 0; });

    const auto row = Load<Template>("Prefabs/GUI/Controls/MultiPickerButton");
    for (const auto& property : m_properties) {
        const auto button = Scene::Create(*row, view->Content->Host())->Get<MultiPickerButton>();
        button->Show(property);
        button->SetSelected(IndexOf(m_selectedProperties, property) >= 0);
        button->OnSelectionChanged.Add(this, &MultiPicker::ButtonSelectionChanged);
        m_buttons.push_back(button);
    }
    SetSelectedInteractable(!IsAtMinimum());
    const int rows = int(m_buttons.size());
    view->Enabled = rows > MaxVisibleButtons;
    const Ref<Rect> rect = Get<Rect>();
    rect->Size = {rect->Size->x, float(std::min(rows, MaxVisibleButtons)) * OPTION_HEIGHT + MARGINS};
}

void MultiPicker::SelectProperties(const PropertyList& properties) {
    for (const auto& property : properties) {
        const int index = IndexOf(m_properties, property);
        if (index < 0) continue;
        m_buttons[index]->SetSelected(true);
        if (IndexOf(m_selectedProperties, property) < 0) m_selectedProperties.push_back(property);
    }
    SetSelectedInteractable(!IsAtMinimum());
}

void MultiPicker::ButtonSelectionChanged(bool selected, std::shared_ptr<FieldProperty> property) {
    if (selected)
        m_selectedProperties.push_back(property);
    else
        std::erase(m_selectedProperties, property);
    SetSelectedInteractable(selected || !IsAtMinimum());  // a box that was ticked by mistake can be unticked
}

void MultiPicker::SetSelectedInteractable(bool interactable) {
    for (const auto& property : m_selectedProperties)
        m_buttons[IndexOf(m_properties, property)]->SetToggleInteractable(interactable);
}

#include "ui/panels/ButtonPanel.h"

#include <algorithm>

#include "engine/resources/Load.h"
#include "engine/resources/ResourceText.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Ui.h"

REGISTER_COMPONENT(PanelButton)
REGISTER_COMPONENT(ButtonPanel)

void PanelButton::Describe(Kind& kind) { kind.Requires<Button>(); }

void PanelButton::SetActive(bool active) { Find("Active")->Active = active; }

void ButtonPanel::Describe(Kind& kind) {
    kind.Requires<Rect>();
    kind.Property("buttons", &ButtonPanel::Buttons);
    kind.Property("picture", &ButtonPanel::Picture);
}

void ButtonPanel::Initialize(const std::vector<PanelButtonProperties>& buttons) {
    if (buttons.empty()) return;
    if (!Buttons) Buttons = Load<Template>("Prefabs/GUI/Controls/PanelButton");
    for (const auto& button : m_buttons) DestroyNow(button->Host());
    m_buttons.clear();
    for (const PanelButtonProperties& properties : buttons) {
        const auto object = Scene::Create(*Buttons, Host());
        object->Name = "Button" + properties.name;
        object->Find<Image>("Image")->Sprite = properties.image;
        object->Find<Image>("Image")->Color = properties.imageColor;
        const auto button = object->Get<PanelButton>();
        button->Value = properties.value;
        button->Get<Button>()->OnClick.Add(this, [this, button] { PanelButtonClicked(button); });
        m_buttons.push_back(button);
    }
}

void ButtonPanel::SetValue(const FieldValue& value) {
    const auto found = std::ranges::find_if(m_buttons, [&](const auto& button) { return button->Value == value; });
    Activate(found == m_buttons.end() ? nullptr : *found);
}

void ButtonPanel::PanelButtonClicked(Ref<PanelButton> button) {
    Ui::Select(m_buttons.back()->Host());  // so that Tab leads to the control after the panel
    if (button == m_activeButton) return;
    Activate(button);
    OnActiveButtonChanged.Raise(button->Value);
}

void ButtonPanel::Activate(Ref<PanelButton> button) {
    if (m_activeButton) m_activeButton->SetActive(false);
    m_activeButton = button;
    if (!button) return;
    button->SetActive(true);
    if (Picture) Picture->Sprite = *button->Find<Image>("Image")->Sprite;
}

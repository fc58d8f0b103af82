#include "ui/controls/ControllerButton.h"

#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Button.h"

REGISTER_COMPONENT(ControllerButton)

void ControllerButton::Describe(Kind& kind) { kind.Requires<Button>(); }

Ref<ControllerButton> ControllerButton::Make(Ref<Object> parent, const std::string& name, std::shared_ptr<Sprite> icon,
                                             FieldValue value) {
    const auto object = Scene::Create(*Load<Template>("Prefabs/GUI/Controls/ControllerButton"), parent);
    object->Name = "Button" + name;
    object->Find("Icon")->Active = bool(icon);
    object->Find<Image>("Icon/Image")->Sprite = std::move(icon);
    const Ref<ControllerButton> button = object->Get<ControllerButton>();
    button->m_value = std::move(value);
    return button;
}

void ControllerButton::OnCreate() {
    Get<Button>()->OnClick.Add(this, [this] { OnControllerButtonClicked.Raise(m_value); });
}

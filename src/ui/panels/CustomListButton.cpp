#include "ui/panels/CustomListButton.h"

#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "ui/I18nText.h"

REGISTER_COMPONENT(CustomListButton)

void CustomListButton::Describe(Kind& kind) { kind.Requires<Button>(); }

Ref<CustomListButton> CustomListButton::Make(Ref<Object> parent, Guid objectID, I18n_String title) {
    const auto object = Scene::Create(*Load<Template>("Prefabs/GUI/ViewElements/CustomListButton"), parent);
    object->Find<I18nText>("Title")->i18n_text = std::move(title);
    const auto button = object->Get<CustomListButton>();
    button->ObjectID = objectID;
    return button;
}

void CustomListButton::OnCreate() {
    Get<Button>()->OnClick.Add(this, [this] { OnButtonClicked.Raise(ObjectID); });
}

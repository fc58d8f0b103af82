#include "screens/notes/NotizButton.h"

#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Button.h"
#include "screens/shared/ShowName.h"

REGISTER_COMPONENT(NotizButton)

namespace {

std::string FirstLine(const std::string& text) {
    const std::size_t begin = std::min(text.find_first_not_of('\n'), text.size());
    return text.substr(begin, text.find('\n', begin) - begin);
}

}

void NotizButton::Describe(Kind& kind) { kind.Requires<Button>(); }

Ref<NotizButton> NotizButton::Make(Ref<Object> parent, Ref<ProjectNote> notiz) {
    const auto object = Scene::Create(*Load<Template>("Prefabs/GUI/ViewElements/NotizButton"), parent);
    ShowName(object->Find<Text>("Text"), notiz->Header);
    const std::string body = FirstLine(notiz->Body);  // the row has one line for the text
    object->Find<Text>("Subtext")->Text = body;
    object->Find("Subtext")->Active = !body.empty();
    const Ref<NotizButton> button = object->Get<NotizButton>();
    button->m_notiz = std::move(notiz);
    return button;
}

void NotizButton::OnCreate() {
    Get<Button>()->OnClick.Add(this, [this] {
        if (!m_selectionMode) NotizButtonClicked.Raise(m_notiz);
    });
    Find<Button>("Delete")->OnClick.Add(this, [this] { DeleteClicked.Raise(m_notiz); });
}

void NotizButton::ShowTitleOnly() {
    Find("Subtext")->Active = false;
    Get<Rect>()->Size = {0, 50};
}

void NotizButton::SetSelectionMode(bool selectionMode) {
    m_selectionMode = selectionMode;
    Find("Image")->Active = !selectionMode;
    Find("Delete")->Active = selectionMode;
}

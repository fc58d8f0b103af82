#include "ui/popups/PopUpManager.h"

#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "ui/I18nText.h"
#include "ui/VisibleCanvas.h"

namespace {

std::vector<Ref<PopUp>> g_open;  // the topmost last

Ref<PopUp> Show(const PopUp::Frame& frame, Ref<Rect> content, ButtonPosition buttons = ButtonPosition::Bottom) {
    const Ref<Object> overlay =
        Scene::Create(*Load<Template>(buttons == ButtonPosition::Top ? "Prefabs/GUI/ViewElements/PopUpButtonsTop"
                                                                     : "Prefabs/GUI/ViewElements/PopUp"));
    VisibleCanvas::Add(overlay->Get<Rect>());
    const Ref<PopUp> popUp = overlay->Get<PopUp>();
    popUp->Show(frame, content);
    g_open.push_back(popUp);
    return popUp;
}

Ref<PopUp> ShowMessage(const PopUp::Frame& frame, const I18n_String& text) {
    const Ref<Object> panel = Scene::Create(*Load<Template>("Prefabs/GUI/ViewElements/PopUpMessage"));
    const Ref<I18nText> message = panel->Find<I18nText>("Text");
    message->i18n_text = text;
    const Ref<PopUp> popUp = Show(frame, panel->Get<Rect>());
    popUp->FitTo(message);
    return popUp;
}

}

Ref<PopUp> Ask(Listener& asker, const I18n_String& question, const I18n_String& title, std::function<void()> yes,
               PopUpStyle style) {
    const Ref<PopUp> popUp = PopUpManager::ShowMessageBox(question, title, style, MessageType::Question);
    popUp->OnOkButtonClicked.Add(&asker, std::move(yes));
    return popUp;
}

Ref<PopUp> PopUpManager::ShowMessageBox(const I18n_String& text, const I18n_String& title, PopUpStyle style,
                                        MessageType type) {
    return ShowMessage({.Style = style, .Title = title, .Icon = type}, text);
}

Ref<PopUp> PopUpManager::ShowMessageBox(const I18n_String& text, const I18n_String& title, MessageType type,
                                        const std::vector<std::string>& options) {
    return ShowMessage({.Style = PopUpStyle::Custom, .Title = title, .Icon = type, .Options = options}, text);
}

Ref<PopUp> PopUpManager::ShowCustomPanel(Ref<Rect> content, const I18n_String& title, PopUpStyle style,
                                         PopUpPosition position, ButtonPosition buttons, bool fadeOverlay) {
    return Show({.Position = position, .Style = style, .Title = title, .FadeOverlay = fadeOverlay}, content, buttons);
}

Ref<PopUp> PopUpManager::ActivePopUp() { return g_open.empty() ? nullptr : g_open.back(); }

bool PopUpManager::Forget(const PopUp& popUp) { return std::erase(g_open, &popUp) > 0; }

#pragma once

#include "core/Messages.h"
#include "ui/popups/ForceRotationScreen.h"
#include "ui/popups/Overlay.h"
#include "ui/popups/PopUp.h"

// Shows the user what there is to say, by pop-ups, loading screen and status bar. The app puts it in place at its
// start:
//     Messages::ToUser = std::make_unique<UserMessages>();
class UserMessages : public Messages {
public:
    void ShowMessageBox(const I18n_String& text, const I18n_String& title, MessageType type) override;
    bool IsEntering() const override;
    void CloseMessageBox(const I18n_String& title = {}) override;
    void ShowLoadingScreen(const I18n_String& status, const std::function<void()>& leave) override;
    void HideLoadingScreen() override;
    void ShowStatus(const std::string& text, StatusType type) override;

private:
    struct Message {
        I18n_String Text, Title;
        MessageType Type;
    };
    void ShowWaiting();

    // For the end of what covers the screen: what lies below may be about to go.
    std::vector<Message> m_waiting;
    Subscription m_passed = ForceRotationScreen::OnPassed.Add([this] { ShowWaiting(); });
    Ref<PopUp> m_messageBox;  // the last one
    I18n_String m_title;      // of it
    Overlay m_loading{"Prefabs/GUI/ViewElements/LoadingScreen"};
    Lock::Holder m_hands;  // what they do waits for its end, unless the user can leave it
};

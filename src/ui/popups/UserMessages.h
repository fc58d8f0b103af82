#pragma once

#include "core/Messages.h"
#include "ui/popups/ForceRotationScreen.h"
#include "ui/popups/Overlay.h"
#include "ui/popups/PopUp.h"

// Implements Messages with pop-ups, a loading screen and the status bar. The app installs it at its start:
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

    // Messages that wait until the loading screen or the request to turn the device has disappeared, because the screen
    // below may be about to close.
    std::vector<Message> m_waiting;
    Subscription m_uncovered = ForceRotationScreen::OnUncovered.Add([this] { ShowWaiting(); });
    Ref<PopUp> m_messageBox;  // the last message box
    I18n_String m_title;      // title of the last message box
    Overlay m_loading{"Prefabs/GUI/ViewElements/LoadingScreen"};
    Lock::Holder m_inputLock;  // delays input until the loading screen closes, unless the user can cancel
};

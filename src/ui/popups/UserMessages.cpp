#include "ui/popups/UserMessages.h"

#include "engine/input/Gesture.h"
#include "engine/ui/Button.h"
#include "engine/ui/Ui.h"
#include "ui/controls/HardwareButton.h"
#include "ui/popups/PopUpManager.h"
#include "ui/popups/Statusbar.h"
#include "ui/popups/TextAutoProgress.h"

void UserMessages::ShowMessageBox(const I18n_String& text, const I18n_String& title, MessageType type) {
    if (m_loading.IsShown() || ForceRotationScreen::IsNeeded()) {
        // Many projects that cannot be deleted may report the same reason: it is shown once.
        if (!std::ranges::count(m_waiting, text, &Message::Text)) m_waiting.push_back({text, title, type});
        return;
    }
    m_messageBox = PopUpManager::ShowMessageBox(text, title, PopUpStyle::OK, type);
    m_title = title;
}

// True for any open pop-up too, because numbers are typed in a pop-up.
bool UserMessages::IsEntering() const { return Ui::EditedFieldBox() || PopUpManager::ActivePopUp(); }

void UserMessages::CloseMessageBox(const I18n_String& title) {
    const I18n_String& last = m_waiting.empty() ? m_title : m_waiting.back().Title;
    if (title != I18n_String() && title != last) return;
    if (!m_waiting.empty())
        m_waiting.pop_back();
    else if (m_messageBox)
        m_messageBox->ForceDelete();
}

void UserMessages::ShowLoadingScreen(const I18n_String& status, const std::function<void()>& leave) {
    m_loading.Show();
    const bool canLeave = leave || ForceRotationScreen::IsNeeded();
    m_inputLock = canLeave ? Lock::Holder() : Input::Paused.Hold();
    const Ref<Object> screen = m_loading.Shown();
    if (!screen) return;
    for (const Ref<Object>& part : screen->Children()) part->Active = !status.de.empty();
    screen->Below<TextAutoProgress>()->SetText(status.Text());
    const Ref<Button> button = screen->Find<Button>("LeaveButton");
    const Ref<HardwareButton> backKey = button->Get<HardwareButton>();
    button->Host().Active = bool(leave);
    button->OnClick.Clear();
    backKey->OnHardwareBackButtonClicked.Clear();
    if (!leave) return;
    button->OnClick.Add(button.Raw(), leave);
    backKey->OnHardwareBackButtonClicked.Add(backKey.Raw(), leave);
}

void UserMessages::HideLoadingScreen() {
    m_loading.Hide();
    if (!m_waiting.empty()) Input::Forget();  // otherwise an earlier key would close the messages unread
    m_inputLock.Release();
    ShowWaiting();
}

void UserMessages::ShowWaiting() {
    for (const auto& [text, title, type] : std::exchange(m_waiting, {})) ShowMessageBox(text, title, type);
}

void UserMessages::ShowStatus(const std::string& text, StatusType type) { Statusbar::Log(text, type); }

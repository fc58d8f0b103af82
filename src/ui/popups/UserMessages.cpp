#include "ui/popups/UserMessages.h"

#include "ui/popups/PopUpManager.h"
#include "ui/popups/Statusbar.h"
#include "ui/popups/TextAutoProgress.h"

void UserMessages::ShowMessageBox(const I18n_String& text, const I18n_String& title, MessageType type) {
    m_messageBox = PopUpManager::ShowMessageBox(text, title, PopUpStyle::OK, type);
}

void UserMessages::CloseMessageBox() {
    if (m_messageBox) m_messageBox->ForceDelete();
}

void UserMessages::ShowLoadingScreen(const I18n_String& status) {
    if (!m_loading.IsShown()) m_loading.Show();
    if (const Ref<Object> screen = m_loading.Shown()) screen->Below<TextAutoProgress>()->SetText(status.Text());
}

void UserMessages::HideLoadingScreen() { m_loading.Hide(); }
void UserMessages::ShowStatus(const std::string& text, StatusType type) { Statusbar::Log(text, type); }

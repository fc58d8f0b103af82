#include "screens/account/LoginViewController.h"

#include "core/Messages.h"
#include "core/SettingsManager.h"
#include "data/LoginManager.h"
#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "screens/account/Maker.h"
#include "screens/shared/ContactLinks.h"

namespace {

constexpr const char* STORED_PASSWORD = "*****";  // placeholder for the stored password, which is never shown

}

void LoginViewController::Initialize() {
    FormViewController::Initialize("Login");
    m_inputUsername = Find<InputField>("InputBenutzer");
    m_inputPassword = Find<InputField>("InputPasswort");
    Find<Button>("LoginButton/Button Layer")->OnClick.Add(this, &LoginViewController::Login);
    Find<Button>("LogoutButton")->OnClick.Add(this, &LoginViewController::Logout);
    Find<Toggle>("chkSichtbar")->OnChange.Add(this, [this](bool visible) {
        m_passwordVisible = visible;
        m_inputPassword->Password = !visible;
    });
    Find<Button>("HelpButton/Button")->OnClick.Add(this, [] { ContactLinks::Open(Maker::NimbrelManual); });
    LoginManager::OnLoginFinished.Add(this, &LoginViewController::SetStatus);
    SetStatus();
}

void LoginViewController::SetStatus() {
    const bool loggedIn = !SettingsManager::Password.empty();
    for (const char* part : {"LoginButton", "SichtbarPanel", "TextStatus"}) Find(part)->Active = !loggedIn;
    for (const char* part : {"Locked", "LoggedIn", "TextLoggedIn", "LogoutButton"}) Find(part)->Active = loggedIn;
    for (const Ref<InputField>& input : {m_inputUsername, m_inputPassword}) {
        input->Interactable = !loggedIn;
        input->Get<Text>()->Color = loggedIn ? Palette<"ink-soft"> : Palette<"ink">;
    }

    m_inputPassword->Password = loggedIn || !m_passwordVisible;
    // After a failed login the typed user name stays.
    if (loggedIn || m_inputUsername->Text->empty()) m_inputUsername->Text = SettingsManager::Username;
    m_inputPassword->Text = loggedIn ? STORED_PASSWORD : "";
}

// Enter logs in, or leads to the password field if that is empty.
bool LoginViewController::OnStroke(const Stroke& stroke) {
    if (!stroke.Is(Key::Enter) || !SettingsManager::Password.empty()) return false;
    m_inputPassword->Text->empty() ? m_inputPassword->Edit() : Login();
    return true;
}

void LoginViewController::Login() {
    if (m_inputUsername->Text->empty())
        Tell({"Bitte geben Sie einen Benutzernamen ein", "Please enter a username"},
             {"Ungültiger Benutzername", "Invalid username"});
    else if (m_inputPassword->Text->empty())
        Tell({"Bitte geben Sie ein Passwort ein", "Please enter a valid password"},
             {"Ungültiges Passwort", "Invalid password"});
    else if (m_inputPassword->Text->find("****") != std::string::npos)
        Tell({"Geben Sie das Passwort bitte erneut ein.", "Please enter the password again."},
             {"Übertragungsfehler", "Transmission error"});
    else
        LoginManager::Login(m_inputUsername->Text, m_inputPassword->Text);
}

// Keeps the user name for the next login.
void LoginViewController::Logout() {
    SettingsManager::Password = "";
    SettingsManager::Kundennummer = "";
    SettingsManager::LastSyncDate = std::nullopt;
    Tell({"Sie haben sich erfolgreich ausgeloggt!", "You logged out successfully!"},
         {"Logout erfolgreich", "Logout successful"}, MessageType::Success);
    SetStatus();
}

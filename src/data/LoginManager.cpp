#include "data/LoginManager.h"

#include "core/GlobalKivra.h"
#include "core/Messages.h"
#include "core/SettingsManager.h"
#include "data/Cloud.h"
#include "data/DataManager.h"
#include "data/DeleteProjekt.h"
#include "data/InternetChecker.h"
#include "data/Projekt.h"

namespace {

RoutineHandle s_login;

// Deletes the demo project that older versions of the app came with.
void DeleteDemoprojekt() {
    static const auto DEMO = Guid::Parse("3aed7781-461f-45f3-b9f5-f02a5d8a8012");
    const auto& projects = DataManager::Projekte;
    const auto demo = std::ranges::find_if(
        projects, [](auto& project) { return project->UUID == DEMO && project->Bezeichnung == "Demoprojekt"; });
    if (demo != projects.end()) DeleteProjekt(*demo);
}

void FinishLogin(const std::string& username, const std::string& customer, const Http::Request& answer) {
    if (!Cloud::HasDecided(answer)) return Cloud::TellFailure(answer);  // the previous login stays valid
    const bool accepted = Cloud::HasAccepted(answer);
    const std::string credential = accepted ? Cloud::CredentialIn(answer) : "";
    SettingsManager::Username = username;
    SettingsManager::Password = credential;
    SettingsManager::Kundennummer = credential.empty() ? "" : customer;
    if (!accepted) {
        Cloud::TellFailure(answer);
    } else if (credential.empty()) {
        Tell({"Überprüfen Sie die eingegebenen Zugangsdaten", "Check your login credentials"},
             {"Fehler beim Login", "Login error"});
    } else {
        I18n_String told{"Sie können Ihre Daten nun in der Cloud speichern", "You can store your data in the cloud"};
        if (!SettingsManager::Password.IsStored()) {
            told += {
                ".\n\nDie Anmeldung gilt, bis Sie die App beenden, wenn auf diesem Gerät kein Schlüsselbund geöffnet "
                "wird, der sie aufbewahrt.",
                ".\n\nThis login lasts until you close the app, unless a keyring is opened on this device to keep it."};
        }
        Tell(told, {"Login erfolgreich", "Login successful"}, MessageType::Success);
        DeleteDemoprojekt();
    }
    LoginManager::OnLoginFinished.Raise();
}

Routine Run(std::string username, std::string password, std::string customer) {
    std::optional<LoadingScreen> loading(
        std::in_place, I18n_String("Benutzerdaten werden geprüft", "Checking your login"), [] { s_login.Stop(); });
    co_await NextFrame{};  // shows the loading screen
    InternetChecker internet;
    co_await Until{[&] { return internet.CheckFinished(); }};
    if (!internet.InternetAvailable()) {
        loading.reset();
        Tell(
            internet.DataNetworkBlocked()
                ? I18n_String("Aktivieren Sie \"mobile Daten\" in den Einstellungen, um sich über das mobile Datennetz "
                              "anzumelden",
                              "Allow \"mobile data\" in the settings to log in over the mobile network")
                : I18n_String("Verbinden Sie sich mit dem Internet, um sich anzumelden",
                              "Connect to the internet to log in"),
            {"Verbindungsfehler", "Connection error"});
        co_return;
    }
    const auto answer = Cloud::Login(username, password, customer);
    co_await Until{[&] { return answer.Done(); }};
    loading.reset();
    FinishLogin(username, customer, answer);
}

}

void LoginManager::Login(std::string username, std::string password, std::string customer) {
    if (!s_login.Running())
        s_login = GlobalKivra::Instance()->Start(Run(std::move(username), std::move(password), std::move(customer)));
}

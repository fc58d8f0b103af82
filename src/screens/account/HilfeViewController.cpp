#include "screens/account/HilfeViewController.h"

#include "data/DataManager.h"
#include "data/DbManager.h"
#include "engine/device/OpenLink.h"
#include "engine/ui/Button.h"
#include "screens/account/Maker.h"
#include "screens/account/SupportMail.h"
#include "ui/popups/PopUpManager.h"

void HilfeViewController::Initialize() {
    FormViewController::Initialize({"Hilfe", "Help"});
    Find<Button>("AnleitungButton")->OnClick.Add(this, &HilfeViewController::TutorialButtonClicked);
    Find<Button>("MailButton")->OnClick.Add(this, &HilfeViewController::MailButtonClicked);
    const auto phone = Find<Button>("TelefonButton");
    phone->Find<Text>("TelefonNr")->Text = Maker::Hotline;
    phone->OnClick.Add(this, [] { OpenLink(Maker::HotlineLink); });
    Find<Button>("ResetButton")->OnClick.Add(this, &HilfeViewController::ResetButtonClicked);
}

void HilfeViewController::TutorialButtonClicked() {
    PopUpManager::ShowMessageBox({"Sie werden zu den Anleitungsvideos auf unserer Homepage weitergeleitet. Möchten Sie "
                                  "fortfahren?",
                                  "You will be redirected to our homepage, where you find tutorials for the Brimova "
                                  "App. Do you wish to continue?"},
                                 {"Anleitung", "Tutorial"}, PopUpStyle::Yes_No, MessageType::Question)
        ->OnOkButtonClicked.Add(this, [] { OpenLink(Maker::TutorialPage); });
}

void HilfeViewController::MailButtonClicked() {
    const auto question = PopUpManager::ShowMessageBox(
        "Wollen Sie der E-Mail eine Kopie der Logfiles anhängen? (Dies ist sinnvoll, wenn Sie Probleme bei der "
        "Ausführung der App haben)",
        "Logfiles anhängen?", PopUpStyle::Yes_No, MessageType::Question);
    question->OnOkButtonClicked.Add(this, [] { OpenLink(SupportMail::Link(true)); });
    question->OnCancelButtonClicked.Add(this, [] { OpenLink(SupportMail::Link(false)); });
}

void HilfeViewController::ResetButtonClicked() {
    PopUpManager::ShowMessageBox({"ACHTUNG: Alle nicht synchronisierten Änderungen gehen verloren. Möchten Sie "
                                  "fortfahren?",
                                  "WARNING: All unsynchronized data will be lost. Continue?"},
                                 {"Projektdaten löschen", "Delete project data"}, PopUpStyle::OK_Cancel,
                                 MessageType::Question)
        ->OnOkButtonClicked.Add(this, [] { DeleteAllProjects(); });
}

void HilfeViewController::DeleteAllProjects() {
    if (!DbManager::ResetDB()) {
        PopUpManager::ShowMessageBox({"Die Projektdaten konnten nicht gelöscht werden. Es sind noch alle vorhanden.",
                                      "The project data could not be deleted. All of it is still there."},
                                     {"Löschen fehlgeschlagen", "Delete failed"}, PopUpStyle::OK, MessageType::Error);
        return;
    }
    DataManager::Current_Projekt = nullptr;
    DataManager::InitManager();  // the user's own address was in the old file too
    DataManager::LoadProjects();
    PopUpManager::ShowMessageBox(
        {"Die Projektdaten wurden erfolgreich gelöscht!", "Project data deleted successfully!"},
        {"Löschen erfolgreich", "Delete successful"}, PopUpStyle::OK, MessageType::Success);
}

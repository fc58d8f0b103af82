#include "screens/account/HilfeViewController.h"

#include "data/DataManager.h"
#include "data/DbManager.h"
#include "engine/ui/Button.h"
#include "screens/account/Maker.h"
#include "screens/account/SupportMail.h"
#include "screens/check/Tour.h"
#include "screens/shared/ContactLinks.h"
#include "ui/popups/PopUpManager.h"

void HilfeViewController::Initialize() {
    FormViewController::Initialize({"Hilfe", "Help"});
    Find<Button>("RundgangButton")->OnClick.Add(this, [] { Tour::Begin(); });
    Find<Button>("AnleitungButton")->OnClick.Add(this, &HilfeViewController::TutorialButtonClicked);
    Find<Button>("MailButton")->OnClick.Add(this, &HilfeViewController::MailButtonClicked);
    const auto phone = Find<Button>("TelefonButton");
    phone->Find<Text>("TelefonNr")->Text = Maker::Hotline;
    phone->OnClick.Add(this, [] { ContactLinks::Open(Maker::HotlineLink); });
    Find<Button>("ResetButton")->OnClick.Add(this, &HilfeViewController::ResetButtonClicked);
}

void HilfeViewController::TutorialButtonClicked() {
    Ask(*this,
        {"Sie werden zu den Anleitungsvideos auf unserer Homepage weitergeleitet. Möchten Sie "
         "fortfahren?",
         "You will be redirected to our homepage, where you find tutorials for the Brimova "
         "App. Do you wish to continue?"},
        {"Anleitung", "Tutorial"}, [] { ContactLinks::Open(Maker::TutorialPage); });
}

void HilfeViewController::MailButtonClicked() {
    const Ref<PopUp> question =
        Ask(*this,
            {"Wollen Sie der E-Mail eine Kopie der Logfiles anhängen? (Dies ist sinnvoll, wenn Sie Probleme bei der "
             "Ausführung der App haben)",
             "Do you want to attach a copy of the log files to the email? (This helps if you have problems running the "
             "app.)"},
            {"Logfiles anhängen?", "Attach log files?"}, [] { ContactLinks::Open(SupportMail::Link(true)); });
    question->BackKeyAnswers = false;  // the back key closes the question without opening a mail
    question->OnCancelButtonClicked.Add(this, [] { ContactLinks::Open(SupportMail::Link(false)); });
}

void HilfeViewController::ResetButtonClicked() {
    if (DbManager::Unreadable) {
        Ask(*this,
            {"Die Projektdaten sind nicht lesbar. Möchten Sie ohne Projekte neu beginnen? Die alte Datei bleibt "
             "erhalten.",
             "The project data cannot be read. Do you want to start over without projects? The old file is kept."},
            {"Neu beginnen", "Start over"}, [] { DeleteAllProjects(); });
        return;
    }
    Ask(
        *this,
        {"ACHTUNG: Alle Projekte werden von diesem Gerät gelöscht, auch die bereits hochgeladenen. Die App kann sie "
         "nicht aus der Cloud zurückholen. Möchten Sie fortfahren?",
         "WARNING: All projects will be deleted from this device, including those already uploaded. The app cannot "
         "fetch them back from the cloud. Continue?"},
        {"Projektdaten löschen", "Delete project data"}, [] { DeleteAllProjects(); }, PopUpStyle::Delete);
}

void HilfeViewController::DeleteAllProjects() {
    if (!DbManager::ResetDB()) {
        Tell(
            {"Die Projektdaten konnten nicht gelöscht werden. Es sind noch alle vorhanden.\n\n" + DbManager::Failure.de,
             "The project data could not be deleted. All of it is still there.\n\n" + DbManager::Failure.en},
            {"Löschen fehlgeschlagen", "Delete failed"});
        return;
    }
    DataManager::InitManager();  // also stores the user's own address in the new file
    DataManager::LoadProjects();
    if (const std::string kept = DbManager::DamagedFile; !kept.empty())
        Tell({"Sie können neu beginnen. Die alte Datei war nicht lesbar und bleibt erhalten: " + kept,
              "You can start over. The old file could not be read and is kept: " + kept},
             {"Neue Projektdaten", "New project data"}, MessageType::Success);
    else
        Tell({"Alle Projekte wurden gelöscht.", "All projects were deleted."},
             {"Löschen erfolgreich", "Delete successful"}, MessageType::Success);
}

#include "data/Initializer.h"

#include "core/GameLoop.h"
#include "core/GlobalKivra.h"
#include "core/MainManager.h"
#include "core/Messages.h"
#include "core/SettingsManager.h"
#include "data/DataManager.h"
#include "data/DbManager.h"
#include "data/Postponed.h"
#include "data/Transaction.h"
#include "engine/app/App.h"
#include "engine/ui/Ui.h"

void Initializer::OnCreate() {
    App::OnClose.Add(this, &Initializer::TellWhatIsLost);
    Transaction::OnCommit.Add(this, [this] { m_acceptsLoss = false; });  // a new failure needs a new warning
    GlobalKivra::Instance();
    GameLoop::Instance();
    SettingsManager::InitManager();
    DbManager::InitDBConnection();
    DataManager::InitManager();
}

void Initializer::OnFocus(bool) { Postponed::StoreAll(); }

void Initializer::TellWhatIsLost() {
    Ui::Select(nullptr);  // ends text entry, which stores the text
    if (Postponed::StoreAll() || m_acceptsLoss) return;
    App::CancelQuit();
    if (!m_warning.Running()) m_warning = Start(Warn());
}

// Warns the user that the latest entries are not saved. Closing the app again then discards them, but only one second
// after the message has become visible, so that a double click does not count.
Routine Initializer::Warn() {
    if (MainManager::TutorialActive) {  // closing the app first ends the guided tour and its messages
        co_await Until{[] { return !MainManager::TutorialActive; }};
        if (Postponed::StoreAll()) co_return App::Quit();
    }
    Messages::ToUser->CloseMessageBox({"Nicht gespeichert", "Not saved"});  // the message from Postponed::Add
    Tell({"Ihre letzten Eingaben konnten noch nicht gespeichert werden. " + DbManager::Failure.de +
              "\n\nWenn Sie die App vorher noch einmal schließen, gehen diese Eingaben verloren.",
          "Your latest entries could not be saved yet. " + DbManager::Failure.en +
              "\n\nIf you close the app again before, these entries will be lost."},
         {"Nicht gespeichert", "Not saved"}, MessageType::Warning);
    co_await NextFrame{};  // this frame may have taken seconds, waiting for a locked file
    co_await Until{[] { return !LoadingScreen::IsActive(); }};
    co_await Seconds{1};
    m_acceptsLoss = true;
}

void Initializer::OnQuit() {
    if (DbManager::IsOpen()) DbManager::Connection().WaitAgain();  // last chance: wait for a locked file once more
    Postponed::StoreAll();
}

REGISTER_COMPONENT(Initializer)

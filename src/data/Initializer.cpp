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
    Transaction::OnCommit.Add(this, [this] { m_accepts = false; });  // what fails from now on is something else
    GlobalKivra::Instance();
    GameLoop::Instance();
    SettingsManager::InitManager();
    DbManager::InitDBConnection();
    DataManager::InitManager();
}

void Initializer::OnFocus(bool) { Postponed::StoreAll(); }

void Initializer::TellWhatIsLost() {
    Ui::Select(nullptr);  // what is being written
    if (Postponed::StoreAll() || m_accepts) return;
    App::Stay();
    if (!m_warning.Running()) m_warning = Start(Warn());
}

// Whoever closes the app again accepts the loss, but not by a second click, nor while the message cannot be seen yet.
Routine Initializer::Warn() {
    if (MainManager::TutorialActive) {  // it has other data, and ends now with all messages
        co_await Until{[] { return !MainManager::TutorialActive; }};
        if (Postponed::StoreAll()) co_return App::Quit();
    }
    Messages::ToUser->CloseMessageBox({"Nicht gespeichert", "Not saved"});  // of what has just been written
    Tell({"Ihre letzten Eingaben konnten noch nicht gespeichert werden. " + DbManager::Failure.de +
              "\n\nWenn Sie die App vorher noch einmal schließen, gehen diese Eingaben verloren.",
          "Your latest entries could not be saved yet. " + DbManager::Failure.en +
              "\n\nIf you close the app again before, these entries will be lost."},
         {"Nicht gespeichert", "Not saved"}, MessageType::Warning);
    co_await NextFrame{};  // the app may have stood still, waiting for another program
    co_await Until{[] { return !LoadingScreen::IsActive(); }};
    co_await Seconds{1};
    m_accepts = true;
}

void Initializer::OnQuit() {
    if (DbManager::IsOpen()) DbManager::Connection().WaitAgain();  // it is the last chance
    Postponed::StoreAll();
}

REGISTER_COMPONENT(Initializer)

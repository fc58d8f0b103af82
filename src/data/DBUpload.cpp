#include "data/DBUpload.h"

#include <fstream>

#include "core/GlobalKivra.h"
#include "core/Logger.h"
#include "core/MainManager.h"
#include "core/Messages.h"
#include "core/SettingsManager.h"
#include "data/Cloud.h"
#include "data/DataManager.h"
#include "data/DbManager.h"
#include "data/InternetChecker.h"
#include "data/Projekt.h"
#include "data/Transaction.h"
#include "engine/device/Paths.h"

namespace fs = std::filesystem;

namespace {

RoutineHandle s_upload;

void Abort(const I18n_String& text, const I18n_String& title) {
    Tell(text, title);
    DBUpload::OnSyncAborted.Raise();
}

// What was uploaded, when the file was copied, and for which user. Projects that have changed since then need another
// upload.
struct Sent {
    std::vector<std::shared_ptr<Projekt>> Projects = DataManager::Projekte;
    DateTime Time = DateTime::Now();
    std::string Username = SettingsManager::Username;

    void Mark() const {
        const bool loggedIn = SettingsManager::Username == Username && !SettingsManager::Password.empty();
        if (loggedIn) SettingsManager::LastSyncDate = Time;
        Logger::Try("SyncSuccessful", [&] {
            Transaction transaction;
            for (const auto& project : Projects) project->StampCloudSync = Time;
            transaction.Commit();
        });
    }
};

void TellResult(const Http::Request& answer) {
    if (Cloud::HasAccepted(answer)) {
        Tell({"Ihre Projekte stehen für den Nimbrel bereit!", "Your projects are ready for Nimbrel!"},
             {"Cloud-Import erfolgreich", "Cloud import successful"}, MessageType::Success);
        DBUpload::OnSyncSuccessful.Raise();
    } else {
        Cloud::TellFailure(answer);
        DBUpload::OnSyncAborted.Raise();
    }
}

// Whether the disk has room for a copy of the file. If not, tells the user how much is needed.
bool HasRoomForCopy(const fs::path& file) {
    constexpr int MB = 1'000'000;
    DbManager::VaccumTable();
    const auto needed = fs::file_size(file) + MB;  // with a reserve for changes during the copy
    if (fs::space(Paths::Data()).available >= needed) return true;
    const std::string room = std::to_string(needed / MB + 1) + " MB";
    Abort({"Für den Upload müssen " + room + " auf diesem Gerät frei sein. Schaffen Sie Platz.",
           "The upload needs " + room + " of free storage on this device. Make some room."},
          {"Upload abgebrochen", "Upload cancelled"});
    return false;
}

// Copies the database into a file that is deleted from its folder at once. The system frees the disk space when the
// file is closed, however the app ends.
Routine CopyInto(std::shared_ptr<std::fstream> file) {
    const fs::path path = Paths::Data() / "Upload.sdb";
    file->open(path, std::ios::in | std::ios::out | std::ios::trunc | std::ios::binary);
    SqliteDatabase::Copy copy(DbManager::Connection(), path);
    fs::remove(path);
    co_await Until{[&] { return copy.Advance(); }};
}

Routine Send() {
    InternetChecker internet;
    co_await Until{[&] { return internet.CheckFinished(); }};
    if (!internet.InternetAvailable()) {
        Abort(internet.DataNetworkBlocked()
                  ? I18n_String("Aktivieren Sie \"mobile Daten\" in den Einstellungen, um Ihre Projekte über "
                                "das mobile Datennetz zu synchronisieren",
                                "Allow \"mobile data\" in the settings to synchronise your projects over the mobile "
                                "network")
                  : I18n_String("Verbinden Sie sich mit dem Internet, um Ihre Daten zu synchronisieren",
                                "Connect to the internet to synchronise your data"),
              {"Verbindungsfehler", "Connection error"});
        co_return;
    }

    const auto path = Paths::Data() / DbManager::DBNAME_BRIMOVA;
    if (!fs::exists(path))
        co_return Abort(
            {"Datenbank in: " + path.string() + " nicht gefunden", "There is no database at " + path.string()},
            {"Datenbank nicht gefunden", "Database not found"});

    co_await Until{[] { return !MainManager::TutorialActive; }};  // the guided tour uses another database
    std::optional<LoadingScreen> loading(std::in_place,
                                         I18n_String("Daten werden in die Cloud geladen", "Uploading data"), [] {
                                             s_upload.Stop();
                                             DBUpload::OnSyncAborted.Raise();
                                         });
    co_await NextFrame{};                                   // shows the loading screen
    co_await Until{[] { return !Transaction::IsOpen(); }};  // an open transaction would be copied in part
    if (!HasRoomForCopy(path)) co_return;
    if (DBUpload::UpdateFile) co_await DBUpload::UpdateFile();
    if (!HasRoomForCopy(path)) co_return;  // UpdateFile may have enlarged the file
    const Sent sent;
    auto file = std::make_shared<std::fstream>();
    co_await CopyInto(file);

    const auto answer = Cloud::Upload(std::move(file));
    co_await Until{[&] { return answer.Progress() >= 1 || answer.Done(); }};
    loading.reset();
    const bool started = answer.Error().empty();
    const I18n_String begun("Upload erfolgreich gestartet", "Upload started");
    if (started)
        Tell({"Die Daten werden nun in die Cloud importiert!", "The cloud is importing your data now!"}, begun,
             MessageType::Success);
    co_await Until{[&] { return answer.Done() && !MainManager::TutorialActive; }};  // the guided tour has other data
    if (started) Messages::ToUser->CloseMessageBox(begun);                          // outdated by the result
    if (Cloud::HasAccepted(answer)) sent.Mark();
    co_await Until{[] { return !Messages::ToUser->IsEntering(); }};
    TellResult(answer);
}

Routine Upload() {
    try {
        co_await Send();
    } catch (const std::exception& why) {
        Logger::LogUI(std::string("Fehler beim Upload der Datenbank: ") + why.what(), StatusType::Error);
        Abort(SqliteException::ReasonOf(why), {"Upload abgebrochen", "Upload cancelled"});
    }
}

}

void DBUpload::InitializeUpload() {
    if (!ActiveUpload()) s_upload = GlobalKivra::Instance()->Start(Upload());
}

bool DBUpload::ActiveUpload() { return s_upload.Running(); }

#include "screens/photos/TakeFotos.h"

#include "core/GlobalKivra.h"
#include "core/Logger.h"
#include "core/MainManager.h"
#include "core/Messages.h"
#include "core/bridge/TAVUNCamera.h"
#include "data/Media.h"
#include "engine/app/App.h"
#include "engine/base/Utf8.h"
#include "screens/photos/FotoViewController.h"

namespace {

void TellWhatIsMissing(const std::vector<std::string>& unreadable, int lost, int waiting) {
    I18n_String text;
    const auto say = [&](std::size_t count, const std::string& de, const std::string& en) {
        const I18n_String fotos = FotoViewController::Fotos.Counted(count);
        const std::string gap = text.de.empty() ? "" : "\n\n";
        text.de += gap + fotos.de + (count == 1 ? " konnte " : " konnten ") + de;
        text.en += gap + fotos.en + " could " + en;
    };
    std::string names;
    for (const std::string& name : unreadable)
        if (!name.empty()) names += (names.empty() ? ": " : ", ") + name;
    if (!unreadable.empty())
        say(unreadable.size(), "nicht gelesen werden" + names + "\nMöglich sind Bilder im Format JPEG oder PNG.",
            "not be read" + names + "\nJPEG and PNG pictures are possible.");
    if (lost > 0)
        say(lost, "nicht gespeichert werden. " + DbManager::Failure.de, "not be saved. " + DbManager::Failure.en);
    if (waiting > 0)
        say(waiting, "nicht gespeichert werden, da Sie das Laden beendet haben.",
            "not be saved, as you stopped loading.");
    if (text.de.empty()) return;
    App::CancelQuit();
    Tell(text, {"Foto nicht gespeichert", "Photo not saved"}, MessageType::Warning);
}

Routine StoreFotos(std::vector<PictureFile> files, Ref<Projekt> project, ProgrammKontext section,
                   std::shared_ptr<Event<>> taken) {
    const App::Unfinished unfinished;
    co_await Until{[] { return !MainManager::TutorialActive; }};  // the tour replaces the database
    std::vector<std::string> unreadable;
    int lost = 0, waiting = int(files.size());
    {
        bool leaves = false;
        const auto leave = [&leaves] { leaves = true; };
        const LoadingScreen loading({"Lade Fotos", "Loading photos"}, leave);
        std::optional<LoadingScreen> last;
        const Subscription closing = App::OnClose.Add([&last, leave] {
            last.emplace(I18n_String("Lade Fotos, danach schließt Brimova", "Loading photos, then Brimova closes"),
                         leave);
        });
        for (PictureFile& file : files) {
            const std::string name = Utf8::Read(file.Path.filename());
            BackgroundTask<std::string> reading(
                [file = std::move(file)] { return Picture::AsJpeg(file.Read(), Media::PhotoWidth); });
            co_await Until{[&] { return reading.Done() || leaves; }};
            if (!project) co_return;
            if (leaves) break;
            --waiting;
            std::string jpeg;
            Logger::Try("Foto", [&] { jpeg = reading.Take(); });
            if (project->AddFoto(jpeg, section))
                FotosTaken.Raise();
            else if (Picture().Decode(jpeg))
                ++lost;
            else
                unreadable.push_back(name);
        }
    }
    taken->Raise();
    TellWhatIsMissing(unreadable, lost, waiting);
}

}

void TakeFotos(Listener& taker, Ref<Projekt> project, ProgrammKontext section, std::function<void()> taken) {
    const auto stored = std::make_shared<Event<>>();  // an event, as its handler ends with `taker`
    stored->Add(&taker, std::move(taken));
    TAVUNCamera::PictureTaken.Clear();  // all pictures from now on belong to this project
    TAVUNCamera::PictureTaken.Add(GlobalKivra::Instance().Raw(), [=](const TAVUNCamera::Pictures& pictures) {
        if (!pictures.empty()) GlobalKivra::Instance()->Start(StoreFotos(pictures, project, section, stored));
    });
    TAVUNCamera::OpenCamera(false, true);
}

#include "screens/photos/TakeFotos.h"

#include "core/Messages.h"
#include "core/bridge/TAVUNCamera.h"
#include "screens/photos/FotoViewController.h"

namespace {

void TellWhatIsMissing(const std::vector<std::string>& unreadable, int lost) {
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
    if (!text.de.empty()) Tell(text, {"Foto nicht gespeichert", "Photo not saved"}, MessageType::Warning);
}

}

void TakeFotos(Listener& taker, Ref<Projekt> project, ProgrammKontext section, std::function<void()> taken) {
    TAVUNCamera::PictureTaken.Clear();  // only who has opened the camera last gets what it takes
    TAVUNCamera::PictureTaken.Add(&taker, [project, section, taken](const TAVUNCamera::Pictures& pictures) {
        TAVUNCamera::PictureTaken.Clear();
        if (!pictures || !project) return;
        std::vector<std::string> unreadable;
        int lost = 0;
        for (const PictureFile& file : *pictures) {
            if (project->AddFoto(file.Bytes, section)) continue;
            if (Picture().Decode(file.Bytes))
                ++lost;
            else
                unreadable.push_back(file.Name);
        }
        taken();
        TellWhatIsMissing(unreadable, lost);
    });
    if (!TAVUNCamera::OpenCamera(false, true)) TAVUNCamera::PictureTaken.Clear();
}

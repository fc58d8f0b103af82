#include "screens/photos/FotoGrid.h"

#include "core/Logger.h"
#include "data/DataManager.h"
#include "data/Media.h"
#include "data/Projekt.h"
#include "engine/scene/Scene.h"
#include "engine/ui/ScrollView.h"
#include "screens/photos/FotoViewController.h"
#include "ui/popups/PopUpManager.h"

REGISTER_COMPONENT(FotoGrid)

// New photos are always the last ones, so the tiles that stay keep their places.
void FotoGrid::Refresh() {
    if (!DataManager::Current_Projekt) return;
    std::vector<Ref<Media>> fotos;
    for (Media& foto : DataManager::Current_Projekt->Fotos)
        if (Kontext == ProgrammKontext::Projekt || foto.OwnerType == Kontext) fotos.push_back(&foto);
    const std::size_t gone = std::erase_if(m_fotoButtons, [&](const Ref<FotoButton>& button) {
        const bool belongs = std::ranges::find(fotos, button->Foto()) != fotos.end();
        if (!belongs) Destroy(button->Host());
        return !belongs;
    });
    if (gone == 0 && fotos.size() == m_fotoButtons.size()) return;
    for (std::size_t i = m_fotoButtons.size(); i < fotos.size(); ++i) {
        const Ref<FotoButton> button = FotoButton::Make(Host(), fotos[i]);
        button->OnFotoButtonClicked.Add(this, &FotoGrid::OnFotoButtonClicked);
        button->SetSelectionMode(m_selectionMode);
        m_fotoButtons.push_back(button);
    }
    OnCountChanged.Raise();
}

// --- One photo

void FotoGrid::OnFotoButtonClicked(Ref<Media> foto) {
    const auto viewer = Above<NavigationController>()->PushViewController<FotoViewController>(true, foto, Kontext);
    if (!viewer) return;
    viewer->OnDeleteClicked.Add(this, [this](Ref<Media> shown) {
        if (Delete({shown}) == 1) return;
        Tell({"Das Foto konnte nicht gelöscht werden.", "The picture could not be deleted."},
             {"Löschen fehlgeschlagen", "Delete failed"});
    });
}

// --- New ones

void FotoGrid::AddButtonClicked() {
    if (Above<NavigationController>()->BlockNavigation()) return;
    TAVUNCamera::PictureTaken.Clear();  // only who has opened the camera last gets what it takes
    TAVUNCamera::PictureTaken.Add(this, &FotoGrid::OnImageCaptured);
    if (!TAVUNCamera::OpenCamera(false, true)) TAVUNCamera::PictureTaken.Clear();
}

void FotoGrid::OnImageCaptured(const TAVUNCamera::Pictures& pictures) {
    TAVUNCamera::PictureTaken.Clear();
    if (!pictures || !DataManager::Current_Projekt) return;
    std::vector<std::string> unreadable;
    int lost = 0;
    for (const PictureFile& file : *pictures)
        if (Picture::AsJpeg(file.Bytes).empty())
            unreadable.push_back(file.Name);
        else
            lost += !DataManager::Current_Projekt->AddFoto(file.Bytes, Kontext);
    FotosTaken.Raise();
    if (const Ref<ScrollView> view = Above<ScrollView>()) view->SetPosition({0, 0});  // the new ones are the last
    TellWhatIsMissing(unreadable, lost);
}

void FotoGrid::TellWhatIsMissing(const std::vector<std::string>& unreadable, int lost) {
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
        say(lost, "nicht gespeichert werden. Vielleicht ist auf dem Gerät kein Platz mehr.",
            "not be stored. Perhaps there is no room left on the device.");
    if (!text.de.empty()) Tell(text, {"Foto nicht gespeichert", "Picture not stored"}, MessageType::Warning);
}

// --- Several

void FotoGrid::SetSelectionMode(bool selectionMode) {
    m_selectionMode = selectionMode;
    for (const Ref<FotoButton>& button : m_fotoButtons) button->SetSelectionMode(selectionMode);
}

std::vector<Ref<Media>> FotoGrid::Selected() const {
    std::vector<Ref<Media>> fotos;
    for (const Ref<FotoButton>& button : m_fotoButtons)
        if (button->Selected()) fotos.push_back(button->Foto());
    return fotos;
}

int FotoGrid::Delete(const std::vector<Ref<Media>>& fotos) {
    int deleted = 0;
    for (const auto& foto : fotos) {
        const bool done = foto && foto->TryDelete();
        if (!done) Logger::LogUI("Fehler beim Löschen eines Fotos", StatusType::Error);
        deleted += done;
    }
    Refresh();
    return deleted;
}

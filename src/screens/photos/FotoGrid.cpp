#include "screens/photos/FotoGrid.h"

#include "core/Logger.h"
#include "data/Media.h"
#include "engine/scene/Scene.h"
#include "engine/ui/ScrollView.h"
#include "screens/photos/FotoViewController.h"

REGISTER_COMPONENT(FotoGrid)

// Adds and removes only the tiles that differ: new photos always come last.
void FotoGrid::Refresh() {
    if (!Project) return;
    std::vector<Ref<Media>> fotos;
    for (Media& foto : Project->Fotos)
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

// --- Opening a photo

void FotoGrid::OnFotoButtonClicked(Ref<Media> foto) {
    const auto viewer = Above<NavigationController>()->PushViewController<FotoViewController>(true, foto, Kontext);
    if (!viewer) return;
    viewer->OnDeleteClicked.Add(this, [this](Ref<Media> shown) {
        if (Delete({shown}) == 0) FotoViewController::Fotos.TellResult(0, 1);
    });
}

// --- Taking photos

void FotoGrid::AddButtonClicked() {
    if (Above<NavigationController>()->BlockNavigation()) return;
    TakeFotos(*this, Project, Kontext, [this] {
        if (const Ref<ScrollView> view = Above<ScrollView>()) view->SetPosition({0, 0});  // new photos are at the end
    });
}

// --- Selecting and deleting photos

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
    DbManager::Shrink();  // otherwise, the photos stay in the file until the next upload
    Refresh();
    return deleted;
}

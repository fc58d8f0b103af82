#include "screens/photos/FotoCollectionViewController.h"

#include "engine/device/Screen.h"
#include "engine/ui/Button.h"
#include "screens/photos/FotoViewController.h"
#include "screens/shared/Kontext.h"

void FotoCollectionViewController::Initialize(Ref<Projekt> project, ProgrammKontext kontext) {
    ViewIsFixed = ViewIsFullscreen = true;
    BackgroundColor = Palette<"page">;
    m_grid = Find<FotoGrid>("Grid");
    m_grid->Project = std::move(project);
    m_grid->Kontext = kontext;
    m_grid->Refresh();
    m_grid->OnCountChanged.Add(this, &FotoCollectionViewController::ShowCount);
    Find<Button>("AddButton/Button Layer")->OnClick.Add(m_grid.Raw(), &FotoGrid::AddButtonClicked);
    Find<Button>("DeleteButton/Button Layer")->OnClick.Add(this, &FotoCollectionViewController::DeleteButtonClicked);
    ShowCount();
}

void FotoCollectionViewController::ChangeLayout() {
    const int columns = Screen::Landscape() ? 5 : 3;
    const Ref<GridLayout> grid = m_grid->Get<GridLayout>();
    grid->Columns = columns;
    grid->Cell = vec2((Get<Rect>()->Width() - float(columns - 1)) / float(columns));  // with gaps of 1 unit
}

void FotoCollectionViewController::ShowCount() {
    SetNavigationControls(Kontext::Title(m_grid->Count(), m_grid->Kontext, {"Foto", "Photo"}, {"Fotos", "Photos"}),
                          m_grid->Count());
    Find("DeleteButton")->Active = SelectionMode();
}

// --- Selection mode

void FotoCollectionViewController::SelectionModeChanged() {
    m_grid->SetSelectionMode(SelectionMode());
    ShowCount();
}

void FotoCollectionViewController::DeleteButtonClicked() {
    const std::vector<std::string> names(m_grid->Selected().size());
    if (names.empty()) SetSelectionMode(false);
    FotoViewController::Fotos.Ask(*this, names, [this] { DeletePictures(); });
}

void FotoCollectionViewController::DeletePictures() {
    const auto selected = m_grid->Selected();
    const int deleted = m_grid->Delete(selected);
    SetSelectionMode(false);
    FotoViewController::Fotos.TellResult(deleted, selected.size() - deleted);
}

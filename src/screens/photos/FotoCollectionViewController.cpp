#include "screens/photos/FotoCollectionViewController.h"

#include "engine/device/Screen.h"
#include "engine/ui/Button.h"
#include "screens/shared/Kontext.h"
#include "ui/popups/PopUpManager.h"

REGISTER_COMPONENT(FotoCollectionViewController)

namespace {

I18n_String Counted(int count) {
    return Kontext::Title(count, ProgrammKontext::Projekt, {"Foto", "picture"}, {"Fotos", "pictures"});
}

}

void FotoCollectionViewController::Initialize(ProgrammKontext kontext) {
    ViewIsFixed = ViewIsFullscreen = true;
    BackgroundColor = Colour::Of(0xF5F5F5);
    m_grid = Find<FotoGrid>("Grid");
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
    grid->Cell = vec2((Get<Rect>()->Width() - float(columns - 1)) / float(columns));  // seams of 1 between them
}

void FotoCollectionViewController::ShowCount() {
    SetNavigationControls(Kontext::Title(m_grid->Count(), m_grid->Kontext, {"Foto", "Picture"}, {"Fotos", "Pictures"}),
                          m_grid->Count());
    Find("DeleteButton")->Active = SelectionMode();
}

// --- Selecting

void FotoCollectionViewController::SelectionModeChanged() {
    m_grid->SetSelectionMode(SelectionMode());
    ShowCount();
}

void FotoCollectionViewController::DeleteButtonClicked() {
    const int count = int(m_grid->Selected().size());
    if (count == 0) {
        PopUpManager::ShowMessageBox({"Sie haben keine Fotos zum Löschen ausgewählt!", "No pictures were selected!"},
                                     {"Keine Auswahl", "No Selection"}, PopUpStyle::OK, MessageType::Info)
            ->OnOkButtonClicked.Add(this, [this] { SetSelectionMode(false); });
        return;
    }
    const I18n_String fotos = Counted(count);
    PopUpManager::ShowMessageBox(
        {"Wollen Sie wirklich " + fotos.de + " löschen?", "Do you really want to delete " + fotos.en + "?"},
        {fotos.de + " löschen?", "Delete " + fotos.en + "?"}, PopUpStyle::Yes_No, MessageType::Question)
        ->OnOkButtonClicked.Add(this, &FotoCollectionViewController::DeletePictures);
}

void FotoCollectionViewController::DeletePictures() {
    const auto selected = m_grid->Selected();
    const int deleted = m_grid->Delete(selected), left = int(selected.size()) - deleted;
    SetSelectionMode(false);
    const I18n_String fotos = Counted(deleted), rest = Counted(left);
    const I18n_String done(fotos.de + " gelöscht!", fotos.en + " deleted!");
    if (left == 0)
        PopUpManager::ShowMessageBox(done, {"Löschen erfolgreich", "Delete successful"}, PopUpStyle::OK,
                                     MessageType::Success);
    else
        PopUpManager::ShowMessageBox(
            {done.de + "\n" + rest.de + (left == 1 ? " konnte" : " konnten") + " nicht gelöscht werden.",
             done.en + "\n" + rest.en + " could not be deleted."},
            {"Löschen unvollständig", "Delete incomplete"}, PopUpStyle::OK, MessageType::Warning);
}

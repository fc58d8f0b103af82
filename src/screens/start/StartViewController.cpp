#include "screens/start/StartViewController.h"

#include "core/GlobalKivra.h"
#include "core/MainManager.h"
#include "core/SettingsManager.h"
#include "data/DBUpload.h"
#include "data/DataManager.h"
#include "data/DbManager.h"
#include "data/DeleteProjekt.h"
#include "engine/app/App.h"
#include "engine/resources/Load.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ScrollView.h"
#include "screens/account/LoginViewController.h"
#include "screens/account/SettingsViewController.h"
#include "screens/project/ProjektViewController.h"
#include "screens/start/SyncPanel.h"
#include "ui/I18nText.h"
#include "ui/animation/DescriptionMove.h"
#include "ui/panels/AutoCellSize.h"
#include "ui/popups/LoadingScreen.h"
#include "ui/popups/PopUpManager.h"
#include "ui/screens/NavigationController.h"

namespace {

constexpr float TILE_WIDTH = 400;      // as many to a row as there is room for
constexpr float HIGHEST_TILE = 0.45f;  // of the canvas

bool ShowsTiles() { return SettingsManager::ProjektanzeigeMode == Projektanzeige::Kacheln; }

std::vector<std::shared_ptr<Projekt>> ShownProjects() {
    if (!MainManager::TutorialActive) return DataManager::Projekte;
    if (DataManager::Current_Projekt) return {DataManager::Current_Projekt};
    return {};
}

// One for each project, in its order.
template <class Element>
std::vector<Ref<Element>> Make(const char* original, Ref<Object> parent) {
    std::vector<Ref<Element>> elements;
    const auto view = Load<Template>(std::string("Prefabs/GUI/ViewElements/") + original);
    for (const auto& project : ShownProjects()) {
        elements.push_back(Scene::Create(*view, parent)->Get<Element>());
        elements.back()->Initialize(project);
    }
    return elements;
}

template <class Element>
void Remove(std::vector<Ref<Element>>& elements, const std::shared_ptr<Projekt>& project) {
    std::erase_if(elements, [&](const Ref<Element>& element) {
        if (project && element->Projekt() != project) return false;
        Destroy(element->Host());
        return true;
    });
}

}

void StartViewController::Initialize() {
    Title = {"Projekte", "Projects"};
    BackgroundColor = Colour::Of(0xF5F5F5);
    ViewIsFixed = ViewIsFullscreen = true;

    Find<Button>("DescriptionPanel")->OnClick.Add(this, [this] { ShowDescriptionPanel(false); });
    Find<Button>("InfoButton")->OnClick.Add(this, [this] { ShowDescriptionPanel(true); });
    Find<Button>("AddButton/Button Layer")->OnClick.Add(this, &StartViewController::AddButtonClicked);
    Find<Button>("DeleteButton/Button Layer")->OnClick.Add(this, &StartViewController::DeleteButtonClicked);
    Get<ScrollView>()->OnScroll.Add(this, [this] { m_previewsAreOld = true; });
    Find<SyncPanel>("ProjectPanel/SyncPanel")->OnStartSync.Add(this, &StartViewController::StartSync);
    DBUpload::OnSyncSuccessful.Add(this, &StartViewController::SyncSuccessful);
}

void StartViewController::SetActive(bool active) {
    ViewController::SetActive(active);
    if (active) {
        LoadProjects();
        SetSelectionMode(false);
    } else {
        for (const auto& kachel : m_kacheln) kachel->SetInView(false);
    }
}

// --- The projects

void StartViewController::LoadProjects() {
    for (const auto& kachel : m_kacheln) kachel->SetInView(false);
    Remove(m_kacheln, nullptr);
    Remove(m_zeilen, nullptr);
    const Ref<Object> tiles = Find("ProjectPanel/Kacheln"), list = Find("ProjectPanel/Liste");
    tiles->Active = ShowsTiles();
    list->Active = !ShowsTiles();
    CalcKachelGrid();
    if (ShowsTiles())
        m_kacheln = Make<ProjektKachel>("ProjektKachel", tiles);
    else
        m_zeilen = Make<ProjektListButton>("ProjektListButton", list);
    for (const auto& kachel : m_kacheln) {
        kachel->OnProjectButtonClicked.Add(this, &StartViewController::OnProjectButtonClicked);
        kachel->OnSelectionActivated.Add(this, &StartViewController::OnSelectionActivated);
    }
    for (const auto& row : m_zeilen) {
        row->OnProjectButtonClicked.Add(this, &StartViewController::OnProjectButtonClicked);
        row->OnSelectionActivated.Add(this, &StartViewController::OnSelectionActivated);
        row->DeleteClicked.Add(this, &StartViewController::ListDeleteClicked);
    }
    ShowWhetherEmpty();
    m_previewsAreOld = true;
}

// Without a database nobody knows.
void StartViewController::ShowWhetherEmpty() { Find("Empty")->Active = ShownProjects().empty() && DbManager::IsOpen(); }

// In its own time for a hidden grid: that has no width yet.
void StartViewController::CalcKachelGrid() {
    if (!ShowsTiles()) return;
    const Ref<Rect> canvas = Above<Canvas>()->Get<Rect>();
    const Ref<GridLayout> grid = Find<GridLayout>("ProjectPanel/Kacheln");
    const auto setColumns = [&](int columns) {
        grid->Columns = columns;
        grid->Get<AutoCellSize>()->RefreshCellSize();
    };
    setColumns(std::max(1, int(canvas->Width() / TILE_WIDTH)));
    if (grid->Cell->y >= HIGHEST_TILE * canvas->Height()) setColumns(*grid->Columns + 1);
    m_previewsAreOld = true;
}

// Previews are read as they come into view, one a frame.
void StartViewController::OnFrame() {
    if (!m_previewsAreOld) return;
    const Area view = Get<Rect>()->ScreenBox();
    for (const auto& kachel : m_kacheln) {
        const Area tile = kachel->Get<Rect>()->ScreenBox();
        if (kachel->SetInView(tile.Low.y < view.High().y && view.Low.y < tile.High().y)) return;
    }
    m_previewsAreOld = false;
}

void StartViewController::OnProjectButtonClicked(std::shared_ptr<Projekt> project) {
    if (m_selectionMode || ParentNavigationController->BlockNavigation()) return;
    GlobalKivra::Instance()->Start(LoadProject(std::move(project)));
}

Routine StartViewController::LoadProject(std::shared_ptr<Projekt> project) {
    DataManager::Current_Projekt = project;
    {
        const LoadingScreen loading({"Lade Projektdaten", "Loading project data"});
        co_await project->LoadBilder();
    }
    ParentNavigationController->PushViewController<ProjektViewController>(true);
}

void StartViewController::AddButtonClicked() {
    if (ParentNavigationController->BlockNavigation()) return;
    DataManager::Current_Projekt = nullptr;  // the one that was open before is not edited by this
    if (const auto project = Projekt::Create()) {
        DataManager::Projekte.push_back(project);
        OnProjectButtonClicked(project);
        return;
    }
    PopUpManager::ShowMessageBox({"Es konnte kein Projekt erzeugt werden. Möglicherweise besteht ein Problem mit der "
                                  "Datenbank.",
                                  "No project could be created. There may be a problem with the database."},
                                 {"Fehler", "Error"}, PopUpStyle::OK, MessageType::Error);
}

void StartViewController::CreateTutorialProject() {
    const auto project = Projekt::Create();
    if (!project) return;
    DataManager::Projekte.push_back(project);
    DataManager::Current_Projekt = project;
    LoadProjects();
}

// --- The bar, and what else is shown

void StartViewController::SetNavigationItems() {
    using enum NavigationItem_Data::ItemPosition;
    Find("AddButton")->Active = !m_selectionMode;
    Find("DeleteButton")->Active = m_selectionMode && ShowsTiles();
    for (const char* help : {"DescriptionPanel", "InfoButton"}) Find(help)->Active = !m_selectionMode;
    Find("ProjectPanel/SyncPanel")->Active =
        !m_selectionMode && !SettingsManager::Username->empty() && !SettingsManager::Password.empty();

    if (m_selectionMode) {
        VisibleItems = Items::Title | Items::Custom;
        CustomItems = {{Right, "Cancel", "ic_clear_white_48px", {20, 20}, "cancel"}};
    } else {
        VisibleItems = Items::Custom;
        CustomItems = {{Left, "Settings", "ic_settings_white_48px", {28, 28}, "settings"},
                       {Left, "Login", "ic_account_circle_white_48px", {28, 28}, "login"},
                       {Center, "img", "Navbar_Brimova", {36, 36}, ""},
                       {Center, "text", Title},
                       ShowsTiles()
                           ? NavigationItem_Data(Right, "Liste", "ic_view_list_white_48px", {26, 26}, "liste")
                           : NavigationItem_Data(Right, "Kacheln", "ic_view_module_white_48px", {26, 26}, "kacheln"),
                       {Right, "Edit", "ic_create_white_48px", {24, 24}, "edit"}};
    }
    ParentNavigationController->RefreshNavigationItems();
}

void StartViewController::OnCustomNavButtonClicked(const std::string& data) {
    if (data == "settings") {
        DataManager::Current_Projekt = nullptr;  // the user's own address is no part of it
        ParentNavigationController->PushViewController<SettingsViewController>(true);
    }
    if (data == "login") ParentNavigationController->PushViewController<LoginViewController>(true);
    if (data == "liste") SetAnzeigeMode(Projektanzeige::Liste);
    if (data == "kacheln") SetAnzeigeMode(Projektanzeige::Kacheln);
    if (data == "edit") SetSelectionMode(true);
    if (data == "cancel") SetSelectionMode(false);
}

void StartViewController::SetAnzeigeMode(Projektanzeige mode) {
    SettingsManager::ProjektanzeigeMode = mode;
    LoadProjects();
    Get<ScrollView>()->SetPosition({0, 1});
    SetNavigationItems();
}

void StartViewController::OnBackNavButtonClicked() {
    if (m_selectionMode)
        SetSelectionMode(false);
    else
        App::Quit();
}

void StartViewController::ShowDescriptionPanel(bool show) {
    for (const char* panel : {"DescriptionPanel", "InfoButton"}) {
        const Ref<DescriptionMove> move = Find<DescriptionMove>(panel);
        show ? move->ForceClose() : move->ForceOpen();
    }
}

// --- Selecting and deleting

void StartViewController::OnSelectionActivated() {
    MainManager::Vibrate();
    SetSelectionMode(true);
}

void StartViewController::SetSelectionMode(bool selecting) {
    m_selectionMode = selecting;
    for (const auto& kachel : m_kacheln) kachel->SetSelectionMode(selecting);
    for (const auto& row : m_zeilen) row->SetSelectionMode(selecting);
    SetNavigationItems();
}

void StartViewController::DeleteButtonClicked() {
    std::vector<std::shared_ptr<Projekt>> projects;
    for (const auto& kachel : m_kacheln)
        if (kachel->Selected()) projects.push_back(kachel->Projekt());
    if (projects.empty()) {
        PopUpManager::ShowMessageBox({"Sie haben keine Projekte zum Löschen ausgewählt!", "No projects were selected!"},
                                     {"Keine Auswahl", "No Selection"}, PopUpStyle::OK, MessageType::Info)
            ->OnOkButtonClicked.Add(this, [this] { SetSelectionMode(false); });
        return;
    }
    const std::string count = std::to_string(projects.size());
    const I18n_String what = projects.size() == 1 ? I18n_String("1 Projekt", "1 project")
                                                  : I18n_String(count + " Projekte", count + " projects");
    PopUpManager::ShowMessageBox(
        {"Wollen Sie wirklich " + what.de + " löschen?", "Do you really want to delete " + what.en + "?"},
        {what.de + " löschen?", "Delete " + what.en + "?"}, PopUpStyle::Yes_No, MessageType::Question)
        ->OnOkButtonClicked.Add(this, [this, projects] { GlobalKivra::Instance()->Start(DeleteProjects(projects)); });
}

void StartViewController::ListDeleteClicked(std::shared_ptr<Projekt> project) {
    PopUpManager::ShowMessageBox(
        {"Wollen Sie das Projekt wirklich löschen?", "Do you really want to delete the project?"},
        {"Projekt löschen?", "Delete project?"}, PopUpStyle::Yes_No, MessageType::Question)
        ->OnOkButtonClicked.Add(this, [this, project] { GlobalKivra::Instance()->Start(DeleteProjects({project})); });
}

// What can't be deleted stays; the user has been told why.
Routine StartViewController::DeleteProjects(std::vector<std::shared_ptr<Projekt>> projects) {
    std::size_t deleted = 0;
    {
        const LoadingScreen loading({"Lösche Projektdaten", "Deleting project data"});
        for (const auto& project : projects) {
            co_await EndOfFrame{};
            if (!DeleteProjekt(project)) continue;
            ++deleted;
            if (DataManager::Current_Projekt == project) DataManager::Current_Projekt = nullptr;
            Remove(m_kacheln, project);
            Remove(m_zeilen, project);
        }
    }
    ShowWhetherEmpty();
    m_previewsAreOld = true;
    if (ShowsTiles() || DataManager::Projekte.empty()) SetSelectionMode(false);
    if (!ShowsTiles()) co_return;  // one by one, and the row has gone
    ShowDeleted(deleted, projects.size() - deleted);
}

void StartViewController::ShowDeleted(std::size_t deleted, std::size_t kept) {
    const std::string count = std::to_string(deleted), rest = std::to_string(kept);
    I18n_String text = deleted == 1 ? I18n_String("1 Projekt gelöscht!", "1 project deleted!")
                                    : I18n_String(count + " Projekte gelöscht!", count + " projects deleted!");
    if (kept == 0) {
        PopUpManager::ShowMessageBox(text, {"Löschen erfolgreich", "Delete successful"}, PopUpStyle::OK,
                                     MessageType::Success);
        return;
    }
    text.de += kept == 1 ? "\n1 Projekt konnte nicht gelöscht werden."
                         : "\n" + rest + " Projekte konnten nicht gelöscht werden.";
    text.en += kept == 1 ? "\n1 project could not be deleted." : "\n" + rest + " projects could not be deleted.";
    PopUpManager::ShowMessageBox(text, {"Löschen unvollständig", "Delete incomplete"}, PopUpStyle::OK,
                                 MessageType::Warning);
}

// --- Upload

void StartViewController::StartSync() {
    if (SettingsManager::Username->empty() || SettingsManager::Password.empty()) return;
    if (DataManager::Projekte.empty())
        PopUpManager::ShowMessageBox({"Keine Projekte vorhanden!", "No projects available!"},
                                     {"Upload abgebrochen", "Upload canceled"}, PopUpStyle::OK, MessageType::Info);
    else if (DBUpload::ActiveUpload())
        PopUpManager::ShowMessageBox({"Ihre Projekte werden gerade mit der Cloud synchronisiert. Versuchen Sie es in "
                                      "einigen Minuten noch einmal.",
                                      "Your cloud is being synchronized. Please try again in a couple of minutes."},
                                     {"Synchronisation abgebrochen", "Synchronisation canceled"}, PopUpStyle::OK,
                                     MessageType::Info);
    else
        DBUpload::InitializeUpload();
}

void StartViewController::SyncSuccessful() {
    Find<SyncPanel>("ProjectPanel/SyncPanel")->SetLastSyncText();
    for (const auto& kachel : m_kacheln) kachel->ShowCloudDate();
    for (const auto& row : m_zeilen) row->ShowCloudDate();
}

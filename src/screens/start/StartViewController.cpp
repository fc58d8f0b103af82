#include "screens/start/StartViewController.h"

#include "core/GlobalKivra.h"
#include "core/MainManager.h"
#include "core/Messages.h"
#include "core/SettingsManager.h"
#include "data/DBUpload.h"
#include "data/DataManager.h"
#include "data/DbManager.h"
#include "data/DeleteProjekt.h"
#include "engine/app/App.h"
#include "engine/device/Machine.h"
#include "engine/resources/Load.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ScrollView.h"
#include "screens/account/LoginViewController.h"
#include "screens/account/SettingsViewController.h"
#include "screens/project/ProjektViewController.h"
#include "screens/start/SyncPanel.h"
#include "ui/I18nText.h"
#include "ui/animation/Slide.h"
#include "ui/controls/ScrollIndicator.h"
#include "ui/panels/AutoCellSize.h"
#include "ui/popups/Deletion.h"
#include "ui/screens/NavigationController.h"

namespace {

constexpr float TILE_WIDTH = 400;      // in canvas units; sets the number of columns
constexpr float HIGHEST_TILE = 0.45f;  // share of the canvas's height
constexpr float ROW_HEIGHT = 71;

bool ShowsTiles() { return SettingsManager::ProjektanzeigeMode == Projektanzeige::Kacheln; }

// During the tour the list has only the project that the tour creates, and is empty before.
std::vector<std::shared_ptr<Projekt>> ShownProjects() {
    if (!MainManager::TutorialActive) return DataManager::Projekte;
    if (DataManager::Current_Projekt) return {DataManager::Current_Projekt};
    return {};
}

bool LoggedIn() { return !SettingsManager::Username->empty() && !SettingsManager::Password.empty(); }

const Deletion PROJECTS{{"das Projekt", "the project"}, {"Projekt", "project"}, {"Projekte", "projects"}};

}

void StartViewController::Initialize() {
    Title = {"Projekte", "Projects"};
    BackgroundColor = Palette<"page">;
    ViewIsFixed = ViewIsFullscreen = true;

    Find<Button>("DescriptionPanel")->OnClick.Add(this, [this] { ShowDescriptionPanel(false); });
    Find<Button>("InfoButton")->OnClick.Add(this, [this] { ShowDescriptionPanel(true); });
    Find<Button>("AddButton/Button Layer")->OnClick.Add(this, &StartViewController::AddButtonClicked);
    Find<Button>("DeleteButton/Button Layer")->OnClick.Add(this, &StartViewController::DeleteButtonClicked);
    Get<ScrollView>()->OnScroll.Add(this, [this] { m_viewIsOld = true; });
    Find<SyncPanel>("SyncPanel")->OnStartSync.Add(this, &StartViewController::StartSync);
    DBUpload::OnSyncSuccessful.Add(this, &StartViewController::SyncSuccessful);
}

void StartViewController::ChangeLayout() {
    ReserveSpaceBelow();
    CalcKachelGrid();
}

// Leaves room below the list, so that the last project can be scrolled clear of the help text, which has more lines on
// a phone, and of the round buttons.
void StartViewController::ReserveSpaceBelow() {
    constexpr float NARROW = 500, LOW = 110, HIGH = 170, BUTTON = 84, GAP = 2;
    const float height = Get<Rect>()->Width() < NARROW ? HIGH : LOW;
    Find<Rect>("DescriptionPanel")->Size = {0, height};
    const bool helps = m_descriptionVisible && !m_selectionMode;
    Find<VerticalLayout>("ProjectPanel")->Padding = {0, 0, 0, helps ? height : BUTTON};
    const Ref<ScrollIndicator> more = Find<ScrollIndicator>("ScrollIndicatorDown");
    more->Spare = helps ? 0 : BUTTON;
    more->Get<Rect>()->At = {0, GAP + (helps ? height : 0)};
}

void StartViewController::SetActive(bool active) {
    ViewController::SetActive(active);
    if (active) {
        LoadProjects();
        SetSelectionMode(false);
        RevealLastOpened();
    } else {
        ForgetPreviews();
    }
}

// --- The list of projects

void StartViewController::LoadProjects() {
    ForgetPreviews();
    for (const ListItem& item : m_listItems) Destroy(item.Cell->Host());
    m_listItems.clear();
    const Ref<Object> tiles = Find("Kacheln"), rows = Find("Liste");
    tiles->Active = ShowsTiles();
    rows->Active = !ShowsTiles();
    CalcKachelGrid();
    for (const auto& project : ShownProjects()) {
        const Ref<Rect> rect = Scene::New("Cell")->Add<Rect>();
        rect->Size = {0, ROW_HEIGHT};  // for rows; the GridLayout sets the size of tiles
        rect->Host().SetParent(ShowsTiles() ? tiles : rows, Keep::Local);
        m_listItems.push_back({project, rect, nullptr});
    }
    ShowWhetherEmpty();
    m_viewIsOld = true;
}

void StartViewController::MakeEntry(ListItem& item) {
    const auto original = Load<Template>(ShowsTiles() ? "Prefabs/GUI/ViewElements/ProjektKachel"
                                                      : "Prefabs/GUI/ViewElements/ProjektListButton");
    item.Entry = Scene::Create(*original, item.Cell->Host())->Get<ProjektEntry>();
    item.Entry->Initialize(item.Project);
    item.Entry->SetSelectionMode(m_selectionMode);
    item.Entry->OnProjectButtonClicked.Add(this, &StartViewController::OnProjectButtonClicked);
    item.Entry->OnSelectionActivated.Add(this, &StartViewController::OnSelectionActivated);
    item.Entry->DeleteClicked.Add(this, [this](const auto& clicked) { AskToDelete({clicked}); });
}

void StartViewController::ForgetPreviews() {
    for (const ListItem& item : m_listItems)
        if (item.Entry) item.Entry->SetInView(false);
}

// Scrolls to the project from which the user comes back.
void StartViewController::RevealLastOpened() {
    const auto item = std::ranges::find(m_listItems, std::exchange(m_opened, nullptr), &ListItem::Project);
    if (item != m_listItems.end()) Get<ScrollView>()->Reveal(item->Cell->ScreenBox());
}

// Shows the hint for an empty list, unless the database could not be opened: then there may be projects.
void StartViewController::ShowWhetherEmpty() {
    Find("Empty")->Active = DataManager::Projekte.empty() && DbManager::IsOpen();
}

// Sets the number of columns. A hidden grid has no width yet: LoadProjects sets them again when the grid is shown.
void StartViewController::CalcKachelGrid() {
    if (!ShowsTiles()) return;
    const Ref<Rect> canvas = Above<Canvas>()->Get<Rect>();
    const Ref<GridLayout> grid = Find<GridLayout>("Kacheln");
    const auto setColumns = [&](int columns) {
        grid->Columns = columns;
        grid->Get<AutoCellSize>()->RefreshCellSize();
    };
    setColumns(std::max(1, int(canvas->Width() / TILE_WIDTH)));
    if (grid->Cell->y >= HIGHEST_TILE * canvas->Height()) setColumns(*grid->Columns + 1);
    m_viewIsOld = true;
}

// Creates tiles and rows a little before they come into view, so that the Tab key reaches the next one.
void StartViewController::OnLateFrame() {
    if (!std::exchange(m_viewIsOld, false)) return;
    const Area view = Get<Rect>()->ScreenBox();
    for (ListItem& item : m_listItems) {
        const Area box = item.Cell->ScreenBox();
        const auto isInView = [&](float margin) {
            return box.Low.y - margin < view.High().y && view.Low.y < box.High().y + margin;
        };
        if (!item.Entry && isInView(box.Size.y)) MakeEntry(item);
        if (item.Entry) item.Entry->SetInView(isInView(0));
    }
}

void StartViewController::OnProjectButtonClicked(std::shared_ptr<Projekt> project) {
    if (m_selectionMode || ParentNavigationController->BlockNavigation()) return;
    Open(std::move(project));
}

void StartViewController::Open(std::shared_ptr<Projekt> project) {
    DataManager::Current_Projekt = m_opened = project;
    ParentNavigationController->PushViewController<ProjektViewController>(true, std::move(project));
}

void StartViewController::AddButtonClicked() {
    if (ParentNavigationController->BlockNavigation()) return;
    if (const auto project = Projekt::Create()) {
        DataManager::Projekte.push_back(project);
        Open(project);
        return;
    }
    Tell({"Es konnte kein Projekt erzeugt werden. Möglicherweise besteht ein Problem mit der "
          "Datenbank.\n\n" +
              DbManager::Failure.de,
          "No project could be created. There may be a problem with the database.\n\n" + DbManager::Failure.en},
         {"Fehler", "Error"});
}

void StartViewController::CreateTutorialProject() {
    const auto project = Projekt::Create();
    if (!project) return;
    DataManager::Projekte.push_back(project);
    DataManager::Current_Projekt = project;
    LoadProjects();
}

// --- Navigation bar, buttons and help

void StartViewController::SetNavigationItems() {
    using enum NavigationItem_Data::ItemPosition;
    Find("AddButton")->Active = !m_selectionMode;
    Find("DeleteButton")->Active = m_selectionMode && ShowsTiles();
    for (const char* help : {"DescriptionPanel", "InfoButton"}) Find(help)->Active = !m_selectionMode;
    ReserveSpaceBelow();
    Find("SyncPanel")->Active = LoggedIn();
    Get<ScrollView>()->Pulls = LoggedIn();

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
    if (data == "settings") ParentNavigationController->PushViewController<SettingsViewController>(true);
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
    else if (Machine::This().Kind == Machine::Type::Handheld)  // desktop users press Escape by habit
        App::Quit();
}

void StartViewController::ShowDescriptionPanel(bool show) {
    m_descriptionVisible = show;
    ReserveSpaceBelow();
    const auto slide = [&](const char* name, float height) {
        const Ref<Rect> rect = Find<Rect>(name);
        rect->GetOrAdd<Slide>()->To({rect->At->x, height}, 0.1f);
    };
    slide("DescriptionPanel", show ? 0 : -180);
    slide("InfoButton", show ? -56 : -6);
}

// --- Selecting and deleting

void StartViewController::OnSelectionActivated() {
    MainManager::Vibrate();
    SetSelectionMode(true);
    Find("SyncPanel")->Active = false;  // the finger of the long press may still pull the list
}

void StartViewController::SetSelectionMode(bool selecting) {
    m_selectionMode = selecting;
    for (const ListItem& item : m_listItems)
        if (item.Entry) item.Entry->SetSelectionMode(selecting);
    SetNavigationItems();
}

void StartViewController::DeleteButtonClicked() {
    std::vector<std::shared_ptr<Projekt>> projects;
    for (const ListItem& item : m_listItems)
        if (item.Entry && item.Entry->Selected()) projects.push_back(item.Project);
    if (projects.empty()) SetSelectionMode(false);
    AskToDelete(projects);
}

void StartViewController::AskToDelete(std::vector<std::shared_ptr<Projekt>> projects) {
    std::vector<std::string> names;
    for (const auto& project : projects) names.push_back(*project->Bezeichnung);
    PROJECTS.Ask(*this, names, [this, projects] { GlobalKivra::Instance()->Start(DeleteProjects(projects)); });
}

// Projects that cannot be deleted stay in the list; DeleteProjekt tells the user why.
Routine StartViewController::DeleteProjects(std::vector<std::shared_ptr<Projekt>> projects) {
    std::size_t deleted = 0;
    {
        const LoadingScreen loading({"Lösche Projektdaten", "Deleting project data"});
        for (const auto& project : projects) {
            co_await NextFrame{};  // lets the loading screen appear first
            if (!DeleteProjekt(project)) continue;
            DbManager::Shrink();
            ++deleted;
            if (DataManager::Current_Projekt == project) DataManager::Current_Projekt = nullptr;
            std::erase_if(m_listItems, [&](const ListItem& item) {
                if (item.Project != project) return false;
                Destroy(item.Cell->Host());
                return true;
            });
            m_viewIsOld = true;
        }
        DbManager::VaccumTable();
    }
    ShowWhetherEmpty();
    if (ShowsTiles() || DataManager::Projekte.empty()) SetSelectionMode(false);
    // In the list no message is needed, as the user sees the row disappear.
    if (ShowsTiles() && deleted == projects.size()) PROJECTS.TellResult(deleted, 0);
}

// --- Upload

void StartViewController::StartSync() {
    if (!LoggedIn()) return;
    if (DataManager::Projekte.empty())
        Tell({"Keine Projekte vorhanden!", "No projects available!"}, {"Upload abgebrochen", "Upload cancelled"},
             MessageType::Info);
    else if (DBUpload::ActiveUpload())
        Tell({"Ihre Projekte werden gerade mit der Cloud synchronisiert. Versuchen Sie es in "
              "einigen Minuten noch einmal.",
              "Your projects are being synchronised. Please try again in a couple of minutes."},
             {"Synchronisation abgebrochen", "Synchronisation cancelled"}, MessageType::Info);
    else
        DBUpload::InitializeUpload();
}

void StartViewController::SyncSuccessful() {
    Find<SyncPanel>("SyncPanel")->SetLastSyncText();
    for (const ListItem& item : m_listItems)
        if (item.Entry) item.Entry->ShowDates();
}

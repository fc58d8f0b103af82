#include "screens/room/RaumController.h"

#include "core/MainManager.h"
#include "core/Messages.h"
#include "data/DataManager.h"
#include "data/Projekt.h"
#include "editor/AnalyzerWalls.h"
#include "editor/KameraMovement.h"
#include "editor/Lengths.h"
#include "editor/Storeys.h"
#include "engine/app/App.h"
#include "engine/device/Screen.h"
#include "engine/draw/Draw.h"
#include "engine/input/Input.h"
#include "engine/resources/Load.h"
#include "engine/ui/InputField.h"
#include "model/RaumFenster.h"
#include "model/Tuer.h"
#include "model/heating/Heizung.h"
#include "model/heating/Waermeerzeuger.h"
#include "plan/Bauflaechen.h"
#include "screens/GUIController.h"
#include "screens/room/GivesWay.h"
#include "screens/room/InfoBar.h"
#include "screens/room/ProjectImage.h"
#include "screens/room/PropertyScreens.h"
#include "screens/room/RoomMenu.h"
#include "screens/room/RoomWalk.h"
#include "screens/room/ShownIn.h"
#include "screens/room/table/RoomGridViewController.h"
#include "screens/room/tree/RoomListViewController.h"
#include "screens/shared/HouseBar.h"
#include "ui/DpCanvasScaler.h"
#include "ui/I18nText.h"
#include "ui/controls/CircleLoadButton.h"
#include "ui/controls/CounterPanel.h"
#include "ui/controls/HardwareButton.h"
#include "ui/controls/RepeatedButtonClick.h"
#include "ui/popups/ForceRotationScreen.h"
#include "ui/popups/PopUpManager.h"
#include "ui/popups/Statusbar.h"
#include "view/HouseView.h"

REGISTER_COMPONENT(RaumController)

namespace {

const struct {
    const char* Button;
    SceneMode Mode;
    I18n_String Caption;
} MODES[] = {{"ButtonGrundriss", SceneMode::RaumGrundriss, {"Konstruieren", "Draw"}},
             {"Button2D", SceneMode::Raum2D, {"Bearbeiten", "Edit"}},
             {"Button3D", SceneMode::Raum3D, {"Übersicht", "Overview"}}};

// The place of a room, a wall, an element or the heat generator on the plan. Other records, such as presets, have none.
std::optional<PlanRect> PlaceOf(const Record& record) {
    std::vector<Vector3d> points;
    const auto add = [&](const Wand& wall) {
        const PlanWall plan = wall.Plan();
        for (const Decimal& end : {plan.Low, plan.High}) points.push_back(plan.At(end, plan.Line));
    };
    if (const auto* element = dynamic_cast<const Element*>(&record); element && element->ErsteWand())
        points.push_back(element->Position());
    else if (const auto* wall = dynamic_cast<const Wand*>(&record))
        add(*wall);
    else if (const auto* room = dynamic_cast<const Raum*>(&record))
        std::ranges::for_each(room->RaumWaende, add);
    else if (const auto* generator = dynamic_cast<const Waermeerzeuger*>(&record); generator && generator->Position())
        points.push_back(*generator->Position());
    if (points.empty()) return {};
    const auto [left, right] = std::ranges::minmax(points, {}, &Vector3d::x);
    const auto [low, high] = std::ranges::minmax(points, {}, &Vector3d::z);
    return PlanRect{left.x, right.x, low.z, high.z};
}

// Passes the requests of the editor on to this screen.
struct CaptureEditorHost : EditorHost {
    explicit CaptureEditorHost(RaumController& screen) : Screen(screen) {}
    void ShowInfoText(const I18n_String& text, StatusType kind, float seconds) override {
        Screen.Below<InfoBar>()->ShowInfoText(text, kind, seconds);
    }
    void Select(Record& record) override {
        const bool isRoom = dynamic_cast<Raum*>(&record);
        // While rooms are drawn, Select does not open a closed drawer. The boiler can be tapped then, too.
        if (!isRoom) Screen.Properties->Open();
        Screen.Select(record);
    }
    void SelectInTree(Record& record) override { Screen.OnSelect.Raise(record); }
    bool ShowsProperties() const override { return !Screen.Properties->IsClosed(); }
    bool ShowsAllStoreys() const override { return Screen.Roomlist->CurrentStop() == RoomlistDrawer::Grid; }
    void ClosePropertyContainer() override { Screen.Properties->Close(); }
    void OpenCircularMenu(vec2 pixel) override { Screen.Below<RoomMenu>()->OpenCircularMenu(pixel); }
    void CloseCircularMenu() override { Screen.Below<RoomMenu>()->CloseCircularMenu(); }
    void AskDirection(const Wand& wall, bool longer, std::function<void(WandAusrichtung)> answer) override {
        RoomWalk::Instance()->AskDirection(wall, longer, std::move(answer));
    }
    void StartAssistent() override { RoomWalk::Instance()->StartAssistent(); }

    RaumController& Screen;
};

}

void RaumController::Describe(Kind& kind) { kind.Requires<RoomWalk>(); }

void RaumController::OnCreate() {
    GenericSingleton::OnCreate();
    Properties = Below<PropertyDrawer>();
    Roomlist = Below<RoomlistDrawer>();
    m_editor = RoomManager::Instance();
    m_walk = Get<RoomWalk>();
    BindControls();
    m_editor->OnChange.Add(this, &RaumController::UpdateFromEditor);
    Transaction::OnCommit.Add(this, &RaumController::AddStep);
    RoomManager::Screen = std::make_unique<CaptureEditorHost>(*this);
    Statusbar::OnLog.Add(this, [this](const std::string& text, StatusType type) {
        // Errors are left out: the code that logs one also tells the user, if it matters.
        if (type == StatusType::Warning && Host().ActiveInScene()) m_editor->ShowInfo(text, type);
    });
}

void RaumController::BindControls() {
    const auto click = [&](const char* name, auto action) { Find<Button>(name)->OnClick.Add(this, action); };
    for (const auto& [name, mode, caption] : MODES)
        click((name + std::string("/Button Layer")).c_str(), [this, mode = mode] { SceneModeButtonClicked(mode); });
    click("ButtonProjekt/Button Layer", [this] { ReturnToProjectview(false); });
    click("CloudButton", [this] { ReturnToProjectview(true); });
    click("ErfassungWeiter/Button Layer", [this] { ErfassungWeiterClicked(); });
    click("ErfassungZurueck/Button Layer", [this] { ErfassungZurueckClicked(); });
    click("CloseHelp", [this] { ShowDescriptions(false, true); });
    click("InfoButton", [this] {
        const bool show = !m_descriptionsShown;
        if (show) {
            Properties->Close();
            Below<RoomMenu>()->CloseCircularMenu();
        }
        m_helpFollows = Roomlist->CurrentStop() == RoomlistDrawer::Grid;
        if (!m_helpFollows) return ShowDescriptions(show, true);
        Roomlist->StartMode() ? Roomlist->CloseFullscreenGrid() : Roomlist->CloseRoomlistContainer();
    });

    PropertyList storeys;
    for (int number = LOWEST_STOREY; number <= HIGHEST_STOREY; ++number)
        storeys.push_back(std::make_shared<FieldProperty>(number, Geschoss::Kuerzel(number)));
    const Ref<CounterPanel> counter = Find<CounterPanel>("PanelEtage");
    counter->SetCustomValues(std::move(storeys));
    counter->OnSelectedValueChanged.Add(this, &RaumController::EtagenCountChanged);

    const auto held = [&](const char* name, auto action) {
        Find<RepeatedButtonClick>(name)->OnButtonPress.Add(this, action);
    };
    constexpr float ZOOM = 1.03f, TURN = 1;  // factor and degrees in each fixed step
    const auto zoom = [](float times) {
        const Ref<KameraMovement> cameras = KameraMovement::Instance();
        cameras->Pinch(cameras->Current()->Pixels().Centre(), times);
    };
    held("ZoomIn/Layer", [zoom] { zoom(ZOOM); });
    held("ZoomOut/Layer", [zoom] { zoom(1 / ZOOM); });
    held("RotateLeft/Layer", [] { KameraMovement::Instance()->Turn(TURN); });
    held("RotateRight/Layer", [] { KameraMovement::Instance()->Turn(-TURN); });
    click("CameraControl/Reset", [] { KameraMovement::Instance()->Reset3DCam(); });

    const Ref<CircleLoadButton> camera = Find<CircleLoadButton>("ScreenShotButton/Camera");
    camera->OnClicked.Add(this, [this, camera] {
        camera->ResetCircle();
        Below<InfoBar>()->CloseAtOnce();  // no messages in the picture
        ShowDescriptions(false, false);
        Start(ProjectImage::TakeScreenshot({Find("ScreenShotButton"), Find("RoomHint")}, m_editor->House().Owner));
    });
    camera->OnTooShort.Add(this, [this] {
        m_editor->ShowInfo({"Gedrückt halten, um ein Bild zu speichern", "Hold the button to save a photo"});
    });

    for (const auto& panel : AllBelow<DescriptionMove>())
        if (!panel->Get<InfoBar>()) m_descriptions.push_back(panel);
    m_content = Find("Content");
    m_uiPanel = Find("UIPanel");
    m_givingWay = AllBelow<GivesWay>();
    m_roomHint.Initialize(Find<Rect>("RoomHint"), {30, 30});
    m_selectionHint.Initialize(Find<Rect>("SelectionHint"), {6, 4});

    Properties->OnBegin.Add(this, [this] {
        Below<RoomMenu>()->CloseCircularMenu();
        if (m_descriptionsShown) ShowDescriptions(false, true);  // help and drawer would overlap
    });
    Roomlist->OnBegin.Add(this, [this] { Below<RoomMenu>()->CloseCircularMenu(); });
    Roomlist->OnStop.Add(this, [this] {
        Find("HelpWithoutTree")->Active = Roomlist->CurrentStop() == RoomlistDrawer::Closed;
        if (Roomlist->CurrentStop() != RoomlistDrawer::Grid) {
            if (std::exchange(m_helpFollows, false)) ShowDescriptions(true, true);
            return;
        }
        Properties->Close();
        if (m_descriptionsShown) {
            ShowDescriptions(false, false);
            m_helpFollows = true;
        }
    });
    // Switches off the HardwareButtons of the screens in the drawers: there the drawers themselves handle the back key.
    for (const auto& key : AllBelow<HardwareButton>()) key->Enabled = key == Get<HardwareButton>();
    Get<HardwareButton>()->OnHardwareBackButtonClicked.Add(this, [this] {
        const bool helps = m_descriptionsShown && !Roomlist->StartMode();  // the table of start mode covers the help
        helps ? ShowDescriptions(false, true) : ReturnToProjectview(true);
    });
    Screen::OnResize.Add(this, [this] { Below<RoomMenu>()->CloseCircularMenu(); });  // the menu's room has moved
}

void RaumController::OnStart() {
    HouseView::Instance()->Labels = Find("Entfernungen");
    const auto tree = Roomlist->TreeScreens->PushViewController<RoomListViewController>(false);
    Roomlist->GridScreens->PushViewController<RoomGridViewController>(false, tree);
}

void RaumController::OnDestroy() {
    RoomManager::Screen = std::make_unique<EditorHost>();
    DataManager::Current_Haus = nullptr;
}

// --- Opening and leaving

Routine RaumController::ShowView(std::shared_ptr<Projekt> project) {
    if (m_project.lock() != project) {
        CloseHouse();          // the house shown before may have been deleted with its project
        co_await NextFrame{};  // lets the loading screen appear first
        OpenHouse(*project);
        m_project = project;
    }
    Below<HouseBar>()->Show(*project);
    Below<InfoBar>()->CloseAtOnce();
    ShowState();
}

// Closes the house, and the screens that show its records.
void RaumController::CloseHouse() {
    m_project.reset();
    m_inDrawer.reset();
    Properties->Close();
    Properties->Screens->ReturnToRoot();
    m_editor->Steps.ClearStack();  // undo steps hold records of the house
    DataManager::Current_Haus = nullptr;
}

void RaumController::OpenHouse(Projekt& project) {
    const Lock::Holder reading = MainManager::InitPhase.Hold();
    CloseHouse();
    DataManager::Current_Haus = Haus::Open(project);
    if (!m_editor->House().IsWhole())
        Tell({"Ein Teil dieses Hauses ist beschädigt und wird nicht gezeigt. Seine Daten bleiben, wie sie sind.",
              "A part of this house is damaged and not shown. Its data stay as they are."},
             {"Fehler", "Error"});
    m_editor->ResetVars();
    AnalyzerWalls::Instance()->UpdateAll3dData();  // the app may have ended before the last update
    SetEtage(*m_editor, 1, true);
    const auto& rooms = m_editor->CurrentStorey().Raeume;
    if (!rooms.empty()) m_editor->Choose(&rooms.front());
    KameraMovement::Instance()->Reset2DCam();
    ShowDescriptions(rooms.empty(), false);
    m_helpFollows = false;  // the help that waits behind an open table is for the house before
    const bool hasRooms =
        std::ranges::any_of(m_editor->House().Geschosse, [](const Geschoss& storey) { return !storey.Raeume.empty(); });
    if (!hasRooms)
        Roomlist->ShowStartMode();
    else if (Roomlist->StartMode())
        Roomlist->CloseFullscreenGrid();
    OnOpened.Raise();
}

void RaumController::ResetScene() {
    Below<RoomMenu>()->CloseCircularMenu();
    const auto project = m_project.lock();
    const SceneMode mode = m_editor->Mode;
    try {
        OpenHouse(*project);
        m_project = project;
        if (!m_editor->CurrentStorey().Raeume.empty()) m_editor->Mode = mode;
    } catch (const std::exception& why) {
        GUIController::Instance()->ShowProjectView(true);  // there is no open house any more
        GUIController::TellNotOpened(why);
    }
}

void RaumController::ReturnToProjectview(bool returnToRoot) {
    if (m_leaving.Running()) return;
    EndEntries();
    {
        const LoadingScreen loading({"Sichere Daten", "Saving data"});
        AnalyzerWalls::Instance()->UpdateAll3dData();
    }
    m_leaving = Start(Leave(returnToRoot));
}

// Cancels open pop-ups and the entry of lengths. They can be open behind the request to turn the device, where the back
// key leaves the house.
void RaumController::EndEntries() {
    m_walk->CancelLengths();
    while (const Ref<PopUp> popUp = PopUpManager::ActivePopUp()) popUp->CancelClicked();
}

// Takes the preview of the plan unseen: the window keeps its picture until the project screens slide in.
Routine RaumController::Leave(bool returnToRoot) {
    const Draw::Freeze freeze;
    // Defers message boxes that have waited for the device to be turned: they would slide away with the house.
    const LoadingScreen leaving{I18n_String()};
    Screen::AllowOrientations(Screen::Orientations::All);
    co_await ProjectImage::TakePlan(m_content);
    GUIController::Instance()->ShowProjectView(returnToRoot);
    co_await NextFrame{};  // lets all views return to the restored state of the editor
}

// Prepares the user's return: shows the whole ground floor, with what is edited clear of its properties. The mode stays
// the same if there are rooms.
void RaumController::ResetToGroundFloor() {
    if (!DataManager::Current_Haus) return;
    if (m_editor->Storey != 1) {
        Properties->Close();  // the drawer shows a record of a hidden storey
        SetEtage(*m_editor, 1);
        OnSelect.Raise(m_editor->Room->Raw());
    }
    if (m_editor->CurrentStorey().Raeume.empty()) m_editor->Mode = SceneMode::RaumGrundriss;  // no room to edit yet
    KameraMovement::Instance()->Reset2DCam();
    if (m_editor->Mode != SceneMode::Raum3D) RevealEdited();
    HouseView::Instance()->ResetLongestDistance();
}

// --- Selection

void RaumController::Select(Record& record) {
    Choose(record);
    if (m_editor->Mode != SceneMode::RaumGrundriss || !Properties->IsClosed()) ShowProperties(record);
    OnSelect.Raise(record);
}

void RaumController::Choose(Record& record) {
    const auto element = dynamic_cast<Element*>(&record);
    const auto wall = element ? element->ErsteWand() : dynamic_cast<Wand*>(&record);
    const auto neighbour = element ? element->ZweiteWand() : nullptr;
    Raum* room = wall ? wall->ParentRaum.Raw() : dynamic_cast<Raum*>(&record);
    if (const auto generator = dynamic_cast<Waermeerzeuger*>(&record)) room = generator->Aufstellraum.Raw();
    if (neighbour && *m_editor->Room == neighbour->ParentRaum.Raw()) room = neighbour->ParentRaum.Raw();
    if (room) {  // a heating circuit has no room
        SetEtage(*m_editor, room->ParentGeschoss->SortNum);
        m_editor->Room = room;
    }
    m_editor->Element = wall ? Ref<Record>(record) : nullptr;
}

void RaumController::ShowProperties(Record& record) {
    Properties->Open();
    PropertyScreens::Show(*Properties->Screens, record);
    m_inDrawer = record;
}

// --- Following the editor

// Adds an undo step for each value that the user enters in the properties or the table.
void RaumController::AddStep(const Changes& changes) {
    if (!Running() || m_editor->IsDoing() || MainManager::InitPhase || changes.AffectedRecords<Haus>().empty()) return;
    m_editor->AddStep(changes);
}

void RaumController::UpdateFromEditor() {
    if (!DataManager::Current_Haus || Draw::Freeze::Any()) return;
    if (const auto before = std::exchange(m_mode, *m_editor->Mode); before != m_mode) ModeChanged(before);
    if (m_tool != *m_editor->Tool) Below<RoomMenu>()->CloseCircularMenu();
    m_tool = m_editor->Tool;
    ShowState();
}

// Keeps the tools Assistent and Loeschen, which both plan modes have, even after a look at the house in 3D.
void RaumController::ModeChanged(std::optional<SceneMode> before) {
    using enum KonstruktionsModi;
    if (before == SceneMode::Raum3D) m_editor->WholeHouse = true;
    Properties->Close();
    Below<RoomMenu>()->CloseCircularMenu();
    m_editor->Element = nullptr;
    const KonstruktionsModi tool = before == SceneMode::Raum3D ? m_toolBefore3D : *m_editor->Tool;
    const bool everywhere = tool == Assistent || tool == Loeschen;
    switch (*m_mode) {
        case SceneMode::RaumGrundriss: m_editor->Tool = everywhere ? tool : Bauen; break;
        case SceneMode::Raum2D: m_editor->Tool = everywhere ? tool : Kamera; break;
        default:
            m_toolBefore3D = tool;
            m_editor->Tool = Kamera;
            ShowDescriptions(false, false);
    }
}

void RaumController::ShowState() {
    const SceneMode mode = m_editor->Mode;
    const bool house = mode == SceneMode::Raum3D;
    for (const auto& [name, of, caption] : MODES) {
        Find(name)->Find("Active")->Active = of == mode;
        if (of == mode) Find<I18nText>("SceneModeText")->i18n_text = caption;
    }
    for (const auto& part : AllBelow<ShownIn>()) part->Show(house);
    Find<CounterPanel>("PanelEtage")->SetValue(m_editor->Storey);

    const bool mayGoOn = mode != SceneMode::RaumGrundriss || !m_empty;
    Find<Button>("ErfassungWeiter/Button Layer")->Interactable = mayGoOn;
    for (const char* part : {"Shadow", "Button Layer/Ready"}) Find("ErfassungWeiter")->Find(part)->Active = mayGoOn;
}

// --- Modes and storeys

// Switches to a mode that the user has chosen. At the end of a RoomWalk the app returns to this mode.
void RaumController::Enter(SceneMode mode) { m_editor->Mode = m_walk->StartedFrom = mode; }

void RaumController::SceneModeButtonClicked(SceneMode mode) {
    if (m_editor->Mode != SceneMode::RaumGrundriss || m_editor->CurrentStorey().GrundrissErfasst)
        Enter(mode);
    else if (mode != SceneMode::RaumGrundriss)
        m_editor->ShowInfo({"Erstellen Sie den Grundriss, bevor Sie mit der Erfassung fortfahren",
                            "Draw at least one room before you continue"},
                           StatusType::Error, I18n_String::Language == 0 ? 3 : 2);
}

void RaumController::ErfassungWeiterClicked() {
    if (m_editor->Mode == SceneMode::Raum3D) return ReturnToProjectview(true);
    if (m_editor->Mode == SceneMode::Raum2D) {
        m_editor->Mode = SceneMode::Raum3D;
        return;
    }
    m_editor->Do("GrundrissErfasst", Undoable::No, [&] { m_editor->CurrentStorey().GrundrissErfasst = true; });
    Enter(SceneMode::Raum2D);
    if (const Ref<Raum> room = m_editor->Room) Select(*room);
}

void RaumController::ErfassungZurueckClicked() {
    const bool inTable = Roomlist->CurrentStop() == RoomlistDrawer::Grid && !Roomlist->StartMode();
    if (inTable || Roomlist->IsMoving())
        Roomlist->CloseRoomlistContainer();  // first closes the table, which hides the mode
    else if (m_editor->Mode == SceneMode::RaumGrundriss)
        ReturnToProjectview(false);
    else
        Enter(m_editor->Mode == SceneMode::Raum3D ? SceneMode::Raum2D : SceneMode::RaumGrundriss);
}

// Refuses a storey whose neighbour towards the ground floor has no rooms.
void RaumController::EtagenCountChanged(int number) {
    const auto hasRooms = [&](int storey) {
        const Geschoss* there = m_editor->House().getGeschoss(storey);
        return there && !there->Raeume.empty();
    };
    if (number != 1 && !hasRooms(number > 1 ? number - 1 : number + 1)) {
        Tell({"Auf der vorigen Etage befinden sich keine Räume!", "There are no rooms on the previous floor!"},
             {"Etagenwechsel nicht möglich!", "Cannot change floor!"});
        return ShowState();
    }
    if (!hasRooms(number)) {
        if (m_editor->Tool == KonstruktionsModi::Loeschen) m_editor->Tool = KonstruktionsModi::Bauen;
        m_editor->Mode = SceneMode::RaumGrundriss;
    }
    SetEtage(*m_editor, number);
    if (m_editor->Storey != number) return ShowState();  // the new storey could not be stored
    Below<RoomMenu>()->CloseCircularMenu();
    const Ref<Raum> room = m_editor->Room;
    if (!room)
        Properties->Close();
    else if (!Properties->IsClosed() && !(m_inDrawer && *m_inDrawer && PropertyScreens::IsVorlage(**m_inDrawer)))
        ShowProperties(*room);  // unless the drawer shows the preset of new elements
    OnSelect.Raise(room);
}

// --- Layout in each frame

void RaumController::OnFrame() {
    if (ForceRotationScreen::IsNeeded() && Input::Back() && !LoadingScreen::IsActive()) ReturnToProjectview(true);
    UpdateViewports();
}

bool RaumController::ShowsControls() const { return !m_walk->IsEnteringLengths() && m_content->Active; }

void RaumController::UpdateViewports() {
    const bool shows = ShowsControls();
    m_uiPanel->Active = shows;
    const float share = shows ? 1 / Get<Rect>()->Width() : 0;
    const float left = Roomlist->TreeWidth() * share;
    const float below = shows ? float(Get<DpCanvasScaler>()->KeyboardHeight()) / float(Screen::Size().y) : 0;
    if (std::exchange(m_below, below) != below) ReachBelowKeyboard();
    const Ref<KameraMovement> cameras = KameraMovement::Instance();
    for (const Ref<Camera>& camera : {cameras->Cam2D, cameras->Cam3D})
        camera->View = {{left, -below}, {1 - left, 1 + below}};
}

// Keeps all controls in their places behind the on-screen keyboard, except for the screens in the drawers: these end
// above the keyboard, as the user writes there.
void RaumController::ReachBelowKeyboard() {
    const float units = m_below * Get<Rect>()->Height();
    const auto reach = [](const Object& object, float down) {
        Rect::Of(object)->Size = {0, down};
        Rect::Of(object)->At = {0, -down / 2};
    };
    reach(*m_content, units);
    for (const auto& screens : AllBelow<ContainerController>()) reach(screens->Host(), -units);
}

void RaumController::OnLateFrame() {
    if (!DataManager::Current_Haus) return;
    const Ref<Geschoss> storey = m_editor->House().getGeschoss(m_editor->Storey);
    const bool empty = storey && storey->Raeume.empty();
    const Ref<Geschoss> before = std::exchange(m_empty, empty ? storey : nullptr);
    if (before != m_empty) {
        if (!empty && m_descriptionsShown) ShowDescriptions(false, true);
        if (empty) KameraMovement::Instance()->KeepInSight();
        ShowState();
    }

    // No marks behind the table: a pulsing mark costs time even if nobody sees it.
    const bool covered = Roomlist->CurrentStop() == RoomlistDrawer::Grid && !Roomlist->IsMoving();
    std::optional<vec3> first;
    if (m_mode == SceneMode::RaumGrundriss && empty && !covered) {
        const PlanRect tile = Bauflaechen({}, m_editor->Grid()).at(0);
        first = vec3(float((tile.Left + tile.Right) / 2), 0, float((tile.Low + tile.High) / 2));
    }
    m_roomHint.Show(first);
    m_selectionHint.Show(m_mode == SceneMode::Raum2D && !covered ? PlanView::Instance()->Hint() : std::nullopt);

    if (m_inDrawer && !*m_inDrawer) {  // the record was deleted, or its creation undone
        m_inDrawer.reset();
        Properties->Screens->ReturnToRoot();
    }
    const float right = Get<Rect>()->Width() - Properties->Width();
    for (const auto& part : m_givingWay) part->PlaceBetween(Roomlist->TreeWidth(), right);
    RevealAgain();
}

// While the tree opens or closes, or when the device is turned, fits the plan again, and keeps what is edited in view.
// With the rubber, what was moved stays where it is: a quick tap would delete something else.
void RaumController::RevealAgain() {
    const float width = Get<Rect>()->Width() - Roomlist->WidthAtRest();
    if (std::exchange(m_planWidth, width) != width) m_isResizing = m_editor->Tool != KonstruktionsModi::Loeschen;
    if (!m_isResizing) return;
    m_isResizing = Roomlist->IsMoving();
    KameraMovement::Instance()->UndoReveal();
    RevealEdited();
}

Area RaumController::FreePart() const {
    constexpr float TOP = 134, BOTTOM = 84, TOOLS = 94, HANDLE = 34;
    constexpr float MODES = 324, SECOND_ROW = 80;  // where the drawers leave less width, the modes stand in two rows
    const Area screen = Get<Rect>()->ScreenBox();
    const float pixels = Host().Scale().x;
    vec2 low(Roomlist->WidthAtRest(), BOTTOM), high(Properties->WidthAtRest(), TOP);
    if (Get<Rect>()->Width() - low.x - high.x < MODES) high.y += SECOND_ROW;
    const bool is3D = m_mode == SceneMode::Raum3D;
    low.x += is3D ? HANDLE : TOOLS;
    high.x += is3D ? TOOLS : 0;
    return {screen.Low + low * pixels, glm::max(screen.Size - (low + high) * pixels, vec2(1))};
}

void RaumController::RevealEdited() {
    if (Properties->WidthAtRest() == 0 || !m_inDrawer || !*m_inDrawer) return;
    const float pixels = Host().Scale().x;
    const float forLengths = m_mode == SceneMode::Raum3D ? 0 : 40 * pixels;  // which stand beside a room on the plan
    Area part = FreePart();
    // While the tree slides open, the view still moves by half of the width that the tree gains.
    part.Low.x -= (Roomlist->WidthAtRest() - Roomlist->TreeWidth()) / 2 * pixels;
    if (const auto place = PlaceOf(**m_inDrawer)) KameraMovement::Instance()->Reveal(*place, part, forLengths);
}

void RaumController::CloseTreeIfNarrow() {
    constexpr float LEAST = 300;
    if (Roomlist->CurrentStop() == RoomlistDrawer::Tree && FreePart().Size.x < LEAST * Host().Scale().x)
        Roomlist->CloseRoomlistContainer();
}

// --- Help

void RaumController::ShowDescriptions(bool shown, bool animated) {
    m_descriptionsShown = shown;
    for (const auto& panel : m_descriptions) {
        if (animated && panel->Running())
            shown ? panel->ForceOpen() : panel->ForceClose();
        else
            shown ? panel->OpenWithoutAnimation() : panel->CloseWithoutAnimation();
    }
}

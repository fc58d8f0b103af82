#include "screens/check/EnergyCheck.h"

#include "core/Logger.h"
#include "core/MainManager.h"
#include "core/SettingsManager.h"
#include "data/ProjektStatus.h"
#include "energy/Anlagentechnik.h"
#include "energy/Bauteil.h"
#include "energy/Dach.h"
#include "engine/device/Screen.h"
#include "engine/resources/Load.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "house3d/DrawnHouse.h"
#include "house3d/HouseCamera.h"
#include "house3d/NeighbourHandle.h"
#include "screens/GUIController.h"
#include "screens/check/CompassRotation.h"
#include "screens/check/ExtrasPanel.h"
#include "screens/check/PageMedia.h"
#include "screens/check/SideLabels.h"
#include "screens/check/SidePanel.h"
#include "screens/check/StatusColour.h"
#include "screens/check/Summary.h"
#include "screens/check/WindowPage.h"
#include "screens/shared/HouseBar.h"
#include "screens/shared/ProjectTile.h"
#include "ui/animation/Slide.h"
#include "ui/controls/HardwareButton.h"
#include "ui/controls/RepeatedButtonClick.h"
#include "ui/popups/PopUpManager.h"
#include "ui/popups/Statusbar.h"

REGISTER_COMPONENT(EnergyCheck)

namespace {

constexpr std::pair<SceneMode, const char*> PAGE_GROUPS[] = {{SceneMode::Geometrie, "ButtonGeometrie"},
                                                             {SceneMode::Bauteile, "ButtonBauteile"},
                                                             {SceneMode::Anlagen, "ButtonAnlagen"},
                                                             {SceneMode::Kamera, "ButtonKamera"}};

// The camera pose that shows the whole house, after storeys have been added or removed one by one.
Pose OverviewOf(Pose pose, int before, int storeys) {
    while (before != storeys) {
        const int next = before + (before < storeys ? 1 : -1);
        pose = Poses::Overview(next, std::exchange(before, next), Screen::Landscape()).value_or(pose);
    }
    return pose;
}

void Tell(const I18n_String& news) { Logger::LogUI(news.Text(), StatusType::Info); }

// Large and distant parts glow longer, so that the user notices them.
float GlowSeconds(HousePart part) {
    using enum HousePart;
    return part == NeighbourLeft || part == NeighbourRight || part == Inside || part == Attic ? 2 : 1;
}

}

void EnergyCheck::Describe(Kind& kind) {
    kind.Requires<Records>();
    kind.Method("AskDirection", &EnergyCheck::AskDirection);
    kind.Method("HighlightObjects", &EnergyCheck::HighlightObjects);
}

void EnergyCheck::OnCreate() {
    GenericSingleton::OnCreate();
    m_panel = Below<SidePanel>();
    m_labels = Below<SideLabels>();
    m_extras = Below<ExtrasPanel>();
    m_drawn = Scene::Get<DrawnHouse>();
    m_camera = Scene::Get<HouseCamera>();
    BindControls();
    Transaction::OnCommit.Add(this, [this](const Changes&) { Changed(); });
    Screen::OnResize.Add(this, [this] {
        m_overview = OverviewOf(Poses::Start(Screen::Landscape()), 1, m_storeys);
        ResetCamera();
        if (!m_house) return;
        m_panel->UpdateFromState();
        m_panel->Jump();
    });
}

void EnergyCheck::BindControls() {
    const auto click = [&](const std::string& name, auto action) { Find<Button>(name)->OnClick.Add(this, action); };
    for (const auto& [mode, name] : PAGE_GROUPS)
        click(name + std::string("/Button Layer"), [this, mode = mode] {
            if (ActiveMode() != mode) Enter(mode);
        });
    click("ErfassungWeiter/Button Layer", [this] { Next(); });
    click("ErfassungZurueck/Button Layer", [this] { Back(); });
    click("CloudButton", [this] { Leave(false); });
    click("ButtonFertig", [this] { Leave(true); });
    click("ErfassungFertig/Button Layer", [this] { Leave(true); });
    Get<HardwareButton>()->OnHardwareBackButtonClicked.Add(this, &EnergyCheck::BackKeyPressed);
    click("ButtonReset", [this] { ResetCamera(); });
    click("PanelCompass", [this] {
        if (Page == ProgrammKontext::None) AskDirection();
    });
    click("HouseYear/Steps/ButtonRemove", [this] { House().Bauteil().StepBaujahr(false); });
    click("HouseYear/Steps/ButtonAdd", [this] { House().Bauteil().StepBaujahr(true); });
    constexpr float TURN = 0.7f;  // degrees each fixed step
    for (const auto& [name, degrees] :
         {std::pair("ButtonTurnLeft/Layer", TURN), std::pair("ButtonTurnRight/Layer", -TURN)})
        Find<RepeatedButtonClick>(name)->OnButtonPress.Add(this,
                                                           [this, degrees = degrees] { m_camera->Turn(degrees); });
    const Ref<NeighbourHandle> handle = Scene::Get<NeighbourHandle>();
    handle->OnDragBegan.Add(this, [this] { MakeWayForDrag(true); });
    handle->OnDragFinished.Add(this, [this](NebengebaeudeTyp neighbour, float share) {
        MakeWayForDrag(false);
        const char side = House().Plan().TouchedBy(neighbour);
        House().Beruehrungsflaeche[side] = double(share) * House().Wandlaenge[side];
        Changed();
    });
}

// --- Highlighting the parts of the house

void EnergyCheck::HighlightObjects() {
    m_highlights.Stop();
    m_highlights = Start(Highlighting());
}

Routine EnergyCheck::Highlighting() {
    using enum HousePart;
    static const std::vector<HousePart> GROUPS[] = {
        {LetterBoxes}, {Walls},
        {Cellar},      {WindowsA, WindowsB, WindowsC, WindowsD, WindowsE, WindowsF, WindowsG, WindowsH},
        {Roof},        {NeighbourLeft, NeighbourRight}};
    const auto showHeat = [this](bool shown) {
        m_showsHeat = shown;
        ShowHouse();
    };
    co_await Seconds{0.5};
    for (const auto& group : GROUPS) {
        if (group.front() == Walls) showHeat(true);
        for (const HousePart part : group) m_drawn->Glow(part);
        co_await Seconds{1};
    }
    showHeat(false);
}

// --- Opening and leaving

bool EnergyCheck::In3D() { return SettingsManager::Erfassung3D || MainManager::TutorialActive; }

void EnergyCheck::Open(Projekt& project) {
    const Lock::Holder reading = MainManager::InitPhase.Hold();
    m_house = Energiehaus::Open(project);
    project.LoadProjektStatus();
    Get<Records>()->Show([this](std::string_view name) -> Record& {
        if (name == "Haus") return *m_house;
        if (name == "Dach") return m_house->Dach();
        if (name == "Bauteil") return m_house->Bauteil();
        if (name == "Anlage") return m_house->Anlage();
        if (name == "Status") return *m_house->Owner->Status;
        throw std::invalid_argument("no record is called " + std::string(name));
    });
    Below<HouseBar>()->Show(project);
    Statusbar::SetParent(Find<Rect>("ControlPanel"));
    m_storeys = m_house->Etagenzahl;
    m_overview = OverviewOf(Poses::Start(Screen::Landscape()), 1, m_storeys);
    if (MainManager::TutorialActive)
        Extra = Extras::None;  // the tour shows the house alone, and taps each mode and view itself
    else
        Enter(SceneMode::Geometrie);
    UpdateFromState();
    m_panel->Jump();
    if (MainManager::TutorialActive)
        m_ride = m_camera->Intro(TargetPose());
    else
        m_camera->Jump(TargetPose());
}

void EnergyCheck::BackKeyPressed() {
    const bool mediaIsOpen = std::ranges::any_of(AllBelow<PageMedia>(), [](const auto& one) { return one->IsOpen(); });
    if (!PopUpManager::ActivePopUp() && !LoadingScreen::IsActive() && !mediaIsOpen) Close();
}

void EnergyCheck::Close() {
    if (In3D() && Page != ProgrammKontext::None)
        Page = ProgrammKontext::None;
    else
        Leave(false);
}

void EnergyCheck::Leave(bool isDone) {
    if (m_leaving.Running()) return;
    MainManager::Vibrate();
    Below<Summary>()->Store(*m_house->Owner);
    if (isDone || !In3D())
        GUIController::Instance()->ShowProjectView(isDone);
    else
        m_leaving = Start(TakePicture());
}

// Leaves the scene changed: the project screens cover it next, and each house gets a new scene.
Routine EnergyCheck::TakePicture() {
    m_takesPicture = true;
    Page = ProgrammKontext::None;
    UpdateFromState();
    m_panel->Jump();
    HouseLook look = LookOf(*m_house);
    look.Neighbours = {};
    m_drawn->Show(look);
    m_camera->Jump(Poses::Picture(look.Storeys, Screen::Landscape()));
    Find("Content")->Active = false;
    co_await EndOfFrame{};
    constexpr float LOWER_PART = 0.4f;  // the house fills this lower part of a portrait screen
    const vec2 screen(Screen::Size());
    m_house->Owner->SaveProjectIcon(
        ProjectTile::Take({screen.x, Screen::Landscape() ? screen.y : LOWER_PART * screen.y}));
    GUIController::Instance()->ShowProjectView(false);
}

// --- Changing mode and page

void EnergyCheck::Enter(SceneMode mode) {
    const bool beginsWithPage = !In3D() || (mode == SceneMode::Bauteile && !MainManager::TutorialActive);
    const ProgrammKontext first = m_panel->Group(mode).Pages().front()->Context;
    Mode = mode;
    m_hasMode = true;
    Page = beginsWithPage ? m_pageOf.try_emplace(mode, first).first->second : ProgrammKontext::None;
}

void EnergyCheck::DeactivateAllModes() {
    Mode = SceneMode::Geometrie;  // shows the house from outside
    m_hasMode = false;
    Page = ProgrammKontext::None;
}

void EnergyCheck::Next() { Step(1); }
void EnergyCheck::Back() { Step(-1); }

// Goes `offset` pages on, through all modes. The page of the pump is left out, and so are pages without a button,
// unless one of them is open.
void EnergyCheck::Step(int offset) {
    std::vector<std::pair<SceneMode, ProgrammKontext>> pages;
    for (const auto& [mode, name] : PAGE_GROUPS)
        for (const auto& page : m_panel->Group(mode).AllBelow<::Page>())
            if (page->HasButton ? page->Context != ProgrammKontext::Pumpe_Brimova : page->Context == Page)
                pages.emplace_back(mode, page->Context);
    const auto here = std::ranges::find(pages, *Page, &std::pair<SceneMode, ProgrammKontext>::second);
    const auto to = here - pages.begin() + offset;
    if (here == pages.end() || to < 0 || to >= std::ssize(pages)) return;
    const auto [mode, page] = pages[std::size_t(to)];
    Mode = mode;
    Page = mode == SceneMode::Kamera && In3D() ? ProgrammKontext::None : page;
}

void EnergyCheck::AskDirection() {
    const auto compass =
        Scene::Create(*Load<Template>("Prefabs/GUI/ViewElements/CompassSettings"))->Get<CompassRotation>();
    compass->SideA = House().Plan().Heading('A') - Poses::TOP_DOWN.EulerAngles.y;
    compass->SetAusrichtung(House().HausAusrichtung);
    CompassIsOpen = true;
    const Ref<PopUp> popUp = PopUpManager::ShowCustomPanel(compass->Get<Rect>(), {"Ausrichtung", "Orientation"});
    popUp->OnOkButtonClicked.Add(this, [this, compass] {
        House().HausAusrichtung = compass->CurrentAusrichtung();
        Tell(I18n_String("Ausrichtung geändert: ", "Orientation changed: ").Text() +
             GetDescription(House().HausAusrichtung));
    });
    popUp->OnDestroyed.Add(this, [this] { CompassIsOpen = false; });
}

// --- Updating the screen after a change of state

void EnergyCheck::OnLateFrame() {
    if (!m_house || m_leaving.Running()) return;
    if (m_isChanged) UpdateFromState();
    ShowLabels();
    TurnCompass();
}

void EnergyCheck::UpdateFromState() {
    if (Page != ProgrammKontext::None) m_hasMode = true;
    m_isChanged = false;
    const State now{ActiveMode(), Page, Extra};
    const std::optional<State> before = std::exchange(m_shown, now);
    if (before != now) {
        const bool begins = !before || before->Mode != now.Mode;
        if (begins && now.Mode) {
            Tell(m_panel->Group(Mode).Notice);
            for (const Ref<::Page>& page : m_panel->Group(Mode).Pages())
                if (page->DoneWhen == DoneTrigger::ModeBegins) page->SetDone();
        }
        if (begins && (now.Mode == SceneMode::Anlagen || (before && before->Mode == SceneMode::Anlagen)))
            Exploded = false;
        if (Page != ProgrammKontext::None) m_pageOf[Mode] = Page;
        m_panel->UpdateFromState();
        if (before && begins && Page == ProgrammKontext::None) m_panel->Jump();  // closes the old mode's page at once
        if (begins || Page != ProgrammKontext::None) {  // closing a page does not reset the camera
            // With three or four storeys, the view no longer depends on whether the last one was added or removed.
            if (before) m_overview = Poses::Overview(m_storeys, m_storeys, Screen::Landscape()).value_or(m_overview);
            m_pose.reset();
        }
    }
    if (m_drawn->Look().Form != m_house->Form) Side = 'A';  // the new shape may lack the selected side
    ShowHouse();
    FollowStoreys();
    MoveCamera();
    if (before != now) PageChanged(before.value_or(State{now.Mode, ProgrammKontext::None, Extra}));
    ShowControls();
    if (Page == ProgrammKontext::Fenster || Page == ProgrammKontext::Dachfenster)
        m_panel->Current()->Get<WindowPage>()->Show();
    if (before != now && m_extras->Running()) m_extras->Show(Extra);
}

void EnergyCheck::PageChanged(const State& before) {
    const auto page = [this](const State& state) {
        return state.Mode ? m_panel->Group(*state.Mode).PageOf(state.Page) : nullptr;
    };
    const auto left = page(before), opened = page(*m_shown);
    const bool goesOn = left != opened && before.Mode == m_shown->Mode && !m_takesPicture;
    if (left && goesOn && left->DoneWhen == DoneTrigger::Left) left->SetDone();
    if (left)
        for (const HousePart part : left->Glow) m_drawn->StopGlow(part);
    if (!opened) return;
    for (const HousePart part : opened->Glow) m_drawn->Glow(part, GlowSeconds(part));
}

// Draws the house as mode and open page need it.
void EnergyCheck::ShowHouse() {
    HouseLook look =
        LookOf(*m_house, m_showsHeat && Page == ProgrammKontext::None ? ProgrammKontext::KorpusKeller : *Page);
    if (CompassIsOpen || (Page == ProgrammKontext::GebaeudeForm && Screen::Landscape())) {
        look.DrawnAs = PictureMode::FromAbove;
        look.Handles = true;
    } else if (Mode == SceneMode::Bauteile && (Page != ProgrammKontext::None || !m_pageOf.contains(Mode))) {
        look.DrawnAs = PictureMode::CutOpen;  // the tour enters this mode without a page
    } else if (Mode == SceneMode::Anlagen) {
        look.DrawnAs = PictureMode::Plant;
    }
    look.ExplosionFactor = Exploded && look.DrawnAs != PictureMode::FromAbove ? 5 : 0;
    if (Mode == SceneMode::Bauteile) look.Neighbours = {};
    if (Mode == SceneMode::Kamera)
        for (NeighbourLook& neighbour : look.Neighbours)
            if (neighbour.Presence == Neighbour::SeeThrough) neighbour = {};
    if (Page == ProgrammKontext::Fenster) look.Windows[std::size_t(Side - 'A')] = WindowLook::Selected;
    if (Page == ProgrammKontext::Dachfenster) look.RoofWindows[std::size_t(Side - 'A')] = WindowLook::Selected;
    m_drawn->Show(look);
}

void EnergyCheck::FollowStoreys() {
    const int now = m_house->Etagenzahl, before = std::exchange(m_storeys, now);
    if (now == before) return;
    Tell(before < now ? I18n_String("Etage wurde hinzugefügt", "Floor added")
                      : I18n_String("Etage wurde entfernt", "Floor removed"));
    m_overview = OverviewOf(m_overview, before, now);
}

void EnergyCheck::MoveCamera() {
    m_camera->TurnsByDrag = m_drawn->Look().DrawnAs == PictureMode::Whole && Mode == SceneMode::Geometrie;
    const Pose target = TargetPose();
    if (std::exchange(m_pose, target) == target) return;
    if (Mode == SceneMode::Kamera && Extra == Extras::Presentation)
        m_camera->Present(target);
    else
        m_ride = m_camera->Ride(target);
}

void EnergyCheck::HideGUIObjects(bool hide) {
    constexpr float WIDEST = 150;
    Find("GUIObjects")->GetOrAdd<Slide>()->To({hide ? -WIDEST : 0, 0}, 0.1f);
    HidePanels(hide);
}

void EnergyCheck::HidePanels(bool hide) {
    for (const Ref<AnimatedPanel>& panel : AllBelow<AnimatedPanel>()) panel->SetMinimal(hide);
}

// Slides mode buttons, panels and status bar out of the way while the user drags the end of a neighbouring house.
void EnergyCheck::MakeWayForDrag(bool hide) {
    constexpr float PLACE = -40, ABOVE = 80;
    const Ref<Rect> modes = Find<Rect>("TypButtonPanel");
    modes->Host().GetOrAdd<Slide>()->To({modes->At->x, hide ? ABOVE : PLACE}, 0.1f);
    HidePanels(hide);
    Statusbar::Hide(hide);
}

// Labels the sides once the camera has arrived above the house. While the user types a length the labels stay, even if
// the device is turned.
void EnergyCheck::ShowLabels() {
    if (m_labels->IsTyping()) return;
    const bool above = m_drawn->Look().DrawnAs == PictureMode::FromAbove && Screen::Landscape() && !m_ride.Running();
    const std::optional<HouseTypes> wanted = above ? std::optional(*m_house->Form) : std::nullopt;
    if (std::exchange(m_labelled, wanted) == wanted) return;
    if (wanted)
        m_labels->Show(*m_house);
    else
        m_labels->Hide();
}

// Keeps the needle pointing north, from wherever the camera sees the house.
void EnergyCheck::TurnCompass() {
    const float sideA = House().Plan().Heading('A') - m_camera->Host().Angles().y;
    Find("PanelCompass/Needle")->SetLocalAngles(CompassRotation::AnglesOf(House().HausAusrichtung, sideA));
}

Pose EnergyCheck::TargetPose() const {
    const bool landscape = Screen::Landscape();
    if (CompassIsOpen || (Page == ProgrammKontext::GebaeudeForm && landscape)) return Poses::TOP_DOWN;
    switch (Mode) {
        case SceneMode::Bauteile: return Poses::Components(m_house->Etagenzahl, landscape);
        case SceneMode::Anlagen:
            switch (Page) {
                case ProgrammKontext::Heizung: return Poses::InFrontOf(TechnicTypes::HeatingBoiler);
                case ProgrammKontext::Warmwasser: return Poses::InFrontOf(TechnicTypes::WarmwaterSave);
                case ProgrammKontext::Verbauchswerte: return Poses::InFrontOf(TechnicTypes::GasCounter);
                case ProgrammKontext::Pumpe_Brimova: return Poses::InFrontOf(TechnicTypes::HeatPump);
                default: return Poses::Plant(landscape);
            }
        case SceneMode::Kamera:
            if (Extra == Extras::Summary) return Poses::Info(m_house->Plan());
            return Extra == Extras::FreeRide ? Poses::FREE : m_overview;
        default: break;
    }
    if (Page == ProgrammKontext::Dach) return Poses::Roof(m_house->Etagenzahl);
    if (Page == ProgrammKontext::Dachfenster) return Poses::RoofTop(m_house->Etagenzahl);
    if (Page == ProgrammKontext::Fenster) return Poses::Of(m_house->Plan()[Side].SeenFrom);
    return m_overview;
}

void EnergyCheck::ShowControls() {
    const std::optional<SceneMode> active = ActiveMode();
    const bool in3D = In3D(), geometry = active == SceneMode::Geometrie;
    const bool isClosed = Page == ProgrammKontext::None, extras = in3D && active == SceneMode::Kamera;
    const struct {
        const char* name;
        bool there;
    } CONTROLS[] = {{"ControlPanel", in3D},
                    {"PanelEtage", in3D && geometry && isClosed},
                    {"PanelReset", in3D && geometry && isClosed},
                    {"PanelCompass", in3D && geometry},
                    {"SliderTerrain", in3D && Page == ProgrammKontext::KorpusKeller && House().KellerAktiv},
                    {"PanelJahr", in3D && active == SceneMode::Bauteile},
                    {"Extras", extras},
                    {"SidePanel", active && !extras},
                    {"ErfassungZurueck", Page != ProgrammKontext::GebaeudeArt},
                    {"ErfassungWeiter", Mode != SceneMode::Kamera},
                    {"ErfassungFertig", Mode == SceneMode::Kamera}};
    for (const auto& [name, there] : CONTROLS) Find(name)->Active = there;
    for (const auto& [mode, name] : PAGE_GROUPS) {
        const Ref<Object> button = Find(name);
        button->Find("Active")->Active = active == mode;
        button->Get<Rect>()->Size = vec2(active == mode ? 72.5f : 62.5f);
        button->Find<Image>("Ring")->Color = ColourOf(m_panel->Group(mode).State());
    }
}

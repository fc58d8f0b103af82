#include "screens/GUIController.h"

#include "core/Logger.h"
#include "core/Messages.h"
#include "core/SettingsManager.h"
#include "data/DataManager.h"
#include "data/DbManager.h"
#include "engine/device/Screen.h"
#include "engine/input/Input.h"
#include "screens/GUIScene.h"
#include "screens/start/StartViewController.h"
#include "ui/animation/Slide.h"
#include "ui/popups/ForceRotationScreen.h"

REGISTER_COMPONENT(GUIController)

struct GUIController::CaptureScene {
    const char* Root;  // name of the scene's root object, which is inactive while the project screens are shown
    std::unique_ptr<GUIScene>& Scene;
    bool LandscapeOnly;

    void Activate(bool active) const {
        for (const Ref<Object>& root : Scene::Roots())
            if (root->Name == Root) root->Active = active;
    }
};

// --- Project screens

void GUIController::OnCreate() {
    GenericSingleton::OnCreate();
    m_projects = Below<ContainerController>();
}

void GUIController::OnStart() {
    const bool loaded = DataManager::LoadProjects();
    m_projects->NavigationController->PushViewController<StartViewController>(false);
    if (!loaded && !DbManager::Unreadable)
        Tell({"Die Projekte konnten nicht geladen werden.\n\n" + DbManager::Failure.de +
                  "\n\nStarten Sie dann die App neu. Ihre Projekte sind unverändert.",
              "The projects could not be loaded.\n\n" + DbManager::Failure.en +
                  "\n\nThen start the app again. Your projects are unchanged."},
             {"Fehler", "Error"});
    else if (!loaded)
        Tell({"Die Projekte konnten nicht geladen werden. Mit \"Projektdaten löschen\" in der Hilfe beginnen Sie neu; "
              "die alte Datei bleibt dabei erhalten.",
              "The projects could not be loaded. You can start over with \"Delete project data\" in the help; the old "
              "file is kept."},
             {"Fehler", "Error"});
    else if (!DbManager::DamagedFile.empty())
        Tell({"Die Projektdaten waren beschädigt. Alles, was lesbar war, ist gerettet. Die beschädigte Datei bleibt "
              "erhalten: " +
                  DbManager::DamagedFile.string(),
              "The project data were damaged. All that could be read has been saved. The damaged file is kept: " +
                  DbManager::DamagedFile.string()},
             {"Daten repariert", "Data repaired"}, MessageType::Warning);
    else if (SettingsManager::DBDamaged)
        Tell({"Ein Teil der Projektdaten ist beschädigt und konnte noch nicht gerettet werden.\n\n" +
                  DbManager::Failure.de + "\n\nStarten Sie dann die App neu.",
              "A part of the project data is damaged and could not be saved yet.\n\n" + DbManager::Failure.en +
                  "\n\nThen start the app again."},
             {"Daten beschädigt", "Data damaged"}, MessageType::Warning);
    SettingsManager::FirstAppStart = false;
}

void GUIController::OnDestroy() { Logger::Destroy(); }

// --- Opening a house

void GUIController::ShowRooms(std::shared_ptr<Projekt> project) {
    static const CaptureScene ROOMS{"Raumerfassung", GUIScene::Rooms, true};
    Open(ROOMS, std::move(project));
}

const GUIController::CaptureScene& GUIController::House() {
    static const CaptureScene HOUSE{"Kelvora", GUIScene::House, false};
    return HOUSE;
}

void GUIController::ShowHouse(std::shared_ptr<Projekt> project) { Open(House(), std::move(project)); }

void GUIController::Open(const CaptureScene& capture, std::shared_ptr<Projekt> project) {
    if (!m_transition.Running()) m_transition = Start(SwitchTo(&capture, std::move(project)));
}

Routine GUIController::SwitchTo(const CaptureScene* capture, std::shared_ptr<Projekt> project) {
    // Must precede the loading screen, which lets the back key through only if the device has to be turned already.
    using enum Screen::Orientations;
    Screen::AllowOrientations(capture->LandscapeOnly ? LandscapeOnly : All);
    // Blocks touches, and defers message boxes, which would slide away with the project screens.
    const LoadingScreen transition{I18n_String()};
    if (ForceRotationScreen::IsNeeded()) {
        co_await Until([] { return !ForceRotationScreen::IsNeeded() || Input::Back(); });
        if (ForceRotationScreen::IsNeeded()) {  // the user has pressed Back instead of turning the device
            Screen::AllowOrientations(All);
            co_return;
        }
    }
    try {
        const LoadingScreen loading(SettingsManager::Erfassung3D
                                        ? I18n_String("3D-Umgebung wird geladen", "Loading 3D environment")
                                        : I18n_String("Projektdaten werden geladen", "Loading project data"));
        capture->Activate(true);
        co_await capture->Scene->Show(project);
    } catch (const std::exception& error) {
        capture->Activate(false);
        Screen::AllowOrientations(All);
        TellNotOpened(error);
        if (m_shown) m_transition = Start(Return(false));  // the scene shown before may have closed its house
        co_return;
    }
    SetShown(capture);
    const auto slide = m_projects->Content->Add<Slide>();
    slide->Sideways(0, -1);
    co_await Until{[&] { return !slide; }};
    m_projects->Host().Active = false;  // otherwise a wider window would show a strip of the project screens
}

void GUIController::TellNotOpened(const std::exception& why) {
    Logger::LogUI(std::string("Fehler beim Öffnen eines Hauses: ") + why.what(), StatusType::Error);
    const I18n_String damaged{
        "Seine Daten sind beschädigt und bleiben, wie sie sind. Andere Projekte betrifft das nicht.",
        "Its data are damaged and stay as they are. Other projects are not affected."};
    const I18n_String reason = dynamic_cast<const SqliteException*>(&why) ? SqliteException::ReasonOf(why) : damaged;
    Tell({"Das Haus dieses Projekts konnte nicht geöffnet werden.\n\n" + reason.de,
          "The house of this project could not be opened.\n\n" + reason.en},
         {"Fehler", "Error"});
}

// --- Returning to the project screens

void GUIController::ShowProjectView(bool returnToRoot) {
    if (!m_transition.Running()) m_transition = Start(Return(returnToRoot));
}

Routine GUIController::Return(bool returnToRoot) {
    const LoadingScreen transition{I18n_String()};
    Screen::AllowOrientations(Screen::Orientations::All);
    const Ref<Rect> content = m_projects->Content;
    content->At = {-content->Width(), 0};
    m_projects->Host().Active = true;
    const auto& screens = m_projects->NavigationController;
    if (returnToRoot)
        screens->ReturnToRoot();
    else if (const auto screen = screens->CurrentViewController())
        screen->SetActive(true);
    co_await EndOfFrame{};
    const auto slide = content->Add<Slide>();
    slide->Sideways(-1, 0);
    co_await Until{[&] { return !slide; }};
    SetShown(nullptr);
}

void GUIController::SetShown(const CaptureScene* scene) {
    const CaptureScene* before = std::exchange(m_shown, scene);
    if (!before || before == scene) return;
    before->Scene->Hide();
    before->Activate(false);
}

// --- Temporary screens

GUIController::TemporaryScreens::TemporaryScreens(Ref<ContainerController> screens)
    : m_screens(std::move(screens)), m_own(std::exchange(Instance()->m_projects, m_screens)) {
    m_own->Host().Active = false;
    Navigation().PushViewController<StartViewController>(false);
}

void GUIController::TemporaryScreens::Leave() {
    const Ref<GUIController> gui = Existing();
    if (!gui) return;  // the app is shutting down
    gui->m_transition.Stop();
    gui->m_shown = nullptr;
    House().Scene->Hide();
    House().Activate(false);
    if (m_screens) m_screens->Host().Active = false;
}

GUIController::TemporaryScreens::~TemporaryScreens() {
    const Ref<GUIController> gui = Existing();
    if (!gui || !m_own) return;
    gui->m_projects = m_own;
    m_own->Host().Active = true;
}

#include "screens/ProjectController.h"

#include "core/GlobalKivra.h"
#include "core/Logger.h"
#include "core/MainManager.h"
#include "core/SettingsManager.h"
#include "data/DataManager.h"
#include "data/Projekt.h"
#include "engine/device/Screen.h"
#include "engine/input/Input.h"
#include "screens/CaptureScene.h"
#include "screens/GUIController.h"
#include "screens/start/StartViewController.h"
#include "ui/DpCanvasScaler.h"
#include "ui/VisibleCanvas.h"
#include "ui/animation/Animations.h"
#include "ui/popups/ForceRotationScreen.h"
#include "ui/popups/LoadingScreen.h"
#include "ui/popups/PopUpManager.h"

REGISTER_COMPONENT(ProjectController)

void ProjectController::Describe(Kind& kind) {
    ContainerController::Describe(kind);
    kind.Brings<DpCanvasScaler>();
}

void ProjectController::OnCreate() {
    ContainerController::OnCreate();
    VisibleCanvas::Content = [canvas = Ref<ProjectController>(this)]() -> Ref<Rect> {
        return canvas && canvas->Host().ActiveInScene() ? canvas->Content : nullptr;
    };
}

void ProjectController::OnStart() {
    const bool loaded = DataManager::LoadProjects();
    NavigationController->PushViewController<StartViewController>(false);
    if (!loaded)
        PopUpManager::ShowMessageBox(
            {"Die Projekte konnten nicht geladen werden.", "The projects could not be loaded."}, {"Fehler", "Error"},
            PopUpStyle::OK, MessageType::Error);
}

// --- To room capture

// On the app-wide host: the canvas is switched off at the end.
void ProjectController::HideView(std::shared_ptr<Projekt> project) {
    if (CaptureScene::Rooms) {
        GlobalKivra::Instance()->Start(Leave(std::move(project)));
        return;
    }
    PopUpManager::ShowMessageBox({"Die Raumerfassung ist in dieser Version noch nicht enthalten.",
                                  "Room capture is not part of this version yet."},
                                 {"Raumerfassung", "Room capture"}, PopUpStyle::OK, MessageType::Info);
}

Routine ProjectController::Leave(std::shared_ptr<Projekt> project) {
    if (!Screen::Landscape()) {
        ForceRotationScreen::ShowScreen();
        co_await Until([] { return Screen::Landscape() || Input::Back(); });
        ForceRotationScreen::HideScreen();
        if (!Screen::Landscape()) co_return;  // the user has thought better of it
    }
    Screen::AllowTurning(Screen::Turning::LandscapeOnly);
    const LoadingScreen loading(SettingsManager::Erfassung3D
                                    ? I18n_String("3D-Umgebung wird geladen", "Loading 3D environment")
                                    : I18n_String("Projektdaten werden geladen", "Loading project data"));
    MainManager::Raumerfassung->Active = true;
    bool shown = false;
    try {
        co_await CaptureScene::Rooms->Show(project);
        shown = true;
    } catch (const std::exception& error) {
        Logger::LogUI(std::string("Fehler in HideView: ") + error.what(), StatusType::Error);
    }
    if (!shown) {
        MainManager::Raumerfassung->Active = false;
        Screen::AllowTurning(Screen::Turning::All);
        PopUpManager::ShowMessageBox({"Das Projekt konnte nicht in der Raumerfassung geöffnet werden.",
                                      "The project could not be opened in room capture."},
                                     {"Fehler", "Error"}, PopUpStyle::OK, MessageType::Error);
        co_return;
    }
    co_await Slide(FadeDirection::left);
    Host().Active = false;
    MainManager::ShowRaumerfassung();
}

// --- And back

void ProjectController::ShowView(bool returnToRoot) { GlobalKivra::Instance()->Start(Return(returnToRoot)); }

Routine ProjectController::Return(bool returnToRoot) {
    const LoadingScreen loading({"Lade Projektdaten", "Loading project data"});
    if (const auto project = DataManager::Current_Projekt; project && !returnToRoot) co_await project->LoadBilder();
    MainManager::ShowKelvora();
    Screen::AllowTurning(Screen::Turning::All);
    Content->At = {-Content->Width(), 0};
    Host().Active = true;
    if (returnToRoot) {
        NavigationController->ReturnToRoot();
        if (DataManager::Current_Projekt) DataManager::Current_Projekt->ReleaseBilder();
    } else if (const auto screen = NavigationController->CurrentViewController())
        screen->SetActive(true);
    co_await EndOfFrame{};
    co_await Slide(FadeDirection::right);
    if (CaptureScene::Rooms) CaptureScene::Rooms->Hide();
    co_await GUIController::Instance()->ShowSceneView(false, nullptr);
}

Routine ProjectController::Slide(FadeDirection direction) {
    const auto slide = Content->Add<ControlFadeOut>();
    slide->Initialize(direction, Content->Width(), 0.05f);
    co_await Until([&] { return !slide; });
}

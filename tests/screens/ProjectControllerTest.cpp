#include "core/MainManager.h"
#include "engine/world/Camera.h"
#include "screens/CaptureScene.h"
#include "screens/GUIController.h"
#include "screens/ProjectController.h"
#include "screens/ProjectScreensApp.h"

namespace {

class Crossing : public ProjectScreensApp {
protected:
    // Room capture that is ready after some frames.
    struct Rooms : CaptureScene {
        std::string Heard;
        bool Damaged = false;
        Routine Show(std::shared_ptr<Projekt> project) override {
            Heard += "show " + *project->Bezeichnung + " ";
            for (int i = 0; i < 5; ++i) co_await NextFrame{};
            if (Damaged) throw std::runtime_error("a room without a storey");
            Heard += "ready ";
        }
        void Hide() override { Heard += "hide "; }
    };
    Rooms& Install() {
        CaptureScene::Rooms = std::make_unique<Rooms>();
        return static_cast<Rooms&>(*CaptureScene::Rooms);
    }
    ~Crossing() override {
        CaptureScene::Rooms = nullptr;
        CaptureScene::House = nullptr;
    }

    void OpenProject() {
        Open({"Altbau"});
        Running.Tap("Altbau");
        Running.Step(20);
    }
    static Ref<ProjectController> Canvas() { return Scene::Get<ProjectController>(); }
};

TEST_F(Crossing, SaysSoWhileThereIsNoRoomCapture) {
    OpenProject();
    Canvas()->HideView(DataManager::Current_Projekt);
    Running.Step(2);
    EXPECT_TRUE(Running.Shows("Raumerfassung"));
}

TEST_F(Crossing, ShowsTheHouseOfTheEnergyCheckOrSaysThatThereIsNone) {
    OpenProject();
    const Ref<GUIController> controller = GUIController::Instance();
    controller->Start(controller->ShowSceneView(true, DataManager::Current_Projekt));
    Running.Step(2);
    EXPECT_TRUE(Running.Shows("3D-Erfassung"));
    Running.Tap("OK");

    CaptureScene::House = std::make_unique<Rooms>();
    controller->Start(controller->ShowSceneView(true, DataManager::Current_Projekt));
    Running.Step(10);
    Canvas()->ShowView(true);
    Running.Step(40);
    EXPECT_EQ(static_cast<Rooms&>(*CaptureScene::House).Heard, "show Altbau ready hide ");
}

TEST_F(Crossing, LeadsToRoomCaptureInLandscapeAndBackToWhereItWasLeft) {
    OpenProject();
    Rooms& rooms = Install();
    Running.Resize(800, 1280);
    Running.Step();
    Canvas()->HideView(DataManager::Current_Projekt);
    Running.Step(10);
    EXPECT_EQ(rooms.Heard, "");
    EXPECT_TRUE(Running.Shows("ForceRotationScreen"));
    Running.Back();
    Running.Step(2);
    EXPECT_FALSE(Running.Shows("ForceRotationScreen"));
    EXPECT_EQ(Screen()->Name(), "ProjektView");
    Canvas()->HideView(DataManager::Current_Projekt);
    Running.Resize(1280, 800);
    Running.Step(40);
    EXPECT_EQ(rooms.Heard, "show Altbau ready ");
    EXPECT_FALSE(Canvas()->Host().Active);  // no strip of it is seen in a wider window
    EXPECT_TRUE(MainManager::Raumerfassung->ActiveInScene());
    EXPECT_FALSE(MainManager::LockRaycast);

    for (const bool toList : {false, true}) {
        SCOPED_TRACE(toList);
        Canvas()->ShowView(toList);
        Running.Step(40);
        EXPECT_EQ(Screen()->Name(), toList ? "StartView" : "ProjektView");
        EXPECT_EQ(*Canvas()->Content->At, vec2(0));
        EXPECT_FALSE(MainManager::Raumerfassung->ActiveInScene());
        EXPECT_FALSE(MainManager::LockRaycast);
    }
    EXPECT_EQ(rooms.Heard, "show Altbau ready hide hide ");
    EXPECT_TRUE(Running.Shows("Altbau"));
}

TEST_F(Crossing, StaysWhereItIsWhenTheHouseCannotBeShown) {
    OpenProject();
    Install().Damaged = true;
    Canvas()->HideView(DataManager::Current_Projekt);
    Running.Step(10);
    EXPECT_TRUE(Running.Shows("Fehler"));
    EXPECT_FALSE(Running.Shows("LoadingScreen"));
    EXPECT_FALSE(MainManager::Raumerfassung->ActiveInScene());
    Running.Tap("OK");
    Running.Step();
    EXPECT_TRUE(Running.Shows("Altbau"));
}

TEST_F(Crossing, TheSceneCanLeavePartOfTheWindowToAPanel) {
    Open();
    const Ref<Camera> camera = Camera::Main();
    GUIController::SetCameraViewport(0.7f, false);
    EXPECT_EQ(camera->View->Size, vec2(0.7f, 1));
    GUIController::SetCameraViewport(1, true, 0.1f);
    Running.Step(2);
    EXPECT_LT(camera->View->Size.x, 0.9f);
    Running.Step(10);
    EXPECT_EQ(camera->View->Size, vec2(1));
}

}

#include "screens/check/Tour.h"

#include <fstream>

#include "core/MainManager.h"
#include "core/Messages.h"
#include "engine/base/Clock.h"
#include "screens/account/HilfeViewController.h"
#include "screens/check/CheckApp.h"
#include "screens/photos/TakeFotos.h"
#include "support/FakeCamera.h"
#include "ui/animation/Slide.h"

namespace {

class TourTest : public ProjectScreensApp {
protected:
    void SetUp() override {
        Open({"Haus", "Scheune"});
        Scene::Get<NavigationController>()->PushViewController<HilfeViewController>(false);
        Running.Step(2);
    }
    std::string Stored() const {
        std::string state;
        for (const char* name : {"Zq_BRIMOVA.sdb", "settings.json"}) {
            std::ifstream file(Folder / name, std::ios::binary);
            state.append(std::istreambuf_iterator<char>(file), {});
        }
        for (const auto& project : DataManager::Projekte) state += *project->Bezeichnung;
        return state + (DataManager::Current_Projekt ? "open" : "");
    }
    // What the user has stored, and the title of the screen that he sees.
    std::string State() const { return Stored() + Screen()->Title.de; }

    Ref<Tour> Welcome() {
        Running.Tap("RundgangButton");
        Running.Step(2);
        return Scene::Get<Tour>();
    }
    void Begin() {
        Running.Tap("Start/Panel/StartButton/Button Layer");
        Running.Step();
    }
};

}

// Ends the tour after each number of steps, so from each screen that a step opens.
TEST_F(TourTest, HoweverItEndsAllIsAsBefore) {
    const std::vector<TourStep> steps{{.Target = "Settings", .Press = 0},
                                      {.Target = "btnBack", .Press = 0, .Wait = 1},
                                      {.Wait = 0.5f, .Do = "project"},
                                      {.Target = "Kachel", .Press = 0, .Wait = 1},
                                      {.Do = "check"},
                                      {.Target = "PanelEtage/Counter/ButtonAdd", .Press = 0},
                                      {.Target = "PanelCompass", .Press = 0, .Wait = 1}};
    const std::string before = State();
    for (std::size_t done = 0; done <= steps.size(); ++done) {
        SCOPED_TRACE(done);
        const Ref<Tour> tour = Welcome();
        EXPECT_FALSE(Running.Shows("Scheune"));  // the tour hides the user's projects from the beginning
        tour->Steps.assign(steps.begin(), steps.begin() + std::ptrdiff_t(done));
        Begin();
        EXPECT_TRUE(Running.StepUntil([&] { return tour->Find("End")->ActiveInScene(); }, 60));
        if (done % 2 == 0) {
            Running.Tap(vec2(20, 300));  // beside the tour's card
            Running.Step(2);
            Running.Tap("CancelButton");
        } else {
            Running.Tap("End/Panel/StartButton/Button Layer");
        }
        Running.Step(20);  // a screen from the last step may still slide
        EXPECT_FALSE(Scene::Get<Tour>());
        EXPECT_EQ(State() == before, true);
        EXPECT_TRUE(Running.Shows("RundgangButton"));
        EXPECT_FALSE(Scene::Find("Kelvora"));
    }
}

TEST_F(TourTest, ItMayEndWhileTheHouseIsOpenedOrWithTheWindow) {
    const auto openHouse = [&](int frames) {
        const Ref<Tour> tour = Welcome();
        tour->Steps = {{.Do = "project"}, {.Do = "check"}, {.Target = "PanelCompass", .Press = 0, .Wait = 1}};
        Begin();
        EXPECT_TRUE(Running.StepUntil([] { return LoadingScreen::IsActive(); }, 60));
        Running.Step(frames);
        return tour;
    };
    const std::string before = State(), stored = Stored();
    for (const int frames : {0, 2, 10}) {
        SCOPED_TRACE(frames);
        openHouse(frames)->Cancel();
        Running.Step(3);
        EXPECT_TRUE(State() == before);
        EXPECT_FALSE(LoadingScreen::IsActive());
        EXPECT_FALSE(MainManager::LockRaycast);
    }
    openHouse(40);
    SceneFrame::Quit();
    EXPECT_TRUE(Stored() == stored);
}

// The user may have opened the file dialog before the tour.
TEST_F(TourTest, PhotosChosenMeanwhileAreStoredOnceItEnds) {
    DeviceCamera::Answers camera;
    DeviceCamera::Device = std::make_unique<FakeCamera>(camera);
    const std::shared_ptr<Projekt> project = DataManager::Projekte.front();
    const auto cancel = [] { Scene::Get<Tour>()->Cancel(); };
    const auto close = [] {
        App::Quit();
        App::OnClose.Raise();
    };
    for (void (*end)() : {+cancel, +close}) {
        const std::size_t before = project->Fotos.size();
        TakeFotos(*Screen(), *project, ProgrammKontext::Projekt, [] {});
        Welcome()->Steps = {{.Do = "project"}};
        Begin();
        EXPECT_TRUE(Running.StepUntil([&] { return DataManager::Projekte.front() != project; }, 9));
        camera.Taken({{Picture(300, 300).EncodePng()}});
        Running.Step(60);
        end();
        EXPECT_TRUE(
            Running.StepUntil([&] { return project->Fotos.size() > before && !LoadingScreen::IsActive(); }, 20));
    }
    EXPECT_TRUE(Running.StepUntil([&] { return Running.Quitting(); }, 20));
    EXPECT_EQ(Ask("SELECT count(*) FROM Media"), "2");
    DeviceCamera::Device = std::make_unique<DeviceCamera>();
}

// A step waits for its control. If one were missing, the tour would not reach its end.
TEST_F(TourTest, ItsOwnStepsLeadToTheEnd) {
    const Ref<Tour> tour = Welcome();
    std::erase_if(tour->Steps, [](const TourStep& step) { return !step.Story.empty(); });
    for (TourStep& step : tour->Steps) {
        step.Press = std::min(step.Press, 0.0f);
        step.Wait = std::min(step.Wait, 0.5f);
    }
    Begin();
    int frames = 0;
    const auto ends = [&] {
        if (++frames % 100 == 0) Running.Resize(1280, frames % 200 ? 800 : 720);  // resizing must not stop the tour
        return tour->Find("End")->ActiveInScene();
    };
    EXPECT_TRUE(Running.StepUntil(ends, 4000));
}

TEST_F(TourTest, OpensTheProjectAsATileAndAsARow) {
    for (const auto mode : {Projektanzeige::Kacheln, Projektanzeige::Liste}) {
        SettingsManager::ProjektanzeigeMode = mode;
        const Ref<Tour> tour = Welcome();
        std::erase_if(tour->Steps,
                      [](const TourStep& step) { return step.Do != "project" && !step.Target.starts_with("Kachel"); });
        Begin();
        EXPECT_TRUE(Running.StepUntil([&] { return tour->Find("End")->ActiveInScene(); }, 4000));
        EXPECT_TRUE(Running.Shows("ErfassungWeiter"));
        tour->Cancel();
        Running.Step(3);
    }
}

TEST_F(TourTest, ScrollsToWhatItExplainsOnASmallScreen) {
    Running.Resize(720, 480);
    Running.Step(2);
    const Ref<Tour> tour = Welcome();
    tour->Steps = {{.Do = "project"}, {.Target = "Kachel", .Press = 0}, {.Target = "ErfassungWeiter"}};
    Begin();
    EXPECT_TRUE(Running.StepUntil([&] { return tour->Find("End")->ActiveInScene(); }, 60));
    EXPECT_GE(tour->Find<Rect>("ErfassungWeiter")->ScreenBox().Low.y, 0);
}

TEST_F(TourTest, ATapShowsPauseAndCancelAndReachesNothingBelow) {
    const Ref<Tour> tour = Welcome();
    Running.Tap(vec2(20, 300));  // beside the tour's card
    Running.Step(2);
    Running.Tap("PausPlayButton");
    Begin();  // also ends the pause
    Running.Step(30);
    Running.Tap("Projekte/NextButton/Button Layer");
    Running.Step(25);
    Running.Tap("AddButton");
    Running.Step(2);
    EXPECT_EQ(DataManager::Projekte.size(), 2u);
    Running.Tap("PausPlayButton");
    Running.Step(200);
    EXPECT_TRUE(Running.Shows("Navigationsleiste")) << "it stands still";
    Running.Tap("CancelButton");
    Running.Step(2);
    EXPECT_FALSE(tour);
    EXPECT_EQ(Clock::Scale, 1);
}

TEST_F(TourTest, APauseLeavesNothingOnItsWay) {
    const Ref<Tour> tour = Welcome();
    Running.Tap(vec2(20, 300));
    Running.Step(2);
    Running.Press(0, tour->Find<Rect>("PausPlayButton")->ScreenBox().Centre());
    Running.Step();
    const auto slide = tour->Find("Start/Panel")->Add<class Slide>();
    slide->To({100, 0});
    Running.Release(0);
    Running.Step(20);
    EXPECT_FALSE(slide);
    EXPECT_EQ(Clock::Scale, 0);
    Running.Tap("CancelButton");
    Running.Step(2);
    EXPECT_FALSE(tour);
}

TEST_F(TourTest, TheBackKeyLeavesItWhereTheWindowIsTooNarrow) {
    const std::string before = State();
    Running.Resize(480, 720);
    Running.Step(2);
    const Ref<Tour> tour = Welcome();
    Running.Back();
    Running.Step(2);
    EXPECT_FALSE(tour);
    EXPECT_TRUE(State() == before);
    EXPECT_TRUE(Running.Shows("RundgangButton"));
}

TEST_F(TourTest, AMessageTakesNeitherPauseNorCancelAway) {
    const Ref<Tour> tour = Welcome();
    Begin();
    Running.Step(30);
    Running.Tap("Projekte/NextButton/Button Layer");
    Running.Step(25);
    Tell({"Der Speicher ist voll.", "The disk is full."}, {"Fehler", "Error"});
    Running.Step(5);
    Running.Tap("OK");
    Running.Step(2);
    EXPECT_FALSE(Running.Shows("Der Speicher ist voll."));
    Running.Tap("CancelButton");
    Running.Step(2);
    EXPECT_FALSE(tour);
}

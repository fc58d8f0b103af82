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
        m_app.Step(2);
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
        m_app.Tap("RundgangButton");
        m_app.Step(2);
        return Scene::Get<Tour>();
    }
    void Begin() {
        m_app.Tap("Start/Panel/StartButton/Button Layer");
        m_app.Step();
    }
};

}

// Ends the tour after each number of steps, so from each screen that a step opens.
TEST_F(TourTest, RestoresEverythingHoweverItEnds) {
    const std::vector<TourStep> steps{{.Target = "Settings", .Press = 0},
                                      {.Target = "btnBack", .Press = 0, .Wait = 1},
                                      {.Wait = 0.5f, .Do = "project"},
                                      {.Target = "Kachel", .Press = 0, .Wait = 1},
                                      {.Do = "check"},
                                      {.Do = "geometry"},
                                      {.Target = "PanelEtage/Counter/ButtonAdd", .Press = 0},
                                      {.Target = "PanelCompass", .Press = 0, .Wait = 1}};
    const std::string before = State();
    for (std::size_t done = 0; done <= steps.size(); ++done) {
        SCOPED_TRACE(done);
        const Ref<Tour> tour = Welcome();
        EXPECT_FALSE(m_app.Shows("Scheune"));  // the tour hides the user's projects from the beginning
        tour->Steps.assign(steps.begin(), steps.begin() + std::ptrdiff_t(done));
        Begin();
        EXPECT_TRUE(m_app.StepUntil([&] { return tour->Find("End")->ActiveInScene(); }, 60));
        if (done % 2 == 0) {
            m_app.Tap(vec2(20, 300));  // beside the tour's card
            m_app.Step(2);
            m_app.Tap("CancelButton");
        } else {
            m_app.Tap("End/Panel/StartButton/Button Layer");
        }
        m_app.Step(20);  // a screen from the last step may still slide
        EXPECT_FALSE(Scene::Get<Tour>());
        EXPECT_EQ(State() == before, true);
        EXPECT_TRUE(m_app.Shows("RundgangButton"));
        EXPECT_FALSE(Scene::Find("Kelvora"));
    }
}

TEST_F(TourTest, ItMayEndWhileTheHouseIsOpenedOrWithTheWindow) {
    const auto openHouse = [&](int frames) {
        const Ref<Tour> tour = Welcome();
        tour->Steps = {
            {.Do = "project"}, {.Do = "check"}, {.Do = "geometry"}, {.Target = "PanelCompass", .Press = 0, .Wait = 1}};
        Begin();
        EXPECT_TRUE(m_app.StepUntil([] { return LoadingScreen::IsActive(); }, 60));
        m_app.Step(frames);
        return tour;
    };
    const std::string before = State(), stored = Stored();
    for (const int frames : {0, 2, 10}) {
        SCOPED_TRACE(frames);
        openHouse(frames)->Cancel();
        m_app.Step(3);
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
        EXPECT_TRUE(m_app.StepUntil([&] { return DataManager::Projekte.front() != project; }, 9));
        camera.Taken({{Picture(300, 300).EncodePng()}});
        m_app.Step(60);
        end();
        EXPECT_TRUE(m_app.StepUntil([&] { return project->Fotos.size() > before && !LoadingScreen::IsActive(); }, 20));
    }
    EXPECT_TRUE(m_app.StepUntil([&] { return m_app.Quitting(); }, 20));
    EXPECT_EQ(Ask("SELECT count(*) FROM Media"), "2");
    DeviceCamera::Device = std::make_unique<DeviceCamera>();
}

// On a full disk, entries made before the tour may still wait to be stored.
TEST_F(TourTest, ClosingTheWindowWarnsOfLossesOnceTheTourHasEnded) {
    DbManager::Connection().Execute(
        "CREATE TRIGGER full BEFORE UPDATE ON Projekt BEGIN SELECT RAISE(ABORT, 'database or disk is full'); END");
    DataManager::Projekte.front()->Bezeichnung = "Neubau";
    m_app.Step(2);
    Tap("OK");
    Welcome();
    App::Quit();
    m_app.Step(10);
    EXPECT_FALSE(m_app.Quitting());
    EXPECT_TRUE(m_app.Shows("Nicht gespeichert"));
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
        if (++frames % 100 == 0) m_app.Resize(1280, frames % 200 ? 800 : 720);  // resizing must not stop the tour
        return tour->Find("End")->ActiveInScene();
    };
    EXPECT_TRUE(m_app.StepUntil(ends, 4000));
}

TEST_F(TourTest, ModesAndViewsOfTheHouseWaitForTheTapOfTheTour) {
    const struct {
        const char *tapped, *opened;
    } CASES[] = {
        {"ButtonGeometrie", "PanelEtage"}, {"ButtonKamera", "ButtonSummary"}, {"ButtonSummary", "PanelSummary"}};
    const Ref<Tour> tour = Welcome();
    tour->Steps = {{.Do = "project"}, {.Do = "check"}};
    for (const auto& [tapped, opened] : CASES) tour->Steps.push_back({.Target = tapped, .Press = 1, .Wait = 1});
    Begin();
    for (const auto& [tapped, opened] : CASES) {
        EXPECT_TRUE(m_app.StepUntil([&, name = tapped] { return m_app.Shows(name); }, 60));
        EXPECT_FALSE(m_app.Shows(opened)) << opened;
        EXPECT_TRUE(m_app.StepUntil([&, name = opened] { return m_app.Shows(name); }, 60)) << opened;
    }
}

TEST_F(TourTest, OpensTheProjectAsATileAndAsARow) {
    for (const auto mode : {Projektanzeige::Kacheln, Projektanzeige::Liste}) {
        SettingsManager::ProjektanzeigeMode = mode;
        const Ref<Tour> tour = Welcome();
        std::erase_if(tour->Steps,
                      [](const TourStep& step) { return step.Do != "project" && !step.Target.starts_with("Kachel"); });
        Begin();
        EXPECT_TRUE(m_app.StepUntil([&] { return tour->Find("End")->ActiveInScene(); }, 4000));
        EXPECT_TRUE(m_app.Shows("ErfassungWeiter"));
        tour->Cancel();
        m_app.Step(3);
    }
}

TEST_F(TourTest, ScrollsToWhatItExplainsOnASmallScreen) {
    m_app.Resize(720, 480);
    m_app.Step(2);
    const Ref<Tour> tour = Welcome();
    tour->Steps = {{.Do = "project"}, {.Target = "Kachel", .Press = 0}, {.Target = "ErfassungWeiter"}};
    Begin();
    ASSERT_TRUE(m_app.StepUntil([&] { return m_app.Shows("Finger/TouchSimulation"); }, 9));
    EXPECT_TRUE(Scene::Find("Kachel")->Get<Rect>()->ScreenBox().Contains(
        tour->Find<Rect>("Finger/TouchSimulation")->ScreenBox().Centre()));
    EXPECT_TRUE(m_app.StepUntil([&] { return tour->Find("End")->ActiveInScene(); }, 60));
    EXPECT_GE(tour->Find<Rect>("ErfassungWeiter")->ScreenBox().Low.y, 0);
}

TEST_F(TourTest, InLoopModeItsPanelsNeedNoTap) {
    const Ref<Tour> tour = Welcome();
    tour->Steps = {{.Story = "Projekte"}};
    tour->LoopMode = true;
    Begin();
    m_app.Step(120);
    EXPECT_TRUE(m_app.Shows("Stories/Projekte"));
    EXPECT_FALSE(m_app.Shows("Projekte/NextButton"));
    EXPECT_TRUE(m_app.StepUntil([&] { return tour->Find("End")->ActiveInScene(); }, 3));
}

TEST_F(TourTest, ATapShowsPauseAndCancelAndReachesNothingBelow) {
    const Ref<Tour> tour = Welcome();
    m_app.Tap(vec2(20, 300));  // beside the tour's card
    m_app.Step(2);
    m_app.Tap("PausPlayButton");
    Begin();  // also ends the pause
    m_app.Step(30);
    m_app.Tap("Projekte/NextButton/Button Layer");
    m_app.Step(25);
    m_app.Tap("AddButton");
    m_app.Step(2);
    EXPECT_EQ(DataManager::Projekte.size(), 2u);
    m_app.Tap("PausPlayButton");
    m_app.Step(200);
    EXPECT_TRUE(m_app.Shows("Navigationsleiste")) << "a paused tour does not go on";
    m_app.Tap("CancelButton");
    m_app.Step(2);
    EXPECT_FALSE(tour);
    EXPECT_EQ(Clock::Scale, 1);
}

TEST_F(TourTest, APauseCompletesASlide) {
    const Ref<Tour> tour = Welcome();
    m_app.Tap(vec2(20, 300));
    m_app.Step(2);
    m_app.Press(0, tour->Find<Rect>("PausPlayButton")->ScreenBox().Centre());
    m_app.Step();
    const auto slide = tour->Find("Start/Panel")->Add<class Slide>();
    slide->To({100, 0});
    m_app.Release(0);
    m_app.Step(20);
    EXPECT_FALSE(slide);
    EXPECT_EQ(Clock::Scale, 0);
    m_app.Tap("CancelButton");
    m_app.Step(2);
    EXPECT_FALSE(tour);
}

TEST_F(TourTest, TheBackKeyLeavesItIfTheWindowIsTooNarrow) {
    const std::string before = State();
    m_app.Resize(480, 720);
    m_app.Step(2);
    const Ref<Tour> tour = Welcome();
    m_app.Back();
    m_app.Step(2);
    EXPECT_FALSE(tour);
    EXPECT_TRUE(State() == before);
    EXPECT_TRUE(m_app.Shows("RundgangButton"));

    m_app.Resize(1280, 800);
    m_app.Step(2);
    Welcome();
    m_app.Back();
    m_app.Step(2);
    EXPECT_TRUE(m_app.Shows("CancelButton")) << "in a wide window, it only shows how to leave";
    EXPECT_FALSE(m_app.Quitting());
}

TEST_F(TourTest, CancelStillWorksAfterAMessage) {
    const Ref<Tour> tour = Welcome();
    Begin();
    m_app.Step(30);
    m_app.Tap("Projekte/NextButton/Button Layer");
    m_app.Step(25);
    Tell({"Der Speicher ist voll.", "The disk is full."}, {"Fehler", "Error"});
    m_app.Step(5);
    m_app.Tap("OK");
    m_app.Step(2);
    EXPECT_FALSE(m_app.Shows("Der Speicher ist voll."));
    m_app.Tap("CancelButton");
    m_app.Step(2);
    EXPECT_FALSE(tour);
}

#include "screens/GUIController.h"

#include "core/MainManager.h"
#include "core/Messages.h"
#include "screens/GUIScene.h"
#include "screens/ProjectScreensApp.h"
#include "support/HandheldGuard.h"

namespace {

class Transition : public ProjectScreensApp {
protected:
    // A fake view of a house, which is ready after some frames. Records its calls in Heard.
    struct Capture : GUIScene {
        std::string Heard;
        bool Damaged = false, Mended = false;
        Routine Show(std::shared_ptr<Projekt> project) override {
            Heard += "show " + *project->Bezeichnung + " ";
            for (int i = 0; i < 5; ++i) co_await NextFrame{};
            if (Damaged) throw std::runtime_error("a room without a storey");
            if (Mended) Tell({"Das Dach war weg.", "The roof was gone."}, {"Repariert", "Repaired"});
            Heard += "ready ";
        }
        void Hide() override { Heard += "hide "; }
    };
    static Capture& Install(std::unique_ptr<GUIScene>& place) {
        place = std::make_unique<Capture>();
        return static_cast<Capture&>(*place);
    }
    ~Transition() override {
        GUIScene::Rooms = nullptr;
        GUIScene::House = nullptr;
    }

    void OpenProject() {
        Open({"Altbau"});
        Tap("Altbau");
    }
    static void ShowRooms() { GUIController::Instance()->ShowRooms(DataManager::Current_Projekt); }
    // The names of the root objects that are shown.
    static std::string Seen() {
        std::string seen;
        for (const char* root : {"Kelvora", "Raumerfassung", "ProjectCanvas"})
            if (Scene::Find(root)) seen += std::string(root) + " ";
        return seen;
    }
};

TEST_F(Transition, LeadsToTheHouseAndBackToWhereItWasLeft) {
    OpenProject();
    const auto rooms = [](GUIController& screen) { screen.ShowRooms(DataManager::Current_Projekt); };
    const auto house = [](GUIController& screen) { screen.ShowHouse(DataManager::Current_Projekt); };
    const struct {
        void (*show)(GUIController&);
        std::unique_ptr<GUIScene>& scene;
        const char* seen;
        bool toList;
    } CASES[] = {
        {rooms, GUIScene::Rooms, "Raumerfassung ", false},
        {house, GUIScene::House, "Kelvora ", false},
        {rooms, GUIScene::Rooms, "Raumerfassung ", true},
    };
    for (const auto& [show, scene, seen, toList] : CASES) {
        SCOPED_TRACE(seen);
        const Capture& capture = Install(scene);
        EXPECT_EQ(Seen(), "ProjectCanvas ");
        show(*GUIController::Instance());
        show(*GUIController::Instance());  // a second call must change nothing
        m_app.Step(40);
        EXPECT_EQ(Seen(), seen);
        EXPECT_FALSE(MainManager::LockRaycast);

        GUIController::Instance()->ShowProjectView(toList);
        m_app.Step(40);
        EXPECT_EQ(capture.Heard, "show Altbau ready hide ");
        EXPECT_EQ(Seen(), "ProjectCanvas ");
        EXPECT_EQ(Screen()->Name(), toList ? "StartView" : "ProjektView");
        EXPECT_TRUE(m_app.Shows("Altbau"));
        EXPECT_FALSE(MainManager::LockRaycast);
    }
}

TEST_F(Transition, LeadsFromTheRoomsToTheWholeHouseAndBack) {
    const HandheldGuard device;
    OpenProject();
    const Capture &rooms = Install(GUIScene::Rooms), &house = Install(GUIScene::House);
    ShowRooms();
    m_app.Step(40);
    GUIController::Instance()->ShowHouse(DataManager::Current_Projekt);
    m_app.Step(40);
    EXPECT_EQ(Seen(), "Kelvora ");
    EXPECT_EQ(rooms.Heard, "show Altbau ready hide ");
    m_app.Resize(800, 1280);
    m_app.Step();
    EXPECT_FALSE(m_app.Shows("Bitte das Gerät quer halten"));
    m_app.Resize(1280, 800);
    ShowRooms();
    m_app.Step(40);
    EXPECT_EQ(Seen(), "Raumerfassung ");
    EXPECT_EQ(house.Heard, "show Altbau ready hide ");
}

TEST_F(Transition, LeadsFromAHouseBackToTheProjectWhenTheNextOneCannotBeShown) {
    OpenProject();
    for (auto* const next : {&GUIScene::House, &GUIScene::Rooms}) {
        Install(GUIScene::Rooms);
        ShowRooms();
        m_app.Step(40);
        Install(*next).Damaged = true;
        next == &GUIScene::Rooms ? ShowRooms() : GUIController::Instance()->ShowHouse(DataManager::Current_Projekt);
        m_app.Step(40);
        EXPECT_EQ(Seen(), "ProjectCanvas ");
        EXPECT_EQ(Screen()->Name(), "ProjektView");
        m_app.Tap("OK");
        m_app.Step();
    }
}

TEST_F(Transition, RoomsAreCapturedInLandscape) {
    const HandheldGuard device;
    OpenProject();
    const Capture& rooms = Install(GUIScene::Rooms);
    m_app.Resize(800, 1280);
    m_app.Step();
    ShowRooms();
    m_app.Step(10);
    EXPECT_EQ(rooms.Heard, "");
    EXPECT_TRUE(m_app.Shows("Bitte das Gerät quer halten"));
    m_app.Back();
    m_app.Step(2);
    EXPECT_FALSE(m_app.Shows("Bitte das Gerät quer halten"));
    EXPECT_EQ(Screen()->Name(), "ProjektView");
    ShowRooms();
    m_app.Step(2);
    Tell({"Es gibt kein Telefon.", "There is no phone."}, {"Fehler", "Error"});  // a late answer to an earlier tap
    m_app.Resize(1280, 800);
    m_app.Step(40);
    EXPECT_EQ(rooms.Heard, "show Altbau ready ");
    EXPECT_TRUE(m_app.Shows("Es gibt kein Telefon.")) << "the message waits until the rooms are open";
}

TEST_F(Transition, StaysWhereItIsWhenTheHouseCannotBeShown) {
    OpenProject();
    Install(GUIScene::Rooms).Damaged = true;
    ShowRooms();
    m_app.Step(10);
    EXPECT_TRUE(m_app.Shows("Fehler"));
    EXPECT_FALSE(m_app.Shows("LoadingScreen"));
    EXPECT_EQ(Seen(), "ProjectCanvas ");
    m_app.Tap("OK");
    m_app.Step();
    EXPECT_TRUE(m_app.Shows("Altbau"));
}

TEST_F(Transition, MessagesAboutTheHouseAreShownOverIt) {
    OpenProject();
    Install(GUIScene::Rooms).Mended = true;
    ShowRooms();
    m_app.Step(40);
    EXPECT_EQ(Seen(), "Raumerfassung ");
    EXPECT_TRUE(m_app.Shows("Das Dach war weg."));
}

}

#include "core/MainManager.h"
#include "data/Adresse.h"
#include "data/DBUpload.h"
#include "engine/device/Machine.h"
#include "engine/device/PendingOperation.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "screens/ProjectScreensApp.h"
#include "screens/start/StartViewController.h"
#include "screens/start/SyncPanel.h"
#include "support/HandheldGuard.h"
#include "ui/popups/PopUpManager.h"

namespace {

class StartScreen : public ProjectScreensApp {
protected:
    static std::string Names() {
        std::string names;
        for (const DataRow& row : DbManager::SelectTable("Projekt"))
            names += FromDb<std::string>(row["Bezeichnung"]) + " ";
        return names;
    }
    static void LogIn() {
        SettingsManager::Username = "berger";
        SettingsManager::Password = "issued by the service";
    }
    std::string Shown(const std::string& path) const { return Screen()->Find<Text>(path)->Text; }
};

TEST_F(StartScreen, ANewProjectIsNamedAtOnceAndSeenInTheList) {
    std::vector<std::string> names(12, "");
    names.front() = " ";
    names.push_back("Projekt 14");
    Open(names);
    m_app.Tap("AddButton/Button Layer");
    ASSERT_TRUE(m_app.StepUntil([&] { return Screen()->Name() == "ProjektView"; }, 2));
    EXPECT_EQ(DataManager::Current_Projekt->Bezeichnung, "Projekt 14");  // numbered by count, though this name exists
    m_app.Step(20);
    m_app.Type("Neubau");  // ignored, as no field has the focus
    m_app.Tap("Projekt 14");
    m_app.Type("Altbau");
    m_app.Tap("btnBack");
    m_app.Step(20);
    EXPECT_TRUE(m_app.Shows("Altbau"));
    EXPECT_TRUE(m_app.Shows("(ohne Namen)"));
}

TEST_F(StartScreen, AProjectThatCannotBeStoredIsReported) {
    Open();
    Ask("CREATE TRIGGER Full BEFORE INSERT ON Projekt BEGIN SELECT RAISE(ABORT, 'disk full'); END");
    Tap("AddButton/Button Layer");
    EXPECT_TRUE(m_app.Shows("Fehler"));
    Tap("OK");
    EXPECT_TRUE(m_app.Shows("Noch keine Projekte"));
    EXPECT_TRUE(DataManager::Projekte.empty());
}

TEST_F(StartScreen, ChangesOutsideAProjectDoNotEditIt) {
    Open({"Altbau"});
    const auto project = DataManager::Projekte[0];
    const auto edited = [&](const char* button) {
        DataManager::Current_Projekt = project;  // as if it had been opened before
        project->StampEdit = {};
        DbManager::Connection().Execute("UPDATE Projekt SET StampEdit = 'old'");
        m_app.Tap(button);
        DataManager::UserAdresse->Ort = button;
        m_app.Step(20);
        return TextOf(DbManager::SelectTable("Projekt")[0]["StampEdit"]) != "old";
    };
    EXPECT_FALSE(edited("LeftPanel/Settings"));
    m_app.Back();
    m_app.Step(20);
    EXPECT_FALSE(edited("AddButton/Button Layer"));
}

TEST_F(StartScreen, TilesFitTheWindow) {
    Open({"A", "Kacheln", "n"});  // projects may be called like objects of the screen
    const struct {
        int width, height, columns;
        vec2 tile;
    } cases[] = {
        {1280, 800, 3, {400, 266}},
        {800, 1280, 2, {370, 246}},
        {399, 700, 1, {359, 239}},
        {1280, 500, 4, {295, 196}},  // four columns, as tiles in three would be too high
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.width);
        m_app.Resize(one.width, one.height);
        m_app.Step(2);
        const auto grid = Screen()->Find<GridLayout>("ProjectPanel/Kacheln");
        EXPECT_EQ(grid->Columns, one.columns);
        EXPECT_EQ(*grid->Cell, one.tile);
    }
    // The tiles also fit if the window is resized while the list is shown.
    m_app.Tap("RightPanel/Liste");
    m_app.Resize(800, 1280);
    m_app.Step(2);
    m_app.Tap("RightPanel/Kacheln");
    m_app.Step(2);
    EXPECT_EQ(Screen()->Find<GridLayout>("ProjectPanel/Kacheln")->Columns, 2);
}

TEST_F(StartScreen, AnArrowShowsThatProjectsLieBelowAndOnlyThen) {
    Open({"A", "B", "C", "D", "E"});
    m_app.Resize(1366, 749);
    const auto more = [&] {
        m_app.Step(20);
        return m_app.Shows("StartView/ScrollIndicatorDown/Arrow");
    };
    EXPECT_TRUE(more()) << "the help covers the lower edge of the second row";
    m_app.Tap("DescriptionPanel");
    EXPECT_FALSE(more());
    m_app.Tap("InfoButton");
    EXPECT_TRUE(more());
    m_app.Tap("RightPanel/Edit");
    EXPECT_FALSE(more());
    m_app.Tap("RightPanel/Cancel");
    m_app.Resize(360, 740);
    EXPECT_TRUE(more());
    const float help = Screen()->Find<Rect>("DescriptionPanel")->ScreenBox().High().y;
    EXPECT_GE(Screen()->Find<Rect>("ScrollIndicatorDown")->ScreenBox().Low.y, help);
    Screen()->Get<ScrollView>()->SetPosition({0, 0});
    EXPECT_FALSE(more());
    EXPECT_GE(Screen()->Host().AllBelow<ProjektEntry>().back()->Get<Rect>()->ScreenBox().Low.y, help);
}

TEST_F(StartScreen, OnlyPreviewsInViewAreKept) {
    std::vector<std::string> names;
    for (int i = 0; i < 60; ++i) names.push_back("Haus " + std::to_string(i));
    Open(names);
    for (const auto& project : DataManager::Projekte) project->SaveProjectIcon(Picture(78, 52));
    m_app.Tap("RightPanel/Liste");
    m_app.Step(20);
    m_app.Tap("RightPanel/Kacheln");
    const auto kept = [] {
        std::string kept;
        for (std::size_t i = 0; i < DataManager::Projekte.size(); ++i)
            if (DataManager::Projekte[i]->Bild) kept += std::to_string(i) + " ";
        return kept;
    };
    const auto load = [this] {
        m_app.Step(2);
        EXPECT_TRUE(m_app.StepUntil([] { return !PendingOperation::Any(); }, 10));
    };
    load();
    EXPECT_EQ(kept(), "0 1 2 3 4 5 6 7 8 ");
    Screen()->Get<ScrollView>()->SetPosition({0, 0});
    load();
    EXPECT_EQ(kept(), "51 52 53 54 55 56 57 58 59 ");
    for (int i = 1; i <= 30; ++i) {
        Screen()->Get<ScrollView>()->SetPosition({0, float(i) / 30});
        m_app.Step();
        EXPECT_LE(std::ranges::count(kept(), ' '), 12) << "previews out of view are kept while the list scrolls up";
    }
    m_app.Tap("RightPanel/Liste");
    m_app.Step(15);  // longer than a double click
    EXPECT_EQ(kept(), "");
    m_app.Tap("RightPanel/Kacheln");
    load();
    EXPECT_NE(kept(), "");
    m_app.Tap("LeftPanel/Settings");
    m_app.Step(20);
    EXPECT_EQ(kept(), "");
}

TEST_F(StartScreen, ProjectsAreOnlyBuiltNearTheViewAndStaySelectedOutOfIt) {
    std::vector<std::string> names;
    for (int i = 0; i < 60; ++i) names.push_back("Haus " + std::to_string(i));
    Open(names);
    const auto built = [&] { return Screen()->Host().AllBelow<ProjektEntry>().size(); };
    const auto scrollTo = [&](float position) {
        Screen()->Get<ScrollView>()->SetPosition({0, position});
        m_app.Step();
    };
    EXPECT_EQ(built(), 12u);  // one row more than the window shows
    m_app.Press(0, m_app.PointOf("Haus 1"));
    m_app.Step(30);
    m_app.Release(0);
    scrollTo(0);
    ASSERT_TRUE(m_app.Shows("Haus 59")) << "in the first picture after scrolling";
    EXPECT_EQ(built(), 24u);
    m_app.Tap("Haus 59");
    scrollTo(1);
    m_app.Tap("DeleteButton/Button Layer");
    EXPECT_TRUE(m_app.Shows("2 Projekte löschen?"));
    m_app.Tap("Ja");
    ASSERT_TRUE(m_app.StepUntil([&] { return m_app.Shows("2 Projekte gelöscht!"); }, 2));
    m_app.Tap("OK");

    m_app.Tap("RightPanel/Liste");
    EXPECT_LT(built(), 20u);
    scrollTo(0);
    EXPECT_TRUE(m_app.Shows("Haus 58"));
    m_app.Tap("Haus 58");
    m_app.Step(20);
    m_app.Back();
    m_app.Step(20);
    EXPECT_TRUE(m_app.Shows("Haus 58")) << "where the user comes back to";
}

TEST_F(StartScreen, HeldAndTappedTilesAreDeletedTogether) {
    Open({"A", "B", "C", "D"});
    // Project C cannot be deleted: it stays, and the user is told.
    DbManager::Connection().Execute(
        "CREATE TRIGGER Keep BEFORE DELETE ON Projekt WHEN old.Bezeichnung = 'C' "
        "BEGIN SELECT RAISE(ABORT, 'in use'); END");
    m_app.Press(0, m_app.PointOf("B"));
    m_app.Step(30);
    m_app.Release(0);
    m_app.Step(2);
    m_app.Tap("C");
    m_app.Tap("D");
    m_app.Tap("A");
    m_app.Step(15);  // longer than a double click
    m_app.Tap("A");
    m_app.Tap("DeleteButton/Button Layer");
    ASSERT_TRUE(m_app.Shows("3 Projekte löschen?"));
    m_app.Tap("Ja");
    ASSERT_TRUE(m_app.StepUntil([&] { return m_app.Shows("Löschen fehlgeschlagen"); }, 2));
    EXPECT_EQ(Names(), "A C ");
    m_app.Back();
    m_app.Step(2);
    EXPECT_FALSE(PopUpManager::ActivePopUp()) << "it is told once";
    EXPECT_TRUE(m_app.Shows("C"));
    EXPECT_FALSE(m_app.Shows("D"));
    EXPECT_TRUE(m_app.Shows("AddButton"));
}

TEST_F(StartScreen, InTheListEachRowDeletesItsProject) {
    Open({"A", "B"});
    m_app.Tap("RightPanel/Liste");
    m_app.Press(0, m_app.PointOf("A"));
    m_app.Step(30);
    m_app.Release(0);
    m_app.Step(2);
    m_app.Tap("B");  // opens nothing while projects are being deleted
    m_app.Tap(m_app.PointOf("Delete", 2));
    m_app.Tap("Ja");
    m_app.Step(5);
    EXPECT_EQ(Names(), "A ");
    EXPECT_FALSE(m_app.Shows("B"));
    m_app.Tap("Delete");
    m_app.Tap("Ja");
    m_app.Step(5);
    EXPECT_EQ(Names(), "");
    EXPECT_TRUE(m_app.Shows("AddButton"));  // without projects, the selection ends
}

TEST_F(StartScreen, TheBackKeyLeavesTheSelectionThenTheApp) {
    Open({"A"});
    m_app.Tap("RightPanel/Edit");
    m_app.Tap("A");
    m_app.Back();
    m_app.Step(15);  // longer than a double click
    EXPECT_TRUE(m_app.Shows("AddButton"));
    EXPECT_FALSE(m_app.Quitting());
    m_app.Tap("RightPanel/Edit");
    m_app.Tap("DeleteButton/Button Layer");
    EXPECT_TRUE(m_app.Shows("Keine Auswahl")) << "a project that was ticked before is ticked again";
    m_app.Tap("OK");
    m_app.Step(2);
    EXPECT_TRUE(m_app.Shows("AddButton"));
    m_app.Back();
    m_app.Step(15);
    EXPECT_FALSE(m_app.Quitting());
    const HandheldGuard device;
    m_app.Back();
    EXPECT_TRUE(m_app.StepUntil([&] { return m_app.Quitting(); }, 1));
}

TEST_F(StartScreen, PullingTheListFarEnoughStartsTheUpload) {
    Open();
    const struct {
        const char* what;
        float pull, back;  // pixels that the finger moves; the list moves half as far
        const char* answer;
        bool locked = false;
    } cases[] = {{"without a login", 330, 0, nullptr},
                 {"not far enough", 290, 0, nullptr},
                 {"pulled back", 330, 60, nullptr},
                 {"locked", 330, 0, nullptr, true},
                 {"pulled", 330, 0, "Upload abgebrochen"}};  // there is nothing to send
    for (const auto& one : cases) {
        SCOPED_TRACE(one.what);
        Screen()->Find<SyncPanel>("SyncPanel")->SetSyncLock(one.locked);
        const auto answers = [&] { return one.answer && m_app.Shows(one.answer); };
        vec2 finger(640, 700);
        const auto move = [&](float distance) {
            m_app.Move(0, finger = finger - vec2(0, distance));
            m_app.Step(2);
        };
        m_app.Press(0, finger);
        m_app.Step();
        move(one.pull / 2);
        move(one.pull / 2);
        move(-one.back);
        EXPECT_EQ(m_app.Shows("Zum Synchronisieren loslassen..."), one.answer != nullptr);
        EXPECT_EQ(m_app.Shows("Daten werden momentan in der Cloud synchronisiert"), one.locked);
        m_app.Release(0);
        m_app.Step(2);
        EXPECT_FALSE(answers());  // not before the list is back in its place
        m_app.Step(40);
        EXPECT_EQ(answers(), one.answer != nullptr);
        LogIn();
        Screen()->SetActive(true);
    }
    m_app.Tap("OK");
    Screen()->Get<ScrollView>()->Velocity = {0, -20000};  // flung against its end, not pulled
    m_app.Step(90);
    EXPECT_FALSE(m_app.Shows("Upload abgebrochen")) << "nobody has pulled it";
    m_app.Press(0, {640, 700});
    m_app.Step();
    m_app.Move(0, {640, 300});
    m_app.Step(2);
    EXPECT_TRUE(m_app.Shows("Zum Synchronisieren loslassen..."));
    m_app.LoseFocus();
    m_app.Step(90);
    EXPECT_FALSE(m_app.Shows("Upload abgebrochen")) << "the system has taken the finger, nobody has let go";
}

TEST_F(StartScreen, TheTutorialShowsItsOwnProjectOnly) {
    MainManager::TutorialActive = true;
    Open({"A"});
    EXPECT_FALSE(m_app.Shows("A"));
    EXPECT_FALSE(m_app.Shows("Noch keine Projekte"));
    Screen()->Get<StartViewController>()->CreateTutorialProject();
    m_app.Step();
    EXPECT_TRUE(m_app.Shows("Testprojekt XY"));
    MainManager::TutorialActive = false;
}

TEST_F(StartScreen, TheTimeOfAnUploadIsShownAtOnce) {
    LogIn();
    Open({"A"});
    const DateTime sent(2026, 1, 2, 14, 7, 9);
    SettingsManager::LastSyncDate = sent;
    for (const auto& project : DataManager::Projekte) project->StampCloudSync = project->StampEdit = sent;
    DBUpload::OnSyncSuccessful.Raise();
    EXPECT_EQ(Shown("ProjectPanel/SyncPanel/UpdateText"),
              "Letzte Synchronisation: " + sent.ToString("%d.%m.%y %H:%M:%S"));
    for (const char* date : {"Kachel/PanelInfo/TextCloud", "Kachel/PanelInfo/TextEdit"})
        EXPECT_EQ(Shown(date), sent.ToString("%d.%m.%Y %H:%M")) << date;
    m_app.Resize(360, 740);
    m_app.Step(2);
    EXPECT_EQ(Shown("Kachel/PanelInfo/TextCloud"), sent.ToString("%d.%m.%y")) << "for more there is no room";
    m_app.Resize(1280, 800);
    m_app.Step(2);
    m_app.Tap("RightPanel/Liste");
    EXPECT_EQ(Shown("ProjectButton/Info/Daten/Cloud/TextCloud"), sent.ToString("%d.%m.%y %H:%M"));
}

}

#include "core/MainManager.h"
#include "data/Adresse.h"
#include "data/DBUpload.h"
#include "engine/device/Machine.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "screens/ProjectScreensApp.h"
#include "screens/start/StartViewController.h"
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
    Running.Tap("AddButton/Button Layer");
    ASSERT_TRUE(Running.StepUntil([&] { return Screen()->Name() == "ProjektView"; }, 2));
    EXPECT_EQ(DataManager::Current_Projekt->Bezeichnung, "Projekt 14");  // numbered by count, though this name exists
    Running.Step(20);
    Running.Type("Neubau");  // ignored, as no field has the focus
    Running.Tap("Projekt 14");
    Running.Type("Altbau");
    Running.Tap("btnBack");
    Running.Step(20);
    EXPECT_TRUE(Running.Shows("Altbau"));
    EXPECT_TRUE(Running.Shows("(ohne Namen)"));
}

TEST_F(StartScreen, WhatIsDoneOutsideAProjectDoesNotCountAsEditingIt) {
    Open({"Altbau"});
    const auto project = DataManager::Projekte[0];
    const auto edited = [&](const char* button) {
        DataManager::Current_Projekt = project;  // as if it had been opened before
        project->StampEdit = {};
        DbManager::Connection().Execute("UPDATE Projekt SET StampEdit = 'old'");
        Running.Tap(button);
        DataManager::UserAdresse->Ort = button;
        Running.Step(20);
        return TextOf(DbManager::SelectTable("Projekt")[0]["StampEdit"]) != "old";
    };
    EXPECT_FALSE(edited("LeftPanel/Settings"));
    Running.Back();
    Running.Step(20);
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
        Running.Resize(one.width, one.height);
        Running.Step(2);
        const auto grid = Screen()->Find<GridLayout>("ProjectPanel/Kacheln");
        EXPECT_EQ(grid->Columns, one.columns);
        EXPECT_EQ(*grid->Cell, one.tile);
    }
    // The tiles also fit if the window is resized while the list is shown.
    Running.Tap("RightPanel/Liste");
    Running.Resize(800, 1280);
    Running.Step(2);
    Running.Tap("RightPanel/Kacheln");
    Running.Step(2);
    EXPECT_EQ(Screen()->Find<GridLayout>("ProjectPanel/Kacheln")->Columns, 2);
}

TEST_F(StartScreen, AnArrowShowsThatProjectsLieBelowAndOnlyThen) {
    Open({"A", "B", "C", "D", "E"});
    Running.Resize(1366, 749);
    const auto more = [&] {
        Running.Step(20);
        return Running.Shows("StartView/ScrollIndicatorDown/Arrow");
    };
    EXPECT_TRUE(more()) << "the help covers the lower edge of the second row";
    Running.Tap("DescriptionPanel");
    EXPECT_FALSE(more());
    Running.Tap("InfoButton");
    EXPECT_TRUE(more());
    Running.Tap("RightPanel/Edit");
    EXPECT_FALSE(more());
    Running.Tap("RightPanel/Cancel");
    Running.Resize(360, 740);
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
    Running.Tap("RightPanel/Liste");
    Running.Step(20);
    Running.Tap("RightPanel/Kacheln");
    const auto kept = [] {
        std::string kept;
        for (std::size_t i = 0; i < DataManager::Projekte.size(); ++i)
            if (DataManager::Projekte[i]->Bild) kept += std::to_string(i) + " ";
        return kept;
    };
    Running.Step(20);
    EXPECT_EQ(kept(), "0 1 2 3 4 5 6 7 8 ");
    Screen()->Get<ScrollView>()->SetPosition({0, 0});
    Running.Step(20);
    EXPECT_EQ(kept(), "51 52 53 54 55 56 57 58 59 ");
    Running.Tap("RightPanel/Liste");
    Running.Step(2);
    EXPECT_EQ(kept(), "");
    Running.Tap("RightPanel/Kacheln");
    Running.Step(20);
    Running.Tap("LeftPanel/Settings");
    Running.Step(20);
    EXPECT_EQ(kept(), "");
}

TEST_F(StartScreen, ProjectsAreOnlyBuiltNearTheViewAndStaySelectedOutOfIt) {
    std::vector<std::string> names;
    for (int i = 0; i < 60; ++i) names.push_back("Haus " + std::to_string(i));
    Open(names);
    const auto built = [&] { return Screen()->Host().AllBelow<ProjektEntry>().size(); };
    const auto scrollTo = [&](float position) {
        Screen()->Get<ScrollView>()->SetPosition({0, position});
        Running.Step();
    };
    EXPECT_EQ(built(), 12u);  // one row more than the window shows
    Running.Press(0, Running.PointOf("Haus 1"));
    Running.Step(30);
    Running.Release(0);
    scrollTo(0);
    ASSERT_TRUE(Running.Shows("Haus 59")) << "in the first picture after scrolling";
    EXPECT_EQ(built(), 24u);
    Running.Tap("Haus 59");
    scrollTo(1);
    Running.Tap("DeleteButton/Button Layer");
    EXPECT_TRUE(Running.Shows("2 Projekte löschen?"));
    Running.Tap("Ja");
    ASSERT_TRUE(Running.StepUntil([&] { return Running.Shows("2 Projekte gelöscht!"); }, 2));
    Running.Tap("OK");

    Running.Tap("RightPanel/Liste");
    EXPECT_LT(built(), 20u);
    scrollTo(0);
    EXPECT_TRUE(Running.Shows("Haus 58"));
    Running.Tap("Haus 58");
    Running.Step(20);
    Running.Back();
    Running.Step(20);
    EXPECT_TRUE(Running.Shows("Haus 58")) << "where the user comes back to";
}

TEST_F(StartScreen, HeldAndTappedTilesAreDeletedTogether) {
    Open({"A", "B", "C", "D"});
    // Project C cannot be deleted: it stays, and the user is told.
    DbManager::Connection().Execute(
        "CREATE TRIGGER Keep BEFORE DELETE ON Projekt WHEN old.Bezeichnung = 'C' "
        "BEGIN SELECT RAISE(ABORT, 'in use'); END");
    Running.Press(0, Running.PointOf("B"));
    Running.Step(30);
    Running.Release(0);
    Running.Step(2);
    Running.Tap("C");
    Running.Tap("D");
    Running.Tap("A");
    Running.Step(15);  // longer than a double click
    Running.Tap("A");
    Running.Tap("DeleteButton/Button Layer");
    ASSERT_TRUE(Running.Shows("3 Projekte löschen?"));
    Running.Tap("Ja");
    ASSERT_TRUE(Running.StepUntil([&] { return Running.Shows("Löschen fehlgeschlagen"); }, 2));
    EXPECT_EQ(Names(), "A C ");
    Running.Back();
    Running.Step(2);
    EXPECT_FALSE(PopUpManager::ActivePopUp()) << "it is told once";
    EXPECT_TRUE(Running.Shows("C"));
    EXPECT_FALSE(Running.Shows("D"));
    EXPECT_TRUE(Running.Shows("AddButton"));
}

TEST_F(StartScreen, InTheListEachRowDeletesItsProject) {
    Open({"A", "B"});
    Running.Tap("RightPanel/Liste");
    Running.Press(0, Running.PointOf("A"));
    Running.Step(30);
    Running.Release(0);
    Running.Step(2);
    Running.Tap("B");  // opens nothing while projects are being deleted
    Running.Tap(Running.PointOf("Delete", 2));
    Running.Tap("Ja");
    Running.Step(5);
    EXPECT_EQ(Names(), "A ");
    EXPECT_FALSE(Running.Shows("B"));
    Running.Tap("Delete");
    Running.Tap("Ja");
    Running.Step(5);
    EXPECT_EQ(Names(), "");
    EXPECT_TRUE(Running.Shows("AddButton"));  // without projects, the selection ends
}

TEST_F(StartScreen, TheBackKeyLeavesTheSelectionThenTheApp) {
    Open({"A"});
    Running.Tap("RightPanel/Edit");
    Running.Tap("A");
    Running.Back();
    Running.Step(15);  // longer than a double click
    EXPECT_TRUE(Running.Shows("AddButton"));
    EXPECT_FALSE(Running.Quitting());
    Running.Tap("RightPanel/Edit");
    Running.Tap("DeleteButton/Button Layer");
    EXPECT_TRUE(Running.Shows("Keine Auswahl")) << "a project that was ticked before is ticked again";
    Running.Tap("OK");
    Running.Step(2);
    EXPECT_TRUE(Running.Shows("AddButton"));
    Running.Back();
    Running.Step(2);
    EXPECT_EQ(Running.Quitting(), Machine::This().Kind == Machine::Type::Handheld);
}

TEST_F(StartScreen, PullingTheListFarEnoughStartsTheUpload) {
    Open();
    const struct {
        const char* what;
        float pull, back;  // pixels that the finger moves; the list moves half as far
        const char* answer;
    } cases[] = {{"without a login", 330, 0, nullptr},
                 {"not far enough", 290, 0, nullptr},
                 {"pulled back", 330, 60, nullptr},
                 {"pulled", 330, 0, "Upload abgebrochen"}};  // there is nothing to send
    for (const auto& one : cases) {
        SCOPED_TRACE(one.what);
        const auto answers = [&] { return one.answer && Running.Shows(one.answer); };
        vec2 finger(640, 700);
        const auto move = [&](float distance) {
            Running.Move(0, finger = finger - vec2(0, distance));
            Running.Step(2);
        };
        Running.Press(0, finger);
        Running.Step();
        move(one.pull / 2);
        move(one.pull / 2);
        move(-one.back);
        EXPECT_EQ(Running.Shows("Zum Synchronisieren loslassen..."), one.answer != nullptr);
        Running.Release(0);
        Running.Step(2);
        EXPECT_FALSE(answers());  // not before the list is back in its place
        Running.Step(40);
        EXPECT_EQ(answers(), one.answer != nullptr);
        LogIn();
        Screen()->SetActive(true);
    }
    Running.Tap("OK");
    Screen()->Get<ScrollView>()->Velocity = {0, -20000};  // flung against its end, not pulled
    Running.Step(90);
    EXPECT_FALSE(Running.Shows("Upload abgebrochen")) << "nobody has pulled it";
}

TEST_F(StartScreen, TheTutorialShowsItsOwnProjectOnly) {
    MainManager::TutorialActive = true;
    Open({"A"});
    EXPECT_FALSE(Running.Shows("A"));
    EXPECT_FALSE(Running.Shows("Noch keine Projekte"));
    Screen()->Get<StartViewController>()->CreateTutorialProject();
    Running.Step();
    EXPECT_TRUE(Running.Shows("Testprojekt XY"));
    MainManager::TutorialActive = false;
}

TEST_F(StartScreen, AnUploadIsSeenAtOnce) {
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
    Running.Resize(360, 740);
    Running.Step(2);
    EXPECT_EQ(Shown("Kachel/PanelInfo/TextCloud"), sent.ToString("%d.%m.%y")) << "for more there is no room";
    Running.Resize(1280, 800);
    Running.Step(2);
    Running.Tap("RightPanel/Liste");
    EXPECT_EQ(Shown("ProjectButton/Info/Daten/Cloud/Value"), sent.ToString("%d.%m.%y %H:%M"));
}

}

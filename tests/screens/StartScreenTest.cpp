#include "screens/ProjectScreensApp.h"

namespace {

using StartScreen = ProjectScreensApp;

TEST_F(StartScreen, ANewProjectOpensAtOnceAndStandsLastInTheList) {
    Open({"Altbau Hofmann"});
    Running.Tap("AddButton/Button Layer");
    ASSERT_TRUE(Running.StepUntil([&] { return Screen()->Name() == "ProjektView"; }, 2));
    EXPECT_EQ(DataManager::Current_Projekt->Bezeichnung, "Projekt 2");
    Running.Step(20);
    Running.Back();
    Running.Step(20);
    EXPECT_TRUE(Running.Shows("Altbau Hofmann"));
    EXPECT_TRUE(Running.Shows("Projekt 2"));
}

}

#include "EditorTest.h"
#include "core/MainManager.h"
#include "editor/AnalyzerWalls.h"
#include "model/heating/Heizung.h"

TEST_F(EditorTest, TheDesktopKnowsWallsAndWhatStandsOnThem) {
    Draw({"ab"});
    Wand& outer = WallOf(Room(0), WandAusrichtung::links);
    Wand& between = WallOf(Room(0), WandAusrichtung::rechts);
    outer.Angrenzart = Bauteil_Angrenzart::Erdreich;
    between.UWert = 1.2;
    Tuer::Create(between, 1, &WallOf(Room(1), WandAusrichtung::links));
    RaumFenster::Create(outer, 1);
    Heizung::Create(outer, 1);
    const Ref<AnalyzerWalls> analyzer = AnalyzerWalls::Instance();
    analyzer->UpdateAll3dData();

    EXPECT_EQ(outer.Angrenzart, Bauteil_Angrenzart::Erdreich);
    EXPECT_EQ(between.Angrenztyp, Bauteil_Angrenztyp::Innen);
    EXPECT_EQ(between.Angrenzart, Bauteil_Angrenzart::beheizt);
    EXPECT_EQ(between.UWert, 1.2);
    EXPECT_EQ(WallOf(Room(1), WandAusrichtung::links).UWert, 2);
    EXPECT_EQ(Ask("SELECT count(*) FROM Wand WHERE Json LIKE '%\"isInside\":1%'"), "1");
    EXPECT_EQ(Ask("SELECT count(*) FROM Wand WHERE coalesce(Json, '') = ''"),
              "3");  // the shell has four, the rooms share one
    EXPECT_EQ(Ask("SELECT count(*) FROM Fenster JOIN Wand ON Wand.UUID = Wand_CAD_UUID "
                  "WHERE Wand.Json LIKE '%\"isInside\":0%' AND Fenster.Json LIKE '{\"height\":1%'"),
              "1");
    EXPECT_EQ(Ask("SELECT count(*) FROM Tuer JOIN Wand ON Wand.UUID = Wand_CAD_UUID "
                  "WHERE Wand.Json LIKE '%\"isInside\":1%' AND Tuer.Json LIKE '{\"height\":2%'"),
              "1");
    EXPECT_EQ(Ask("SELECT Raum_CAD_UUID FROM Heizung WHERE Wand_UUID IS NOT NULL"), Room(0).UUID->ToString());

    DbManager::Connection().Execute("UPDATE Wand SET Json = 'x'");
    analyzer->UpdateAll3dData();  // nothing has changed since
    EXPECT_EQ(Ask("SELECT count(*) FROM Wand WHERE Json = 'x'"), "8");
    Room(0).Name = "Küche";
    analyzer->UpdateAll3dData();
    EXPECT_EQ(Ask("SELECT count(*) FROM Wand WHERE Json = 'x'"), "0");

    const DbManager::Scratch tour;
    MainManager::TutorialActive = true;
    DataManager::Current_Projekt = nullptr;
    Projekt::Create();
    TakeSaid();
    analyzer->UpdateAll3dData();  // the user looks at another window
    EXPECT_EQ(TakeSaid(), "");
    MainManager::TutorialActive = false;
}

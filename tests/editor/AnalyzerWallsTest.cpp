#include <nlohmann/json.hpp>
#include <random>

#include "EditorTest.h"
#include "core/MainManager.h"
#include "editor/AnalyzerWalls.h"
#include "model/heating/Heizung.h"

TEST_F(EditorTest, TheDesktopSoftwareGetsWallsAndTheirElements) {
    Draw({"ab"});
    Draw({"a"}, House->AddFloorBrimova(0));
    Wand& outer = WallOf(Room(0), WandAusrichtung::links);
    Wand& between = WallOf(Room(0), WandAusrichtung::rechts);
    outer.Angrenzart = Bauteil_Angrenzart::Erdreich;
    between.UWert = 1.2;
    Tuer::Create(between, 1, &WallOf(Room(1), WandAusrichtung::links));
    RaumFenster::Create(outer, 1)->Hoehe = 1.2;
    Heizung::Create(outer, 1);
    const Ref<AnalyzerWalls> analyzer = AnalyzerWalls::Instance();
    analyzer->UpdateAll3dData();

    EXPECT_EQ(outer.Angrenzart, Bauteil_Angrenzart::Erdreich);
    EXPECT_EQ(between.Angrenztyp, Bauteil_Angrenztyp::Innen);
    EXPECT_EQ(between.Angrenzart, Bauteil_Angrenzart::beheizt);
    EXPECT_EQ(between.UWert, 1.2);
    EXPECT_EQ(WallOf(Room(1), WandAusrichtung::links).UWert, 2);
    EXPECT_EQ(Ask("SELECT count(*) FROM Wand WHERE Json LIKE '%\"isInside\":1%'"), "1");
    EXPECT_EQ(Ask("SELECT count(*) FROM Wand WHERE Json = ''"), "3");  // the 8 walls upstairs share 5 wall lines
    // The last number of a window is the height of its sill above the floor.
    EXPECT_EQ(Ask("SELECT count(*) FROM Fenster JOIN Wand ON Wand.UUID = Wand_CAD_UUID "
                  "WHERE Wand.Json LIKE '%\"isInside\":0%' AND Fenster.Json LIKE '{\"height\":1.2%:0.7}'"),
              "1");
    EXPECT_EQ(Ask("SELECT count(*) FROM Tuer JOIN Wand ON Wand.UUID = Wand_CAD_UUID "
                  "WHERE Wand.Json LIKE '%\"isInside\":1%' AND Tuer.Json LIKE '{\"height\":2%\"y\":\"0.4\"%'"),
              "1");
    EXPECT_EQ(Ask("SELECT Raum_CAD_UUID FROM Heizung WHERE Wand_UUID IS NOT NULL"), Room(0).UUID->ToString());

    DbManager::Connection().Execute("UPDATE Wand SET Json = 'x'");
    DbManager::Connection().Execute("UPDATE Fenster SET Json = 'x' WHERE Json IS NOT NULL");
    analyzer->UpdateAll3dData();  // writes nothing, as no record has changed
    EXPECT_EQ(Ask("SELECT count(*) FROM Wand WHERE Json = 'x'"), "12");
    Room(0).Name = "Küche";
    analyzer->UpdateAll3dData();
    EXPECT_EQ(Ask("SELECT count(*) FROM Wand WHERE Json = 'x'"), "0");
    EXPECT_EQ(Ask("SELECT count(*) FROM Fenster WHERE Json = 'x'"), "0");

    const DbManager::InMemoryDatabase tour;
    MainManager::TutorialActive = true;
    DataManager::Current_Projekt = nullptr;
    Projekt::Create();
    TakeSaid();
    analyzer->UpdateAll3dData();  // called when the window loses the focus
    EXPECT_EQ(TakeSaid(), "");
    MainManager::TutorialActive = false;
}

TEST_F(EditorTest, WallLengthsOfOlderFilesAreCorrectedForTheDesktopSoftware) {
    Draw({"a ", "aa"});
    // Older files have 0.1 m more for the wall beside an inward corner.
    DbManager::Connection().Execute("UPDATE Wand SET Wandlaenge = 2.1 WHERE SortNum = 2");
    House = DataManager::Current_Haus = Haus::Open(*Project);
    AnalyzerWalls::Instance()->UpdateAll3dData();
    EXPECT_EQ(Ask("SELECT Wandlaenge FROM Wand ORDER BY SortNum"), "4.1\n2\n2\n2\n2\n4.1");
}

namespace {

DataTable Rows(const std::string& sql) { return DbManager::Connection().Execute(sql); }

// The rectangle around a wall line, window or door, read from its JSON text, in metres.
struct Taken {
    double Left = 1e9, Right = -1e9, Low = 1e9, High = -1e9;

    explicit Taken(const std::string& json) {
        const auto points = nlohmann::json::parse(json)["data3d"];
        for (int i = 0; i < 4; ++i) {  // the further points of a door belong to its leaf
            const double x = std::stod(std::string(points[i]["x"])), z = std::stod(std::string(points[i]["z"]));
            Left = std::min(Left, x);
            Right = std::max(Right, x);
            Low = std::min(Low, z);
            High = std::max(High, z);
        }
    }
    bool Holds(double x, double z, double near) const {
        return Left - near <= x && x <= Right + near && Low - near <= z && z <= High + near;
    }
};

}

// Draws the same rooms in different orders. Each gets its window, door and radiator before the next one is drawn. As in
// measured houses, there are gaps of up to 0.1 m between the rooms.
TEST_F(EditorTest, TheOrderOfDrawingMakesNoDifference) {
    using enum WandAusrichtung;
    struct Drawn {
        std::vector<PlanRect> cells;
        WandAusrichtung window, door;
    };
    std::vector<Drawn> houses[] = {
        {{{{0, 4, 0, 2.9_d}}, unten, oben},
         {{{4.05_d, 7, 0, 3}}, unten, links},
         {{{0, 8, 3.1_d, 4.5_d}}, rechts, links},  // a corridor
         {{{0, 3, 4.5_d, 8}}, oben, unten},
         {{{3, 6.5_d, 4.55_d, 8}}, oben, unten},
         {{{6.6_d, 8.8_d, 4.5_d, 7}}, links, rechts}},
        // rooms around a yard
        {{{{0, 5, 0, 4}, {0, 3, 4, 7}}, unten, rechts},
         {{{3.1_d, 6, 4.05_d, 7}}, oben, links},
         {{{5, 8, 0, 2.95_d}}, unten, rechts},
         {{{6.05_d, 8, 4, 7}}, oben, links},
         {{{8.1_d, 10, 1, 6}}, rechts, oben}},
    };
    std::mt19937 random(1);
    std::string first;
    for (int order = 0; order < 16; ++order) {
        std::vector<Drawn>& rooms = houses[order / 8];
        if (order % 8 == 0) first.clear();
        Transaction drawing;
        Storey->SetPlan({});
        for (const auto& [cells, windowSide, doorSide] : rooms) {
            std::vector<PlanRoom> plan = Storey->Plan();
            plan.emplace_back();
            for (const PlanRect& cell : cells) Join(plan.back(), Cell(cell));
            Storey->SetPlan(plan);
            const auto middle = [&](WandAusrichtung side) -> std::pair<Wand&, Decimal> {
                Wand& wall = WallOf(Storey->Raeume.back(), side);
                return {wall, wall.Plan().Center() + 0.1_d};
            };
            const auto [windowWall, window] = middle(windowSide);
            RaumFenster::Create(windowWall, window, windowWall.Dahinter(window));
            const auto [doorWall, door] = middle(doorSide);
            Tuer::Create(doorWall, door, doorWall.Dahinter(door));
            Heizung::Create(windowWall, window);
        }
        drawing.Commit();
        AnalyzerWalls::Instance()->UpdateAll3dData();

        std::string stored = Ask("SELECT Json FROM Wand ORDER BY Json");
        stored +=
            Ask("SELECT PositionX, PositionZ, ScaleX, Ausrichtung, coalesce(Angrenztyp, 0), "
                "coalesce(Angrenzart, 0), U_Wert FROM Wand ORDER BY 1, 2, 4");
        for (const std::string table : {"Fenster", "Tuer"}) {
            const std::string parts = " FROM " + table + " JOIN Wand ON Wand.UUID = Wand_CAD_UUID ORDER BY 1, 2";
            stored += Ask("SELECT " + table + ".Json, Wand.Json, " + table + ".Angrenztyp, " + table +
                          ".Angrenzart, coalesce(Wand2_UUID, '') NOT IN (SELECT UUID FROM Wand)" + parts);
            // The desktop reads windows and doors from these rows, each of which must lie on its wall line.
            for (const DataRow& row : Rows("SELECT " + table + ".Json AS Part, Wand.Json AS Line" + parts)) {
                const Taken part(TextOf(row["Part"])), line(TextOf(row["Line"]));
                EXPECT_TRUE(line.Holds(part.Left, part.Low, 0.001) && line.Holds(part.Right, part.High, 0.001));
            }
        }
        for (const char* table : {"Fenster", "Tuer"})
            EXPECT_EQ(Ask("SELECT count(*) FROM " + std::string(table) + " JOIN Wand ON Wand.UUID = Wand_CAD_UUID"),
                      std::to_string(rooms.size()));
        // Each wall must have exactly one wall line: its own, or that of the wall behind it.
        for (const Raum& room : Storey->Raeume)
            for (const Wand& wall : room.RaumWaende) {
                const vec3 middle = wall.Plan().At(wall.Plan().Center(), wall.Plan().Line).ToVector3();
                const std::string along = AlongX(wall.Ausrichtung) ? "[34]" : "[12]";
                int lines = 0;
                for (const DataRow& row :
                     Rows("SELECT Json FROM Wand WHERE Json GLOB '*\"ausrichtung\":" + along + "}'"))
                    lines += Taken(TextOf(row["Json"])).Holds(middle.x, middle.z, 0.151);
                EXPECT_EQ(lines, 1);
            }
        if (first.empty()) first = stored;
        EXPECT_EQ(stored, first);
        std::ranges::shuffle(rooms, random);
    }
}

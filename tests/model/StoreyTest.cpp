#include "HouseTest.h"
#include "plan/RandomStorey.h"

namespace {

using StoreyTest = HouseTest;
using enum WandAusrichtung;

// Lists the windows (F), doors (T) and heaters (H) of a room with their places: "F 3.2, T2 1". A 2 marks an element
// that also stands in a wall behind.
std::string Elements(const Raum& room) {
    std::string text;
    auto add = [&](char kind, const Element& element) {
        text += std::string(text.empty() ? "" : ", ") + kind + (element.ZweiteWand() ? "2 " : " ") +
                Numbers::Stored(double(element.Along()));
    };
    for (const RaumFenster* window : room.Fenster()) add('F', *window);
    for (const Tuer* door : room.Tueren()) add('T', *door);
    for (const Heizung* heater : room.Heizkoerper()) add('H', *heater);
    return text;
}

}

TEST_F(StoreyTest, RoomsAreJoinedAndPartedAgain) {
    Draw({"aabb", "aabb", "cccc"});
    const std::string before = Text(*House);
    std::vector<PlanRoom> plan = Storey->Plan();
    Join(plan[0], plan[1]);
    plan[1].Walls.clear();
    Transaction transaction;
    Storey->SetPlan(plan);
    const Changes joined = transaction.Commit();
    EXPECT_EQ(Ask("SELECT Name, Raumflaeche FROM Raum"), "R1 34.03\nR3 16.6");
    EXPECT_EQ(Reopened(), Text(*House));
    joined.Revert();
    EXPECT_EQ(Text(*House), before);
    EXPECT_EQ(Reopened(), before);
}

TEST_F(StoreyTest, ElementsFollowTheirWalls) {
    using Plan = std::vector<PlanRoom>;
    // The first room has a window in its upper wall. A window and a door stand in the walls between both rooms. `first`
    // and `second` are the elements of the rooms after the change.
    const struct {
        const char* what;
        std::function<void(Plan&, const Guid& top)> change;
        const char *first, *second;
    } CASES[] = {
        {"one more cell beside the window", [](Plan& plan, auto&) { Join(plan[0], Cell(At(0, 2))); },
         "F 3.2, F2 3.5, T2 1", "F2 3.5, T2 1"},
        {"one more cell behind the window", [](Plan& plan, auto&) { Join(plan[0], Cell(At(1, 2))); },
         "F 1.65, F2 3.5, T2 1", "F2 3.5, T2 1"},
        {"a shorter room", [](Plan& plan, auto& top) { Resize(plan, top, 2.5_d, rechts); }, "F 2.05, F2 3.5, T2 1",
         "F2 3.5, T2 1"},
        {"a wall that is too short between its corners",
         [](Plan& plan, auto& top) { Resize(plan, top, 0.96_d, rechts); }, "F2 3.5, T2 1", "F2 3.5, T2 1"},
        {"joined rooms",
         [](Plan& plan, auto&) {
             Join(plan[0], plan[1]);
             plan.pop_back();
         },
         "F 3.2", ""},
        {"a deleted room", [](Plan& plan, auto&) { plan[1].Walls.clear(); }, "F 3.2, F 3.5", ""},
    };
    for (const auto& [what, change, first, second] : CASES) {
        SCOPED_TRACE(what);
        Storey->SetPlan({});
        Draw({"aabb", "aabb"});
        RaumFenster::Create(WallOf(Room(0), oben), 3.2_d);
        RaumFenster::Create(WallOf(Room(0), rechts), 3.5_d, &WallOf(Room(1), links));
        Tuer::Create(WallOf(Room(1), links), 1, &WallOf(Room(0), rechts));
        const std::string before = Text(*House);
        Plan plan = Storey->Plan();
        change(plan, WallOf(Room(0), oben).UUID);
        Transaction transaction;
        Storey->SetPlan(plan);
        const Changes changes = transaction.Commit();
        EXPECT_EQ(Elements(Room(0)), first);
        EXPECT_EQ(Storey->Raeume.size() > 1 ? Elements(Room(1)) : "", second);
        EXPECT_EQ(Reopened(), Text(*House));
        changes.Revert();
        EXPECT_EQ(Reopened(), before);
    }
}

TEST_F(StoreyTest, ElementsMoveAlongWithAPushedRoom) {
    Draw({"b", "a"});
    const auto window = RaumFenster::Create(WallOf(Room(1), links), 2.8_d);
    const auto heater = Heizung::Create(WallOf(Room(1), rechts), 3.5_d);
    std::vector<PlanRoom> plan = Storey->Plan();
    Resize(plan, WallOf(Room(0), links).UUID, 3, oben);
    EXPECT_TRUE(Storey->SetPlan(plan).Moved.empty());
    EXPECT_EQ(window->Along(), 3.8_d);
    EXPECT_EQ(heater->Along(), 4.5_d);
}

TEST_F(StoreyTest, HeatersStayWhenTheirWallIsOpened) {
    Draw({"ab"});
    for (const bool floor : {false, true}) {
        Heizung::FUSSBODEN_VORLAGE_ACTIVE = floor;
        Heizung::Create(WallOf(Room(0), rechts), 1);
    }
    Heizung::FUSSBODEN_VORLAGE_ACTIVE = false;
    std::vector<PlanRoom> plan = Storey->Plan();
    Join(plan[0], plan[1]);
    plan.pop_back();
    EXPECT_TRUE(Storey->SetPlan(plan).Gone.empty());
    EXPECT_EQ(Room(0).Heizkoerper().size(), 2);
}

TEST_F(StoreyTest, StoreysAreCopied) {
    Draw({"aab"});
    WallOf(Room(0), links).Angrenzart = Bauteil_Angrenzart::Erdreich;
    RaumFenster::Create(WallOf(Room(0), links), 1)->UWert = 0.8;
    Tuer::Create(WallOf(Room(0), rechts), 1, &WallOf(Room(1), links));
    Room(1).Nutzungsart = RaumNutzungsArt::Kueche;
    Room(1).Temperatur = 17;
    Room(1).Name = "Küche";
    Heizung::Create(WallOf(Room(1), unten), 5)->Leistung = 1234;

    Geschoss& above = House->AddFloorBrimova(2);
    above.Kopiere(*Storey);
    EXPECT_EQ(Ask("SELECT Name, RaumId, GeschossNr, Temperatur, Luftwechselrate, Raumflaeche, Aufstellraum FROM Raum"),
              "R1 1 1 20 0.5 8.2 1\nKüche 2 1 17 1 4 0\nR3 3 2 20 0.5 8.2 0\nR4 4 2 17 1 4 0");
    for (const std::size_t room : {0, 1}) EXPECT_EQ(Elements(above.Raeume[room]), Elements(Room(room)));
    EXPECT_EQ(above.Raeume[0].Fenster()[0]->UWert, 0.8);
    EXPECT_EQ(WallOf(above.Raeume[0], links).Angrenzart, Bauteil_Angrenzart::Aussenluft)
        << "soil lies behind a wall of an upper storey";
    EXPECT_EQ(above.Raeume[0].Fenster()[0]->Angrenzart, Bauteil_Angrenzart::Aussenluft);
    EXPECT_EQ(above.Raeume[1].Heizkoerper()[0]->Leistung, 1234);
    EXPECT_EQ(above.Raeume[1].Heizkoerper()[0]->Heizkreis, &House->Heizkreise[0]);
    EXPECT_EQ(House->Heizkreise[0].Raeume.size(), 4u);
    EXPECT_EQ(DataManager::AktuelleAnzEtagen(), 2);
    EXPECT_EQ(Reopened(), Text(*House));
}

TEST_F(StoreyTest, ASingleRoomIsCopied) {
    Draw({"ab"});
    Tuer::Create(WallOf(Room(0), rechts), 1, &WallOf(Room(1), links));
    for (const std::size_t room : {0, 1}) {
        Geschoss& above = House->AddFloorBrimova(int(room) + 2);
        const Angrenzungen before(above);
        above.Kopiere({&Room(room)});
        before.UpdateStorey();
        ASSERT_EQ(above.Raeume.size(), 1u);
        const std::vector<Tuer*> doors = above.Raeume[0].Tueren();
        ASSERT_EQ(doors.size(), 1u);
        EXPECT_FALSE(doors[0]->ZweiteWand());
        EXPECT_EQ(doors[0]->Angrenztyp, Bauteil_Angrenztyp::Aussen);
        EXPECT_EQ(WallOf(above.Raeume[0], room ? links : rechts).Angrenztyp, Bauteil_Angrenztyp::Aussen);
    }
    EXPECT_EQ(Reopened(), Text(*House));
}

TEST_F(StoreyTest, EveryChangeCanBeUndone) {
    const std::string empty = Text(*House);
    for (unsigned seed = 0; seed < 6; ++seed) {
        RandomStorey random(seed);
        std::vector<Changes> steps;
        std::mt19937 any(seed);
        for (int step = 0; step < 25; ++step) {
            SCOPED_TRACE("storey " + std::to_string(seed) + ", step " + std::to_string(step));
            random.Change();
            Transaction transaction;
            Storey->SetPlan(random.Plan);
            random.Plan = Storey->Plan();

            // Adds an element to a random wall. All elements must still stand on their walls.
            Raum& room = Room(any() % Storey->Raeume.size());
            Wand& wall = room.RaumWaende[any() % room.RaumWaende.size()];
            const PlanWall place = wall.Plan();
            Wand* behind = nullptr;
            for (const PlanRoom& other : random.Plan)
                for (const PlanWall& facing : other.Walls)
                    if (facing.Side != place.Side && SharedLength(facing, place) == place.Length())
                        behind = Record::Find<Wand>(facing.Id).Raw();
            switch (any() % 3) {
                case 0: RaumFenster::Create(wall, place.Center(), behind); break;
                case 1: Tuer::Create(wall, place.Center(), behind); break;
                default: Heizung::Create(wall, place.Center());
            }
            steps.push_back(transaction.Commit());
            for (const Raum& one : Storey->Raeume) {
                EXPECT_EQ(one.Raumflaeche, one.Outline().Area);
                for (const Wand& side : one.RaumWaende)
                    for (const Element* element : side.Elemente()) {
                        EXPECT_LE(side.Plan().Low - 0.005_d, element->Along());
                        EXPECT_GE(side.Plan().High + 0.005_d, element->Along());
                    }
            }
        }
        ASSERT_EQ(Reopened(), Text(*House));
        for (const Changes& step : steps | std::views::reverse) step.Revert();
        ASSERT_EQ(Text(*House), empty);
        ASSERT_EQ(Reopened(), empty);
    }
}

TEST_F(StoreyTest, AFailedChangeLeavesTheHouseAsItWas) {
    Draw({"aabb", "aabb"});
    RaumFenster::Create(WallOf(Room(1), oben), 6);
    Tuer::Create(WallOf(Room(1), rechts), 1);
    Heizung::Create(WallOf(Room(1), unten), 6);
    const std::string before = Text(*House);
    int heard = 0;
    const Subscription hearing = Transaction::OnCommit.Add([&] { ++heard; });

    std::vector<PlanRoom> plan = Storey->Plan();
    plan.pop_back();
    for (const std::string table : {"Fenster", "Tuer", "Heizung", "HeizkreisRaum", "Wand", "Raum"}) {
        SCOPED_TRACE(table);
        DbManager::Connection().Execute("CREATE TEMP TRIGGER Refuse BEFORE DELETE ON " + table +
                                        " BEGIN SELECT RAISE(ABORT, 'refused'); END");
        EXPECT_THROW(Storey->SetPlan(plan), SqliteException);
        DbManager::Connection().Execute("DROP TRIGGER Refuse");
        EXPECT_EQ(Text(*House), before);
        EXPECT_EQ(Reopened(), before);
    }

    // A room must not form a ring, and its parts must not meet only at a corner.
    for (const std::vector<std::string>& cells : {std::vector<std::string>{"xxx", "x x", "xxx"}, {"x ", " x"}}) {
        plan = Storey->Plan();
        plan[0] = {plan[0].Id, ::Draw(cells).Walls};
        try {
            Storey->SetPlan(plan);
            ADD_FAILURE() << "a room like this is not refused";
        } catch (const Refusal& refusal) {
            EXPECT_EQ(refusal.Text.en, "A room must not form a ring!");
        }
        EXPECT_EQ(Text(*House), before);
    }
    EXPECT_EQ(heard, 0);
    Storey->SetPlan(Storey->Plan());
    EXPECT_EQ(heard, 0);
}

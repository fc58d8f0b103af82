#include "model/Angrenzung.h"

#include "model/HouseTest.h"
#include "plan/Move.h"

namespace {

using AngrenzungTest = HouseTest;
using enum WandAusrichtung;
using enum Bauteil_Angrenztyp;
using enum Bauteil_Angrenzart;

template <class Part>
Angrenzung Of(const Part& part) {
    return {part.Angrenztyp, part.Angrenzart};
}
constexpr Angrenzung OUTSIDE{}, HEATED{Innen, beheizt}, UNHEATED{Innen, unbeheizt};

TEST_F(AngrenzungTest, AdjacenciesFollowTheRooms) {
    Draw({"a "});
    Wand& wall = WallOf(Room(0), rechts);
    const auto window = RaumFenster::Create(wall, 0.5_d), chosen = RaumFenster::Create(wall, 1.6_d);
    chosen->Angrenztyp = Innen;
    chosen->Angrenzart = unbeheizt;
    wall.UWert = 1.2;
    Draw({" b"});
    Wand& behind = WallOf(Room(1), links);
    EXPECT_EQ(Of(wall), HEATED);
    EXPECT_EQ(Of(behind), HEATED);
    EXPECT_EQ(wall.UWert, 1.2) << "the typed U-value is lost";
    EXPECT_EQ(behind.UWert, 2);
    EXPECT_EQ(Of(*window), HEATED);
    EXPECT_EQ(window->ZweiteWand(), &behind);
    EXPECT_EQ(Of(*chosen), UNHEATED);

    Storey->SetPlan({Storey->Plan()[0]});
    EXPECT_EQ(Of(wall), OUTSIDE);
    EXPECT_EQ(wall.UWert, 1.2);
    EXPECT_EQ(Of(*window), OUTSIDE);
    EXPECT_EQ(window->ZweiteWand(), nullptr);
    EXPECT_EQ(Of(*chosen), UNHEATED);

    Draw({" b"});
    Room(1).Nutzungsart = RaumNutzungsArt::unbeheizter_Nebenraum;
    EXPECT_EQ(Of(wall), UNHEATED);
    EXPECT_EQ(Of(WallOf(Room(1), links)), HEATED);
    EXPECT_EQ(Of(*window), UNHEATED);
    Room(1).Nutzungsart = RaumNutzungsArt::Wohnraum;
    EXPECT_EQ(Of(wall), HEATED);
    EXPECT_EQ(Of(*window), HEATED);
    EXPECT_EQ(Reopened(), Text(*House));
}

TEST_F(AngrenzungTest, TheEndOfAWallIsNoOuterWall) {
    Storey->SetPlan({DrawWallEnd()});
    const auto count = [&](const Angrenzung& value) { return std::ranges::count(Room(0).RaumWaende, value, Of<Wand>); };
    EXPECT_EQ(count(HEATED), 3);
    for (Wand& wall : Room(0).RaumWaende) wall.SetAngrenzung({});  // the end is an outer wall in older files
    Storey->SetPlan(Storey->Plan());
    EXPECT_EQ(count(HEATED), 3);
    Room(0).Nutzungsart = RaumNutzungsArt::unbeheizter_Nebenraum;
    EXPECT_EQ(count(UNHEATED), 3);
}

TEST_F(AngrenzungTest, AWallKeepsItsUValueWhenTheRoomBehindItIsReplaced) {
    Draw({"ab", "ab", "ab"});
    Wand& wall = WallOf(Room(0), rechts);
    wall.UWert = 0.35;
    for (const bool there : {false, true}) {
        std::vector<PlanRoom> plan{Storey->Plan()[0], Cell(At(1, 0))};
        if (there) plan.push_back(Cell({2.1_d, 4.2_d, 2.1_d, 6.3_d}));
        Storey->SetPlan(plan);
        EXPECT_EQ(Of(wall), there ? HEATED : OUTSIDE);
        EXPECT_EQ(wall.UWert, 0.35);
    }
}

TEST_F(AngrenzungTest, AWallKeepsItsUValueWhenARoomBehindPartOfItIsDeleted) {
    Draw({"ab", "ab", "a "});
    Wand& wall = WallOf(Room(0), rechts);
    ASSERT_EQ(Of(wall), HEATED);
    wall.UWert = 0.28;
    Storey->SetPlan({Storey->Plan()[0], Cell(At(1, 1))});
    EXPECT_EQ(Of(wall), OUTSIDE);
    EXPECT_EQ(wall.UWert, 0.28);
}

TEST_F(AngrenzungTest, ALengthenedWallKeepsEnteredValues) {
    Draw({"aa ", "b  "});
    Wand& above = WallOf(Room(0), oben);
    above.Angrenzart = Erdreich;
    above.UWert = 1.2;
    ASSERT_EQ(Of(WallOf(Room(0), unten)), HEATED);
    std::vector<PlanRoom> plan = Storey->Plan();
    Join(plan[0], Cell(At(2, 1)));
    Storey->SetPlan(plan);
    EXPECT_EQ(Of(WallOf(Room(0), oben)), Angrenzung(Aussen, Erdreich));
    EXPECT_EQ(WallOf(Room(0), oben).UWert, 1.2);
    EXPECT_EQ(Of(WallOf(Room(0), unten)), OUTSIDE);
    EXPECT_EQ(WallOf(Room(0), unten).UWert, double(0.4f));
}

TEST_F(AngrenzungTest, OpeningsOfOlderFilesFindTheRoomBehindThem) {
    Draw({"ab"});
    const auto door = Tuer::Create(WallOf(Room(0), rechts), 1);
    door->Angrenztyp = Aussen;
    Angrenzungen(*Storey).UpdateStorey();
    EXPECT_EQ(door->ZweiteWand(), &WallOf(Room(1), links));
    EXPECT_EQ(Of(*door), HEATED);
    door->Angrenztyp = Aussen;  // counts as the user's choice, as the room behind is known
    Angrenzungen(*Storey).UpdateStorey();
    EXPECT_EQ(Of(*door), OUTSIDE);
}

TEST_F(AngrenzungTest, ANewWindowHasTheAdjacencyOfItsWall) {
    Draw({"a"});
    Wand& wall = WallOf(Room(0), rechts);
    for (const Angrenzung& value : {OUTSIDE, Angrenzung(Aussen, Erdreich), HEATED, UNHEATED}) {
        wall.Angrenztyp = value.Typ;
        wall.Angrenzart = value.Art;
        const auto window = RaumFenster::Create(wall, 1);
        EXPECT_EQ(Of(*window), value);
        wall.Angrenztyp = value.Typ == Innen ? Aussen : Innen;
        Angrenzungen(*Storey).UpdateStorey();
        EXPECT_EQ(Of(*window), value) << "the window has changed with its wall";
    }
}

TEST_F(AngrenzungTest, ANewDoorFollowsItsWallWhateverTouchesTheCorner) {
    Draw({"ab", " c"});
    Room(2).Beheizt = false;
    Wand& wall = WallOf(Room(0), rechts);
    ASSERT_EQ(Of(wall), HEATED);
    wall.Angrenzart = unbeheizt;
    EXPECT_EQ(Of(*Tuer::Create(wall, wall.Plan().Center(), &WallOf(Room(1), links))), UNHEATED);
}

TEST_F(AngrenzungTest, ADoorStaysBetweenItsRoomsWhenOneGetsShorter) {
    Draw({"aa", "bb"});
    Wand &below = WallOf(Room(1), oben), &above = WallOf(Room(0), unten);
    const auto door = Tuer::Create(below, 3.5_d, &above);
    std::vector<PlanRoom> plan = Storey->Plan();
    Resize(plan, above.UUID, 3, rechts);
    Storey->SetPlan(plan);
    EXPECT_EQ(door->Along(), 2.6_d);
    EXPECT_EQ(door->ZweiteWand(), &WallOf(Room(0), unten));
    EXPECT_EQ(Of(*door), HEATED);
}

TEST_F(AngrenzungTest, AWallMayHaveRoomsAndTheGardenBehindIt) {
    Storey->SetPlan({Cell({0, 4, 0, 9})});
    Wand& wall = WallOf(Room(0), rechts);
    const auto early = RaumFenster::Create(wall, 8), between = RaumFenster::Create(wall, 3);
    std::vector<PlanRoom> plan = Storey->Plan();
    plan.insert(plan.end(), {Cell({4, 7, 0, 3}), Cell({4, 7, 3, 7})});
    Storey->SetPlan(plan);
    const auto late = Tuer::Create(wall, 8), cold = Tuer::Create(wall, 1, wall.Dahinter(1));
    EXPECT_EQ(Of(wall), HEATED);
    EXPECT_EQ(Of(*early), OUTSIDE);
    EXPECT_EQ(Of(*late), OUTSIDE);
    EXPECT_EQ(Of(*between), HEATED);  // its centre is at the wall between the two rooms behind

    Room(1).Beheizt = false;
    EXPECT_EQ(Of(wall), HEATED);  // like the room behind its greater part
    EXPECT_EQ(Of(*cold), UNHEATED);
    Room(2).Beheizt = false;
    EXPECT_EQ(Of(wall), UNHEATED);
}

// As in old houses, whose walls are not parallel.
TEST_F(AngrenzungTest, AStraightCorridorLiesBehindRoomsOfDifferentDepths) {
    Storey->SetPlan({Cell({0, 3, 0, 4.6_d}), Cell({3, 6, 0, 4.7_d}), Cell({6, 9, 0, 4.8_d}), Cell({0, 9, 4.8_d, 6})});
    for (const int room : {0, 1, 2}) {
        SCOPED_TRACE(room);
        const Wand& wall = WallOf(Room(room), oben);
        EXPECT_EQ(Of(wall), HEATED);
        EXPECT_EQ(wall.Dahinter(wall.Plan().Center()), &WallOf(Room(3), unten)) << "a door there leads outdoors";
    }
}

TEST_F(AngrenzungTest, AStepInAWallHasARoomBehindItOrNone) {
    const auto room = [](const PlanRect& first, const PlanRect& second) {
        PlanRoom joined = Cell(first);
        Join(joined, Cell(second));
        return joined;
    };
    for (const Decimal step : {0.05_d, 0.1_d, 0.15_d, 0.3_d}) {
        Storey->SetPlan({room({0, 3, 0, 3}, {3, 6, 0, 3 + step})});
        Wand& wall = WallOf(Room(0), links);
        ASSERT_EQ(wall.Plan().Length(), step + WALL_THICKNESS);
        EXPECT_EQ(Of(wall), OUTSIDE) << step;
        std::vector<PlanRoom> plan = Storey->Plan();
        plan.push_back(room({0, 3, 3, 6}, {3, 6, 3 + step, 6}));
        Storey->SetPlan(plan);
        EXPECT_EQ(Of(wall), HEATED) << step;
    }
}

TEST_F(AngrenzungTest, TheUserCanChooseAnyAdjacencyThatThePlanAllows) {
    const struct {
        const char* what;
        std::vector<std::string> rooms;
        Angrenzung chosen, kept;
    } CASES[] = {
        {"soil behind an outside wall", {"a "}, {Aussen, Erdreich}, {Aussen, Erdreich}},
        {"a neighbour's house", {"a "}, HEATED, HEATED},
        {"partly outside", {"ab", "a "}, {Aussen, Erdreich}, {Aussen, Erdreich}},
        {"partly inside", {"ab", "a "}, UNHEATED, UNHEATED},
        {"soil, though a room lies behind all of it", {"ab", "ab"}, {Aussen, Erdreich}, HEATED},
        {"unheated, though the room behind all of it is heated", {"ab", "ab"}, UNHEATED, UNHEATED},
    };
    for (const auto& [what, rooms, chosen, kept] : CASES) {
        Storey->SetPlan({});
        Draw(rooms);
        Wand& wall = WallOf(Room(0), rechts);
        wall.Angrenztyp = chosen.Typ;
        wall.Angrenzart = chosen.Art;
        Angrenzungen(*Storey).UpdateStorey();
        EXPECT_EQ(Of(wall), kept) << what;
    }
}

TEST_F(AngrenzungTest, AStoreroomInTheMiddleOfTheHouseMayCountAsHeated) {
    for (const std::vector<std::string>& rooms : {std::vector<std::string>{"ab", "ab"}, {"ab", "a "}}) {
        Storey->SetPlan({});
        Draw(rooms);
        Room(1).Beheizt = false;
        Wand& wall = WallOf(Room(0), rechts);
        ASSERT_EQ(Of(wall), UNHEATED);
        wall.Angrenzart = beheizt;
        Draw({"  c"});
        EXPECT_EQ(Of(wall), HEATED);
    }
}

}

#include "plan/Join.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <random>

#include "plan/Drawing.h"
#include "plan/Outline.h"

namespace {

TEST(Join, GivesTheSameWallsInAnyOrder) {
    std::vector<PlanRect> cells;
    for (const auto& [column, row] : {std::pair(0, 0), {1, 0}, {2, 0}, {0, 1}, {0, 2}, {1, 2}, {1, 3}, {4, 4}})
        cells.push_back(At(column, row));
    std::vector<PlanWall> first;
    std::mt19937 random(1);
    for (int i = 0; i < 50; ++i) {
        PlanRoom left, right;
        for (const PlanRect& cell : cells) Join(random() % 2 ? left : right, Cell(cell));
        Join(left, right);
        const std::vector<PlanWall> walls = Trace(left.Walls).Walls;
        if (first.empty()) first = walls;
        EXPECT_EQ(walls, first);
        std::ranges::shuffle(cells, random);
    }
    EXPECT_EQ(first.size(), 14u);
}

TEST(Join, KeepsOldWallsAndNamesTheReplacedOnes) {
    PlanRoom room = Cell({0, 4, 0, 3}), other = Cell({4, 7, 0, 2});
    for (PlanRoom* each : {&room, &other})
        for (PlanWall& wall : each->Walls) wall.Id = Guid::New();
    const std::vector<PlanWall> old = room.Walls, others = other.Walls;  // in the order below, right, above, left
    Join(room, other);

    const std::vector<PlanWall> walls = Trace(room.Walls).Walls;
    ASSERT_EQ(walls.size(), 6u);
    EXPECT_EQ(walls[0].ReplacedWalls, (std::vector{old[0].Id, others[0].Id}));
    EXPECT_EQ(walls[0].Length(), 7.1_d);
    EXPECT_EQ(walls[1], others[1]);
    EXPECT_EQ(walls[2], others[2]);
    EXPECT_EQ(walls[3].Low, 1.95_d);  // the rest of a wall above the opening
    EXPECT_EQ(walls[3].ReplacedWalls, std::vector{old[1].Id});
    EXPECT_EQ(walls[4], old[2]);
    EXPECT_EQ(walls[5], old[3]);
}

TEST(Plan, KnowsWhichRoomsLieSideBySide) {
    const struct {
        PlanRect other;
        bool beside;
    } CASES[] = {
        {{4, 6, 0, 3}, true},       {{4, 6, 2.8_d, 5}, true}, {{4, 6, 3, 5}, false},  // only a common corner
        {{4, 6, 2.95_d, 5}, true},                                                    // 5 cm more than a corner
        {{4.2_d, 6, 0, 3}, true},                                                     // 10 cm between the walls
        {{4.21_d, 6, 0, 3}, false},
    };
    const PlanRoom room = Cell({0, 4, 0, 3});
    for (const auto& [rect, beside] : CASES) {
        const PlanRoom other = Cell(rect);
        SCOPED_TRACE(rect.Left.ToString() + ' ' + rect.Low.ToString());
        EXPECT_EQ(AreAdjacent(room, other), beside);
        EXPECT_EQ(AreAdjacent(other, room), beside);
        EXPECT_EQ(Trace(Join({room, other}).Walls).Rings.size(), beside ? 1u : 2u);
    }
}

TEST(Join, FillsTheGapBetweenWallsBackToBack) {
    // A corridor that ends 5 cm before one room and 10 cm before the next.
    PlanRoom corridor = Cell({0, 4, 0, 4});
    Join(corridor, Cell({4.05_d, 7, 0, 2}));
    Join(corridor, Cell({4.1_d, 7, 2, 4}));
    EXPECT_EQ(Text({corridor}), Text({Cell({0, 7, 0, 4})}));
}

TEST(Join, KeepsTheEndOfAWallWhileItHasAHold) {
    const PlanRoom drawn = DrawWallEnd();
    PlanRoom room = drawn, beside = drawn;
    Shift(beside, 6.3_d, 0);
    Join(room, beside);
    EXPECT_EQ(room.Walls.size(), 12);
    Join(room, Cell({0, 6.3_d, 4.2_d, 6.3_d}));
    EXPECT_EQ(room.Walls.size(), 10) << "only the left end has lost its hold";
    EXPECT_EQ(Text({Join({drawn})}), Text({Cell({0, 6.3_d, 0, 4.2_d})})) << "it is no outer wall";

    PlanRoom longer = drawn;  // by 5 cm to the left of the end
    for (const PlanRect& cell : {PlanRect{0, 4.06_d, 4.2_d, 4.25_d}, {4.22_d, 6.3_d, 4.2_d, 6.3_d}})
        Join(longer, Cell(cell));
    EXPECT_EQ(longer.Walls.size(), 10) << "the new part stands 2 cm beside the end";

    // Two rooms above continue the wall.
    const PlanRoom left = Cell({0, 4.06_d, 4.2_d, 6.3_d}), right = Cell({4.2_d, 6.3_d, 4.2_d, 6.3_d});
    PlanRoom first = drawn, last = left;
    for (const PlanRoom& other : {left, right}) Join(first, other);
    for (const PlanRoom& other : {right, drawn}) Join(last, other);
    EXPECT_EQ(Text({first}), Text({last}));
}

TEST(Plan, FindsTheFirstWall) {
    using enum WandAusrichtung;
    const std::vector<PlanRoom> plan{Cell({0, 4, 0, 3}), Cell({4, 7, 0, 3}), Cell({9, 12, 0, 3})};
    const struct {
        Decimal x, z;
        WandAusrichtung side;
        const PlanWall* wall;
    } CASES[] = {
        {1, 1, rechts, &plan[0].Walls[1]},  // from inside a room: its own wall
        {4, 1, rechts, &plan[1].Walls[3]},  // from within a wall: the wall behind it
        {4, 1, links, &plan[0].Walls[1]},
        {7, 1, rechts, &plan[2].Walls[3]},  // from within an outer wall: the first wall across the yard
        {12, 1, rechts, nullptr},
        {1, 3, oben, nullptr},
        {8, 1, oben, nullptr},
        {1, 5, unten, &plan[0].Walls[2]},
    };
    for (const auto& [x, z, side, wall] : CASES) EXPECT_EQ(FirstWall(plan, {x, 0, z}, side), wall) << x << ' ' << z;
}

}

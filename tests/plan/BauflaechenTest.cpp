#include "plan/Bauflaechen.h"

#include <gtest/gtest.h>

#include "plan/Drawing.h"

namespace {

TEST(Bauflaechen, SurroundTheRooms) {
    const struct {
        const char* what;
        std::vector<PlanRect> rooms;
        std::vector<PlanRect> tiles;
    } CASES[] = {
        {"the first one", {}, {{-1, 1, -1, 1}}},
        {"a cell wide, from the left and from the top",
         {{0, 5, 0, 3}},
         {{0, 2, -2, 0},
          {2, 4, -2, 0},
          {4, 5, -2, 0},
          {0, 2, 3, 5},
          {2, 4, 3, 5},
          {4, 5, 3, 5},
          {-2, 0, 1, 3},
          {-2, 0, 0, 1},
          {5, 7, 1, 3},
          {5, 7, 0, 1}}},
        {"what is too narrow belongs to the one beside it",
         {{0, 2.7_d, 0, 2}},
         {{0, 2.7_d, -2, 0}, {0, 2.7_d, 2, 4}, {-2, 0, 0, 2}, {2.7_d, 4.7_d, 0, 2}}},
        {"beside a step it is the longer wall that counts",
         {{0, 2, 0, 2}, {0, 2.13_d, 2, 4}},
         {{0, 2, -2, 0}, {0, 2.13_d, 4, 6}, {-2, 0, 2, 4}, {-2, 0, 0, 2}, {2, 4, 0, 2}, {2.13_d, 4.13_d, 2, 4}}},
        {"up to the next wall",
         {{0, 2, 0, 2}, {4.7_d, 6, 0, 2}},
         {{0, 2, -2, 0},
          {4.7_d, 6, -2, 0},
          {0, 2, 2, 4},
          {4.7_d, 6, 2, 4},
          {-2, 0, 0, 2},
          {2, 4.7_d, 0, 2},
          {6, 8, 0, 2}}},
    };
    for (const auto& [what, rects, tiles] : CASES) {
        SCOPED_TRACE(what);
        std::vector<PlanRoom> plan;
        for (const PlanRect& rect : rects) plan.push_back(Cell(rect));
        std::vector<PlanRect> found = Bauflaechen(plan, 1.9_d);
        EXPECT_TRUE(std::ranges::is_permutation(found, tiles));
        if (!std::ranges::is_permutation(found, tiles))
            for (const PlanRect& tile : found)
                std::printf("%s..%s x %s..%s\n", tile.Left.ToString().c_str(), tile.Right.ToString().c_str(),
                            tile.Low.ToString().c_str(), tile.High.ToString().c_str());
    }
}

TEST(Bauflaechen, CellsOfOneSwipeEndAtACommonEdge) {
    // Two rooms side by side, 3 m and so deep, with a cell above each.
    const struct {
        Decimal deep;
        std::vector<PlanRect> beyond;
        Decimal first, second;  // how far the cells reach
    } CASES[] = {
        {3.5_d, {}, 5.5_d, 5.5_d},
        {2.25_d, {}, 5, 5},
        {3.8_d, {}, 5, 5.8_d},
        {3.5_d, {{1, 2, 5.2_d, 8}}, 5, 5.5_d},
    };
    for (const auto& [deep, beyond, first, second] : CASES) {
        std::vector<PlanRoom> plan{Cell({0, 2, 0, 3}), Cell({2, 4, 0, deep})};
        for (const PlanRect& rect : beyond) plan.push_back(Cell(rect));
        const std::vector<PlanRect> cells = Straighten({{0, 2, 3, 5}, {2, 4, deep, deep + 2}}, plan);
        EXPECT_EQ(cells, (std::vector<PlanRect>{{0, 2, 3, first}, {2, 4, deep, second}})) << deep;
    }
}

TEST(Bauflaechen, AreNoSlivers) {
    // Two measured rooms above each other, of which one is 5 cm wider.
    for (const PlanRect& tile : Bauflaechen({Cell({0, 2.55_d, 0, 3}), Cell({0, 2.5_d, 3, 6})}, 2))
        EXPECT_GE(Decimal::Min(tile.Right - tile.Left, tile.High - tile.Low), NARROWEST);
}

TEST(Bauflaechen, StayWhileTheUserDraws) {
    const std::vector<PlanRect> first = Bauflaechen({}, 2);
    std::vector<PlanRoom> drawn{Cell(first[0])};
    std::vector<PlanRect> tiles = Bauflaechen(drawn, 2, {});
    ASSERT_EQ(tiles.size(), 4u);
    const PlanRect next = tiles.back();
    tiles.pop_back();
    Join(drawn[0], Cell(next));
    const std::vector<PlanRect> more = Bauflaechen(drawn, 2, tiles);
    EXPECT_EQ(more.size(), 6u);
    EXPECT_TRUE(std::equal(tiles.begin(), tiles.end(), more.begin()));
}

}

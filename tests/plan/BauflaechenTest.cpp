#include "plan/Bauflaechen.h"

#include <gtest/gtest.h>

#include "plan/RandomStorey.h"

namespace {

TEST(Bauflaechen, SurroundTheRooms) {
    const struct {
        const char* what;
        std::vector<PlanRect> rooms;
        std::vector<PlanRect> tiles;
    } CASES[] = {
        {"an empty storey", {}, {{-1, 1, -1, 1}}},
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
        {"a remainder that is too narrow belongs to the tile beside it",
         {{0, 2.7_d, 0, 2}},
         {{0, 2.7_d, -2, 0}, {0, 2.7_d, 2, 4}, {-2, 0, 0, 2}, {2.7_d, 4.7_d, 0, 2}}},
        {"a short step gets no tile, as the longer walls have theirs",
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
        {"up to the end of the wall beside it",
         {{0, 2, 0, 4.36_d}, {2, 4, 0, 2}},
         {{0, 2, -2, 0},
          {2, 4, -2, 0},
          {0, 2, 4.36_d, 6.36_d},
          {2, 4, 2, 4.36_d},
          {-2, 0, 2.36_d, 4.36_d},
          {-2, 0, 0, 2.36_d},
          {4, 6, 0, 2}}},
        {"past a step of a few centimetres, up to the next wall",
         {{0, 3, 0, 3.16_d}, {3, 5, 0, 3}, {0, 2.75_d, 3.16_d, 5}},
         {{0, 2, -2, 0},
          {2, 4, -2, 0},
          {4, 5, -2, 0},
          {2.75_d, 5, 3.16_d, 5.16_d},
          {0, 2.75_d, 5, 7},
          {-2, 0, 3, 5},
          {-2, 0, 1, 3},
          {-2, 0, 0, 1},
          {5, 7, 1, 3},
          {5, 7, 0, 1}}},
        {"at the wall below if the remainder is narrower than the step",
         {{0, 3, 0, 3.16_d}, {3, 5, 0, 3}, {0, 2.95_d, 3.16_d, 5}},
         {{0, 2, -2, 0},
          {2, 4, -2, 0},
          {4, 5, -2, 0},
          {3, 5, 3, 5},
          {0, 2, 5, 7},
          {2, 2.95_d, 5, 7},
          {-2, 0, 3, 5},
          {-2, 0, 1, 3},
          {-2, 0, 0, 1},
          {5, 7, 1, 3},
          {5, 7, 0, 1}}},
        {"none in a gap that counts as wall",
         {{0, 2, 0, 2}, {2, 4, 0, 2.5_d}, {2.2_d, 4, 2.5_d, 4}},
         {{0, 2, -2, 0}, {2, 4, -2, 0}, {0, 2, 2, 4}, {2.2_d, 4, 4, 6}, {-2, 0, 0, 2}, {4, 6, 2, 4}, {4, 6, 0, 2}}},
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
    // Two rooms side by side, one 3 m and one `deep` m deep, with a new cell above each.
    const struct {
        Decimal deep;
        std::vector<PlanRect> beyond;
        Decimal first, second;  // the upper edges of both cells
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

// Checks that nothing overlaps, that a tile lies beside each free piece of wall, and that a tile is narrower than
// MIN_ROOM_WIDTH only between neighbours.
void ExpectWhole(const std::vector<PlanRoom>& plan, const std::vector<PlanRect>& tiles) {
    std::vector<PlanRect> taken = tiles;
    for (const PlanRoom& room : plan)
        for (const PlanRect& rect : Floor(room)) taken.push_back(rect);
    for (const PlanRect& tile : tiles) {
        const auto isFree = [&](const PlanRect& rect) {
            return std::ranges::none_of(taken,
                                        [&](const auto& other) { return other != tile && Overlap(rect, other); });
        };
        EXPECT_TRUE(isFree(tile));
        const auto [left, right, low, high] = tile;
        const Decimal width = MIN_ROOM_WIDTH - (right - left), depth = MIN_ROOM_WIDTH - (high - low);
        const bool between =
            (width > 0 && !isFree({left - width, right, low, high}) && !isFree({left, right + width, low, high})) ||
            (depth > 0 && !isFree({left, right, low - depth, high}) && !isFree({left, right, low, high + depth}));
        EXPECT_TRUE((width <= 0 && depth <= 0) || between) << left << ".." << right << " x " << low << ".." << high;
    }
    constexpr Decimal STEP = 0.1_d;
    for (const PlanWall& wall : Join(plan).Walls) {
        Decimal bare;
        for (Decimal along = wall.Low + WALL_THICKNESS; along < wall.High - HALF_WALL_THICKNESS; along += STEP) {
            const Decimal away = BACK_TO_BACK + 0.01_d;
            const Vector3d outside = wall.At(along, wall.FacesUpOrRight() ? wall.Line + away : wall.Line - away);
            const bool isTaken = std::ranges::any_of(taken, [&](const PlanRect& rect) {
                return rect.Left <= outside.x && outside.x <= rect.Right && rect.Low <= outside.z &&
                       outside.z <= rect.High;
            });
            bare = isTaken ? 0 : bare + STEP;
            ASSERT_LE(bare, MIN_ROOM_WIDTH) << "beside " << outside.x << ' ' << outside.z;
        }
    }
}

TEST(Bauflaechen, TakeAllThatIsFree) {
    const std::vector<PlanRect> CASES[] = {
        {{0, 2.55_d, 0, 3}, {0, 2.5_d, 3, 6}},   // one room is 5 cm wider
        {{0, 2, 0, 2}, {2.22_d, 4.22_d, 0, 2}},  // a gap that is narrower than any other tile
        // Three rooms around a corner, measured a little smaller than drawn.
        {{0, 4.15_d, 0.05_d, 4.2_d}, {4.2_d, 8.4_d, 0, 4.2_d}, {0, 4.2_d, -2.1_d, -0.05_d}},
        // The middle one of three rooms is the least deep, and both rooms above the others are narrower than those.
        {{0, 2, 0, 2.05_d}, {2, 4, 0, 2}, {4, 6, 0, 2.08_d}, {0, 1.7_d, 2.05_d, 4}, {4.3_d, 6, 2.08_d, 4}},
        // Beside the tile at one wall, there is no space for a tile at the next wall.
        {{-0.82_d, 1.05_d, -1.05_d, 1.05_d}, {-3.15_d, -0.82_d, -2.49_d, 0.73_d}, {-3.15_d, -0.87_d, -4.59_d, -2.49_d}},
    };
    for (const std::vector<PlanRect>& rects : CASES) {
        std::vector<PlanRoom> plan;
        for (const PlanRect& rect : rects) plan.push_back(Cell(rect));
        ExpectWhole(plan, Bauflaechen(plan, 2));
    }
    for (unsigned seed = 0; seed < 20; ++seed) {
        RandomStorey storey(seed);
        for (int step = 0; step < 60; ++step) {
            SCOPED_TRACE("storey " + std::to_string(seed) + ", step " + std::to_string(step));
            storey.Change();
            Name(storey.Plan);
            if (step % 10 != 9) continue;
            std::vector<PlanRect> tiles = Bauflaechen(storey.Plan, 2);
            ExpectWhole(storey.Plan, tiles);
            std::vector<PlanRoom> drawn = storey.Plan;
            drawn.push_back(Cell(tiles.back()));
            tiles.pop_back();
            ExpectWhole(drawn, Bauflaechen(drawn, 2, tiles));
        }
    }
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

TEST(Bauflaechen, FitAlongAWall) {
    const struct {
        Decimal length, grid;
        int count;
        Decimal rest;
    } CASES[] = {{5, 2, 2, 0.7_d}, {4.3_d, 2, 2, 0}, {4.2_d, 2, 1, 2}, {5, 1, 4, 0.5_d}, {1, 2, 0, 1}, {0, 2, 0, 0}};
    for (const auto& [length, grid, count, rest] : CASES) {
        Decimal left;
        EXPECT_EQ(AnzahlBauflaechenAnWand(length, grid, left), count) << length;
        EXPECT_EQ(left, rest) << length;
    }
}

// Cells of an L-shaped room, and what its walls make of them.
TEST(Bauflaechen, CellsOfARoomHaveCategories) {
    const PlanRoom room = Join(std::vector{Cell({0, 6, 0, 2}), Cell({0, 2, 2, 6})});
    const std::pair<PlanRect, TeilraumKategorie> CASES[] = {
        {{0, 2, 0, 2}, TeilraumKategorie::EckeUntenLinks}, {{2, 4, 0, 2}, TeilraumKategorie::WandObenUnten},
        {{4, 6, 0, 2}, TeilraumKategorie::LinksOffen},     {{0, 2, 2, 4}, TeilraumKategorie::WandRechtsLinks},
        {{0, 2, 4, 6}, TeilraumKategorie::UntenOffen},     {{0, 1, 0, 1}, TeilraumKategorie::EckeUntenLinks},
        {{0.5_d, 1, 0.5_d, 1}, TeilraumKategorie::Frei},
    };
    for (const auto& [cell, kategorie] : CASES) EXPECT_EQ(analyseTeilraumtyp(room, cell), kategorie) << cell.Left;
}

}

#include "plan/Outline.h"

#include <gtest/gtest.h>

#include "plan/Drawing.h"
#include "plan/PointString.h"

namespace {

TEST(Outline, FollowsTheCells) {
    const struct {
        std::vector<std::string> cells;
        std::size_t walls;
        const char* area;  // null: the cells form no valid room
    } CASES[] = {
        {{"x"}, 4, "4"},
        {{"xxx"}, 4, "12.4"},
        {{"x ", "xx"}, 6, "12.4"},
        {{" x ", "xxx", " x "}, 12, "20.8"},
        {{"xxx", "x x", "xxx"}, 8, nullptr},   // a ring
        {{"x ", " x"}, 8, nullptr},            // parts that meet only at a corner
        {{"xxx", "x x", "xx "}, 10, nullptr},  // a ring that is closed only at a corner
    };
    for (const auto& [cells, walls, area] : CASES) {
        SCOPED_TRACE(cells.front());
        const PlanRoom room = Draw(cells);
        const PlanOutline outline = Trace(room.Walls);
        EXPECT_EQ(room.Walls.size(), walls);
        EXPECT_EQ(outline.Valid(), area != nullptr);
        if (area) {
            EXPECT_EQ(outline.Area, *Decimal::Parse(area));
        }
    }
}

TEST(Outline, BeginsBelowAndGoesRound) {
    using enum WandAusrichtung;
    const PlanOutline outline = Trace(Draw({"x ", "xx"}).Walls);
    std::vector<WandAusrichtung> sides;
    for (const PlanWall& wall : outline.Walls) sides.push_back(wall.Side);
    EXPECT_EQ(sides, (std::vector{unten, rechts, oben, rechts, oben, links}));
    const Decimal low = -0.05_d, middle = 2.15_d, high = 4.25_d;
    EXPECT_EQ(
        outline.Corners,
        (std::vector<Vector3d>{
            {high, 0, low}, {high, 0, middle}, {middle, 0, middle}, {middle, 0, high}, {low, 0, high}, {low, 0, low}}));
}

TEST(Outline, CanBeReadFromItsText) {
    const PlanOutline outline = Trace(Draw({"xxx", "x x", "xxx"}).Walls);  // around a courtyard
    const std::string text = outline.PointData();
    EXPECT_TRUE(text.ends_with("\n\n4.15;4.15\n4.15;2.15\n2.15;2.15\n2.15;4.15\n4.15;4.15\n")) << text;
    const auto rings = PointString::Rings(text);
    ASSERT_EQ(rings.size(), 2);
    EXPECT_EQ(rings[0], std::vector(outline.Corners.begin(), outline.Corners.begin() + 4));
    EXPECT_EQ(rings[1], std::vector(outline.Corners.begin() + 4, outline.Corners.end()));

    const std::vector<std::vector<Vector3d>> read{{{1, 2, 0}, {1.5_d, 0, -2}}, {{3, 0, 4}}};
    EXPECT_EQ(PointString::Rings("\n 1; 2 \r\n1.5;-2\r\n \r\n\n\t3\t4\n\n"), read);

    PointString ring, again;
    ring.setPoints({{1, 0, 2}, {3, 0, 2}, {3, 0, 4}});
    again.setPoints(ring.Points);
    EXPECT_EQ(again.PointStr(), ring.PointStr());
}

TEST(Plan, FillsARoomWithRectangles) {
    const PlanRoom room = Draw({"xxx", "x x"});
    EXPECT_EQ(Floor(room), (std::vector<PlanRect>{At(0, 0), At(2, 0), {0, 6.3_d, 2.1_d, 4.2_d}}));
    EXPECT_TRUE(Contains(room, {1, 0, 1}));
    EXPECT_FALSE(Contains(room, {3, 0, 1}));
    EXPECT_TRUE(Contains(room, {3, 0, 3}));
    EXPECT_FALSE(Contains(room, {7, 0, 3}));
}

TEST(Outline, NeedsEveryWall) {
    PlanRoom room = Draw({"x ", "xx"});
    for (std::size_t i = 0; i < room.Walls.size(); ++i) {
        std::vector<PlanWall> walls = room.Walls;
        walls.erase(walls.begin() + std::ptrdiff_t(i));
        EXPECT_FALSE(Trace(walls).Valid());
    }
    EXPECT_FALSE(Trace({}).Valid());
    room.Walls[0].High += 0.001_d;
    EXPECT_FALSE(Trace(room.Walls).Valid());
}

}

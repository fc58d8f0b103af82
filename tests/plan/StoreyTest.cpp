// Storeys as users make them: rooms drawn on tiles, joined, lengthened and shortened in any order.

#include "plan/RandomStorey.h"

namespace {

// The area up to the centre lines of the walls, so that the areas of adjacent rooms add up.
Decimal WholeArea(const PlanRoom& room) {
    Decimal area;
    for (const PlanWall& wall : room.Walls)
        if (wall.AlongX()) area += (wall.FacesUpOrRight() ? wall.Line : -wall.Line) * (wall.Length() - WALL_THICKNESS);
    return area;
}

TEST(Storey, StaysWholeWhateverTheUserDoes) {
    int lengthened = 0;
    for (unsigned seed = 0; seed < 40; ++seed) {
        RandomStorey storey(seed);
        for (int step = 0; step < 60; ++step) {
            SCOPED_TRACE("storey " + std::to_string(seed) + ", step " + std::to_string(step));
            storey.Change();
            Name(storey.Plan);
            Decimal area;
            for (const PlanRoom& room : storey.Plan) {
                ASSERT_TRUE(Trace(room.Walls).Valid());
                ASSERT_GT(WholeArea(room), 0);
                for (const PlanWall& wall : room.Walls) ASSERT_GT(wall.Length(), 0.2_d);
                area += WholeArea(room);
                Decimal floor;
                for (const PlanRect& rect : Floor(room)) floor += (rect.Right - rect.Left) * (rect.High - rect.Low);
                ASSERT_EQ(floor, WholeArea(room));
            }
            const PlanRoom outline = Join(storey.Plan);
            ASSERT_TRUE(Trace(outline.Walls).Closed);
            ASSERT_GE(WholeArea(outline), area);  // the outline includes gaps between rooms
        }
        // Each point lies in one room at most, and in the outline if it lies in a room.
        const PlanRoom outline = Join(storey.Plan);
        for (Decimal x = -15.003_d; x < 15; x += 0.7_d)
            for (Decimal z = -15.003_d; z < 15; z += 0.7_d) {
                const auto rooms = std::ranges::count_if(storey.Plan, [&](const PlanRoom& room) {
                    return Contains(room, {x, 0, z});
                });
                const bool between = std::ranges::any_of(storey.Plan, [&](const PlanRoom& room) {
                    return Contains(room, {x + WALL_THICKNESS, 0, z}) || Contains(room, {x, 0, z + WALL_THICKNESS});
                });
                ASSERT_LE(rooms, int(Contains(outline, {x, 0, z}))) << seed << ": " << x << ' ' << z;
                ASSERT_GE(rooms + between, int(Contains(outline, {x, 0, z}))) << seed << ": " << x << ' ' << z;
            }
        lengthened += storey.Lengthened;
    }
    EXPECT_GT(lengthened, 500);
}

}

// Storeys as users make them: rooms drawn on tiles, joined, lengthened and shortened in any order.

#include <gtest/gtest.h>

#include <random>

#include "plan/Bauflaechen.h"
#include "plan/Drawing.h"
#include "plan/Move.h"
#include "plan/Refusal.h"

namespace {

class Storey {
public:
    explicit Storey(unsigned seed) : m_random(seed), m_grid(seed % 2 + 1) {}

    void Change() {
        const int what = Any(10);
        if (what < 3 || Plan.size() < 2)
            Draw();
        else if (what < 4)
            JoinTwo();
        else
            Lengthen();
        Name(Plan);
    }

    std::vector<PlanRoom> Plan;
    int Lengthened = 0;

private:
    int Any(std::size_t count) { return int(m_random() % count); }

    void Draw() {
        const std::vector<PlanRect> tiles = Bauflaechen(Plan, m_grid);
        const PlanRoom cell = Cell(tiles[std::size_t(Any(tiles.size()))]);
        const std::size_t room = std::size_t(Any(Plan.size() + 2));
        if (room >= Plan.size())
            Plan.push_back(cell);
        else if (Touch(Plan[room], cell))
            Replace(room, cell);
    }
    void JoinTwo() {
        const std::size_t a = std::size_t(Any(Plan.size())), b = std::size_t(Any(Plan.size()));
        if (a != b && Touch(Plan[a], Plan[b]) && Replace(a, Plan[b])) Plan.erase(Plan.begin() + std::ptrdiff_t(b));
    }
    bool Replace(std::size_t room, const PlanRoom& other) {
        PlanRoom joined = Plan[room];
        Join(joined, other);
        const bool valid = Trace(joined.Walls).Valid();
        if (valid) Plan[room] = joined;
        return valid;
    }
    void Lengthen() {
        const PlanRoom& room = Plan[std::size_t(Any(Plan.size()))];
        const PlanWall wall = room.Walls[std::size_t(Any(room.Walls.size()))];
        const bool up = Any(2);
        const WandAusrichtung towards = wall.AlongX() ? (up ? WandAusrichtung::rechts : WandAusrichtung::links)
                                                      : (up ? WandAusrichtung::oben : WandAusrichtung::unten);
        // In centimetres, and often just as far as another wall.
        const Decimal more = Any(2) ? Decimal(Any(300) - 150) / 100 : m_grid + THICK;
        const std::vector<PlanRoom> before = Plan;
        try {
            Resize(Plan, wall.Id, Decimal::Max(0, wall.Length() - 0.2_d + more), towards);
            ++Lengthened;
        } catch (const Refusal&) {
            EXPECT_EQ(Plan, before);
        }
    }

    std::mt19937 m_random;
    Decimal m_grid;
};

// Of the room up to the middles of its walls, so that the areas of rooms side by side add up.
Decimal WholeArea(const PlanRoom& room) {
    Decimal area;
    for (const PlanWall& wall : room.Walls)
        if (wall.AlongX()) area += (wall.Upwards() ? wall.Line : -wall.Line) * (wall.Length() - THICK);
    return area;
}

TEST(Storey, StaysWholeWhateverTheUserDoes) {
    int lengthened = 0;
    for (unsigned seed = 0; seed < 40; ++seed) {
        Storey storey(seed);
        for (int step = 0; step < 60; ++step) {
            SCOPED_TRACE("storey " + std::to_string(seed) + ", step " + std::to_string(step));
            storey.Change();
            Decimal area;
            for (const PlanRoom& room : storey.Plan) {
                ASSERT_TRUE(Trace(room.Walls).Valid());
                ASSERT_GT(WholeArea(room), 0);
                area += WholeArea(room);
                Decimal floor;
                for (const PlanRect& rect : Floor(room)) floor += (rect.Right - rect.Left) * (rect.High - rect.Low);
                ASSERT_EQ(floor, WholeArea(room));
            }
            const PlanRoom outline = Join(storey.Plan);
            ASSERT_TRUE(Trace(outline.Walls).Closed);
            ASSERT_EQ(WholeArea(outline), area);
        }
        // No point lies in two rooms, and the outline holds those that lie in one.
        const PlanRoom outline = Join(storey.Plan);
        for (Decimal x = -15.003_d; x < 15; x += 0.7_d)
            for (Decimal z = -15.003_d; z < 15; z += 0.7_d) {
                const auto rooms = std::ranges::count_if(storey.Plan, [&](const PlanRoom& room) {
                    return Contains(room, {x, 0, z});
                });
                ASSERT_EQ(rooms, int(Contains(outline, {x, 0, z}))) << seed << ": " << x << ' ' << z;
            }
        lengthened += storey.Lengthened;
    }
    EXPECT_GT(lengthened, 500);
}

}

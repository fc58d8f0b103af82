#include "plan/Mend.h"

#include "plan/RandomStorey.h"

namespace {

// As files have it that don't say where it stands.
void LosePlace(PlanWall& wall) {
    const Decimal half = wall.Length() / 2;
    wall.Line = 0;
    wall.Low = -half;
    wall.High = half;
}

std::vector<Decimal> Lengths(const std::vector<PlanRoom>& plan) {
    std::vector<Decimal> lengths;
    for (const PlanRoom& room : plan)
        for (const PlanWall& wall : room.Walls) lengths.push_back(wall.Length());
    return lengths;
}

}

TEST(Mend, PutsBackWhatIsWrongAndNothingElse) {
    for (unsigned seed = 0; seed < 60; ++seed) {
        SCOPED_TRACE(seed);
        RandomStorey storey(seed);
        for (int i = 0; i < 25; ++i) {
            storey.Change();
            Name(storey.Plan);
        }
        for (PlanRoom& room : storey.Plan) room.Walls = Trace(room.Walls).Walls;  // as they are stored
        std::vector<PlanRoom> plan = storey.Plan;
        EXPECT_FALSE(Mend(plan));
        EXPECT_EQ(plan, storey.Plan);

        std::vector<PlanWall>& walls = plan[seed % plan.size()].Walls;
        LosePlace(walls[seed % walls.size()]);
        Mend(plan);
        EXPECT_EQ(plan, storey.Plan);

        const std::vector<PlanWall> once = walls;
        for (const PlanWall& wall : once) walls.insert(walls.begin() + seed % 4, wall)->Id = Guid::New();
        EXPECT_TRUE(Mend(plan));
        EXPECT_EQ(Trace(walls).Walls.size(), once.size()) << "no wall stands there twice";

        plan = storey.Plan;
        for (PlanRoom& room : plan) std::ranges::for_each(room.Walls, LosePlace);
        EXPECT_TRUE(Mend(plan));
        EXPECT_EQ(Lengths(plan), Lengths(storey.Plan)) << "the rooms keep their shape";
        for (const PlanRoom& room : plan) EXPECT_TRUE(Trace(room.Walls).Valid());
    }
}

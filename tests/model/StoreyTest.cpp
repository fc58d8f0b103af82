#include "HouseTest.h"

TEST_F(HouseTest, RoomsAreJoinedAndPartedAgain) {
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
    joined.TakeBack();
    EXPECT_EQ(Text(*House), before);
    EXPECT_EQ(Reopened(), before);
}

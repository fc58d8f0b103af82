#include "energy/PlanShapes.h"

#include <gtest/gtest.h>

namespace {

constexpr HouseTypes ALL[] = {HouseTypes::R_House, HouseTypes::T_House, HouseTypes::L_House, HouseTypes::U_House};

double LengthOf(const PlanShape& plan, std::string_view sides) {
    double sum = 0;
    for (const char side : sides) sum += plan[side].Length;
    return sum;
}

}

// Checks that the table of shapes is consistent. A slanted wall or a misplaced wing would be seen on the screen, but a
// wrong sum of lengths would only falsify the calculation.
TEST(PlanShapesTest, WallsCloseAroundTheirWingsAndNewHousesAddUp) {
    for (const HouseTypes type : ALL) {
        const PlanShape& plan = PlanShape::Of(type);
        SCOPED_TRACE(int(type));
        for (const PlanShape::Side& side : plan.Sides)
            if (!side.SumOf.empty()) {
                EXPECT_EQ(side.Length, LengthOf(plan, side.SumOf)) << side.Letter;
            }
        for (const PlanShape::Wall& wall : plan.Walls()) {
            EXPECT_TRUE(wall.From.x == wall.To.x || wall.From.y == wall.To.y) << wall.Side;
            const vec2 middle = (wall.From + wall.To) * 0.5f;
            const auto isInside = [&](vec2 point) {
                return std::ranges::any_of(plan.Wings, [&](const PlanShape::Wing& wing) {
                    return glm::all(glm::lessThan(wing.Low, point)) && glm::all(glm::lessThan(point, wing.High));
                });
            };
            EXPECT_TRUE(isInside(middle - wall.Outwards() * 0.1f)) << wall.Side;
            EXPECT_FALSE(isInside(middle + wall.Outwards() * 0.1f)) << wall.Side;
        }
    }
}

TEST(PlanShapesTest, NeighboursTouchTheOutermostSides) {
    const struct {
        HouseTypes type;
        char left, right;
    } CASES[] = {{HouseTypes::R_House, 'B', 'D'},
                 {HouseTypes::T_House, 'B', 'H'},
                 {HouseTypes::L_House, 'D', 'B'},
                 {HouseTypes::U_House, 'B', 'H'},
                 {HouseTypes::Benutzerdefiniert, 'B', 'H'}};
    for (const auto& [type, left, right] : CASES) {
        EXPECT_EQ(PlanShape::Of(type).TouchedBy(NebengebaeudeTyp::Left), left);
        EXPECT_EQ(PlanShape::Of(type).TouchedBy(NebengebaeudeTyp::Right), right);
    }
}

TEST(PlanShapesTest, RoofsEndInGablesAndSlopes) {
    using enum Dachtypen;
    const struct {
        HouseTypes type;
        Dachtypen roof;
        const char *gables, *slopes;
    } CASES[] = {
        {HouseTypes::R_House, Satteldach, "DB", "AC"},    {HouseTypes::T_House, Krueppelwalmdach, "EHB", "ACDFG"},
        {HouseTypes::L_House, Satteldach, "ABD", "BCEF"}, {HouseTypes::U_House, Satteldach, "CGHB", "ABDEFH"},
        {HouseTypes::R_House, Schraegdach, "DAB", "C"},   {HouseTypes::R_House, Walmdach, "", "AC"},
        {HouseTypes::L_House, Schraegdach, "EFBCD", "E"}, {HouseTypes::R_House, Flachdach, "", ""}};
    for (const auto& [type, roof, gables, slopes] : CASES) {
        EXPECT_EQ(PlanShape::Of(type).Gables(roof), gables);
        EXPECT_EQ(PlanShape::Of(type).Slopes(roof), slopes);
    }
}

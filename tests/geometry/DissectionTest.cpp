#include "geometry/Dissection.h"

#include <gtest/gtest.h>

#include "plan/PointString.h"
#include "plan/RandomStorey.h"

void PrintTo(const PlanRect& r, std::ostream* out) {
    *out << r.Left << ".." << r.Right << ' ' << r.Low << ".." << r.High;
}

namespace {

std::vector<PlanRect> Dissect(const std::string& outline) {
    return MinimumDissectionIntoRectanglesOfARectilinearPolygon(outline);
}

TEST(Dissection, SurroundsASquareHouse) {
    const std::string around = "-2;6\n6;6\n6;-2\n-2;-2\n-2;6\n\n";
    const Decimal low = -0.05_d, high = 4.05_d;
    EXPECT_EQ(Dissect(around + "0;4\n4;4\n4;0\n0;0\n0;4\n"),
              (std::vector<PlanRect>{
                  {low, high, high, 6}, {high, 6, low, high}, {low, high, -2, low}, {-2, low, low, high}}));
    EXPECT_EQ(Dissect(around + "0;0\n4;0\n4;4\n0;4\n0;0\n"), (std::vector<PlanRect>{{0.05_d, 3.95_d, 0.05_d, 3.95_d}}))
        << "anticlockwise: the inside";
    EXPECT_TRUE(Dissect(around).empty());
    EXPECT_TRUE(Dissect("").empty());
}

// All space beside the outer walls of a storey belongs to exactly one rectangle, and none lies within the rooms.
TEST(Dissection, AdjoinsAllWallsOnce) {
    for (unsigned seed = 0; seed < 60; ++seed) {
        RandomStorey storey(seed);
        for (int i = 0; i < 12; ++i) {
            storey.Change();
            Name(storey.Plan);
        }
        const PlanRoom house = Join(storey.Plan);
        PointString text;
        text.setPoints({{-100, 0, -100}, {100, 0, -100}, {100, 0, 100}, {-100, 0, 100}});
        for (std::vector<Vector3d>& ring : PointString::Rings(Trace(house.Walls).PointData())) {
            std::ranges::reverse(ring);
            text.addString("\n");
            text.setPoints(ring);
        }
        const std::vector<PlanRect> rects = Dissect(text.PointStr());
        SCOPED_TRACE(Text({house}) + testing::PrintToString(rects));

        for (std::size_t i = 0; i < rects.size(); ++i) {
            for (std::size_t j = 0; j < i; ++j) ASSERT_FALSE(Overlap(rects[i], rects[j])) << i << ' ' << j;
            for (const PlanRect& floor : Floor(house)) ASSERT_FALSE(Overlap(rects[i], floor)) << i;
        }
        for (const PlanWall& wall : house.Walls) {
            const Decimal beside = wall.FacesUpOrRight() ? wall.Line + 0.101_d : wall.Line - 0.101_d;
            Decimal covered;
            for (const PlanRect& rect : rects) {
                Interval along{rect.Left, rect.Right}, across{rect.Low, rect.High};
                if (!wall.AlongX()) std::swap(along, across);
                if (across.Low < beside && beside < across.High)
                    covered += Decimal::Max(0, Common({wall.Low, wall.High}, along).Length());
            }
            EXPECT_GE(covered, wall.Length() - 0.3_d) << wall.Line;
        }
    }
}

}

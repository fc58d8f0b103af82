#include <gtest/gtest.h>

#include "geometry/Algorithms.h"

void PrintTo(const PlanRect& r, std::ostream* out);
void PrintTo(const PlanRect& r, std::ostream* out) { *out << r.x << ' ' << r.y << ' ' << r.width << ' ' << r.height; }

namespace {

std::vector<PlanRect> Dissect(const char* points) {
    const auto rects = Algorithms::MinimumDissectionIntoRectanglesOfARectilinearPolygon(points);
    return {rects.begin(), rects.end()};
}

TEST(Dissection, SurroundsASquareHouse) {
    const auto rects = Dissect("-2;6\n6;6\n6;-2\n-2;-2\n-2;6\n\n0;4\n4;4\n4;0\n0;0\n0;4\n");
    const std::vector<PlanRect> expected = {
        {-0.05f, 6, 4.1f, 1.95f}, {4.05f, 4.05f, 1.95f, 4.1f}, {-0.05f, -0.05f, 4.1f, 1.95f}, {-2, 4.05f, 1.95f, 4.1f}};
    EXPECT_EQ(rects, expected);
}

}

#include "geometry/Line.h"

#include <gtest/gtest.h>

namespace {

Line L(const Decimal& x1, const Decimal& z1, const Decimal& x2, const Decimal& z2) {
    return {{x1, 0, z1}, {x2, 0, z2}};
}

TEST(Line, MeetsOthersInAnyDirection) {
    const struct {
        Line a, b;
        std::optional<Vector3d> meet;
    } cases[] = {
        {L(0, 0, 4, 0), L(1, -1, 1, 1), Vector3d(1, 0, 0)},
        {L(0, 0, 4, 4), L(4, 4, 9, 0), Vector3d(4, 0, 4)},  // at an end
        {L(0, 0, 4, 0), L(5, -1, 5, 1), std::nullopt},      // beyond an end
        {L(0, 0, 4, 0), L(2, 0, 6, 0), std::nullopt},       // on one line
    };
    for (const auto& [a, b, meet] : cases) EXPECT_EQ(Intersection(a, b), meet) << a.Start << b.Start;
}

}

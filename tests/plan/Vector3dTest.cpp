#include "plan/Vector3d.h"

#include <gtest/gtest.h>

TEST(Vector3d, HasADirection) {
    EXPECT_EQ(Vector3d::Normalize({0, 0, -7.35_d}), Vector3d::back);
    EXPECT_EQ(Vector3d::Normalize({0.00001_d, 0, 0}), Vector3d::right);
    EXPECT_EQ(Vector3d::Normalize({0.000001_d, 0, 0}), Vector3d::zero);
    EXPECT_EQ(Vector3d::Cross(Vector3d::right, Vector3d::forward), Vector3d::down);
    EXPECT_EQ(Vector3d::right.CrossInPlan(Vector3d::forward), 1);
    EXPECT_EQ(Vector3d(vec3(0.1f, 2.8f, 4.05f - 0.1f)), Vector3d(0.1_d, 2.8_d, 3.95_d)) << "without rounding errors";
}

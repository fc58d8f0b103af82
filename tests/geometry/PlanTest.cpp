#include <gtest/gtest.h>

#include "core/Extensions.h"
#include "geometry/CustomRect.h"
#include "geometry/Helper3D.h"
#include "geometry/MathHelper.h"
#include "geometry/PointString.h"

namespace {

Vector3d P(const Decimal& x, const Decimal& z) { return {x, 0, z}; }
Line L(const Decimal& x1, const Decimal& z1, const Decimal& x2, const Decimal& z2) { return {P(x1, z1), P(x2, z2)}; }

TEST(Vector3d, IsExact) {
    EXPECT_EQ(Vector3d(1.0_d, 2, 3), Vector3d(1, 2.00_d, 3));
    EXPECT_NE(Vector3d(1, 2, 3), Vector3d(1.0000000001_d, 2, 3));
    EXPECT_EQ(std::hash<Vector3d>()({1.0_d, 2, 3}), std::hash<Vector3d>()({1, 2.00_d, 3}));
    EXPECT_EQ(Vector3d(vec3(0.1f, 2.8f, 4.05f - 0.1f)), Vector3d(0.1_d, 2.8_d, 3.95_d));
    EXPECT_EQ(Vector3d::Distance(P(0.1_d, 0), P(0.4_d, 0.4_d)), 0.5_d);
    EXPECT_EQ(Vector3d::Normalize(P(0, -7.35_d)), Vector3d::back);
    EXPECT_EQ(Vector3d::Normalize(P(0.000001_d, 0)), Vector3d::zero);
    EXPECT_EQ(P(1, 0).CrossInPlan(P(0, 1)), 1);
    EXPECT_EQ(Vector3d::Cross(Vector3d::forward, Vector3d::right), Vector3d(0, 1, 0));
    EXPECT_EQ(Vector3d(1.5_d, 0, 12345.6_d).ToString(), "(1.5, 0, 1.235E+04)");
    EXPECT_EQ(addToYAxis(Vector3d(1, 0.1_d, 1), 0.2_d), Vector3d(1, 0.3_d, 1));
}

TEST(PointString, ClosesItsRings) {
    PointString points;
    points.setPoints({P(1.50_d, 0), P(0, -2), P(3, 3)});
    points.addString("\n");
    points.addPoint(7, 8);
    EXPECT_EQ(points.PointStr(), "1.50;0\n0;-2\n3;3\n1.50;0\n\n7;8\n");
    points.setPoints(points.Points);
    EXPECT_EQ(points.Points.size(), 6u);
}

TEST(MathHelper, FindsPointsOnEdges) {
    const struct {
        Vector3d point;
        Line line;
        bool on;
    } cases[] = {
        {P(1, 5), L(1, 0, 1, 5), true},
        {P(1.000001_d, 2), L(1, 0, 1, 5), false},  // beside a line along an axis nothing is tolerated
        {P(1, 5.000001_d), L(1, 0, 1, 5), false},
        {P(3, 2), L(5, 2, 0, 2), true},
        {P(1, 1), L(0, 0, 3, 3), true},
        {P(1, 1.01_d), L(0, 0, 3, 3), false},
    };
    for (const auto& [point, line, on] : cases) EXPECT_EQ(MathHelper::PointOnEdge(point, line), on) << point;
}

TEST(MathHelper, FindsWhereLinesMeet) {
    using namespace MathHelper;
    EXPECT_EQ(LineSegementsIntersect(P(-1, 0), P(1, 0), P(0, -1), P(0, 1)), P(0, 0)) << "the origin is a crossing, too";
    EXPECT_EQ(LineSegementsIntersect(P(0, 0), P(4, 4), P(4, 4), P(9, 0)), P(4, 4)) << "ends count";
    EXPECT_FALSE(LineSegementsIntersect(P(0, 0), P(4, 0), P(5, -1), P(5, 1)));
    EXPECT_FALSE(LineSegementsIntersect(P(0, 0), P(4, 0), P(2, 0), P(6, 0)));
    EXPECT_TRUE(LineSegementsIntersect(P(0, 0), P(4, 0), P(2, 0), P(6, 0), true));
    EXPECT_FALSE(LineSegementsIntersect(P(0, 0), P(4, 0), P(5, 0), P(6, 0), true));
    EXPECT_EQ(LineLineIntersection(P(0, 1), Vector3d::right, P(7, 9), Vector3d::forward), P(7, 1));
    EXPECT_FALSE(LineLineIntersection(P(0, 1), Vector3d::right, P(7, 9), Vector3d::left));
    EXPECT_EQ(LineLineIntersectionStraight(P(0, 1), P(4, 1), P(2, 0), P(2, 3)), P(2, 1));
    EXPECT_FALSE(LineLineIntersectionStraight(P(0, 1), P(4, 1), P(2, 1), P(2, 3))) << "touching does not count";

    EXPECT_EQ(Schnittwinkel(L(0, 0, 0, 4), L(0, 4, 4, 4)).Angle, 90);
    EXPECT_EQ(Schnittwinkel(L(0, 0, 4, 0), L(4, 0, 4, 4)).Angle, 270);
    EXPECT_EQ(Schnittwinkel(L(0, 0, 4, 0), L(4, 0, 4, 4)).Point, P(4, 0));
    EXPECT_EQ(Schnittwinkel(L(0, 0, 4, 0), L(4, 0, 6, 0)).Angle, 0);
    EXPECT_EQ(Schnittwinkel(L(0, 0, 4, 0), L(4, 0, 6, 1)).Angle, 0);
}

TEST(Line, KnowsItsDirection) {
    EXPECT_FALSE(L(0, 0, 0.0009_d, 5).IsHorizontal());
    EXPECT_TRUE(L(0, 0, 0.001_d, 5).IsHorizontal());
    EXPECT_FALSE(L(1, 1, 1, 1).IsHorizontal());
    EXPECT_EQ(L(4, 0, 0, 0).Center(), P(2, 0));
    EXPECT_EQ(L(1, 0, 1, 5).Center(), P(1, 2.5_d));
    EXPECT_TRUE(L(0, 0, 4, 1).identisch(L(4, 1, 0, 0)));
}

TEST(CustomRect, ReachesDownFromItsTop) {
    const CustomRect rect{0, 5, 4, 2};
    EXPECT_EQ(CustomRect::Between(L(0, 5, 4, 5), L(0, 3, 4, 3)), rect);
    EXPECT_EQ(rect.Center(), vec2(2, 4));
    EXPECT_TRUE(rect.Edge(Kante::Unten).identisch(L(0, 3, 4, 3)));
    EXPECT_EQ(rect.BorderPartOfLine(L(-1, 5, 9, 5)), Kante::Oben);
    EXPECT_EQ(rect.BorderPartOfLine(L(4, 5, 4, 3)), Kante::Rechts);
    EXPECT_EQ(rect.BorderPartOfLine(L(1, 5, 9, 5)), std::nullopt);
    CustomRect moved = rect;
    moved.SetXMin(1);
    EXPECT_EQ(moved, (CustomRect{1, 5, 3, 2}));

    EXPECT_EQ(Intersects({0, 10, 10, 10}, {10, 10, 10, 10}), std::nullopt);
    EXPECT_EQ(Intersects({0, 10, 10, 10}, {5, 15, 10, 10}), (CustomRect{5, 10, 5, 5}));
}

TEST(Helper3D, AddsUpTriangles) {
    const Vector3d points[] = {P(0, 0), P(4, 0), P(4, 3), P(0, 3), P(0.1_d, 0.1_d), P(0.7_d, 0.7_d), P(1.4_d, 1.4_d)};
    const int flat[] = {0, 1, 2, 0, 2, 3}, withThin[] = {0, 1, 2, 4, 5, 6, 0, 5, 6, 4, 0, 5, 0, 2, 3, 1, 2};
    EXPECT_EQ(Helper3D::getArea(flat, points), 12);
    EXPECT_EQ(Helper3D::getAreaPlaneUpper(flat, points), 6);
    EXPECT_LT((Helper3D::getArea(withThin, points) - 12).Abs(), 0.000001_d) << "triangles without area change nothing";
    EXPECT_EQ(Helper3D::getArea({}, points), 0);
}

}

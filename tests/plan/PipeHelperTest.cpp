#include "plan/PipeHelper.h"

#include <gtest/gtest.h>

#include "plan/Drawing.h"

namespace {

const Vector3d BOILER{1, 1.2_d, 1};

PipeStorey Storey(int number, const std::vector<Vector3d>& heaters) {
    PipeStorey storey{number, {Cell({0, 4, 0, 3})}, {}};
    for (const Vector3d& position : heaters) storey.Heaters.push_back({Guid::New(), {}, position});
    return storey;
}

bool Has(const PipePlan& plan, const Vector3d& start, const Vector3d& end) {
    return std::ranges::count(plan.Pipes, DoublePipe{start, end}) > 0;
}

TEST(DoublePipeList, GoesAroundCorners) {
    for (const bool straight : {true, false}) {
        DoublePipeList list{straight};
        EXPECT_EQ(list.Distance(), 0);
        list.AddPipePoint({0, 0, 0});
        EXPECT_EQ(list.Distance(), 0);
        list.AddPipePoint({4, 0, 3});
        EXPECT_EQ(list.Pipes().size(), straight ? 2u : 1u);
        EXPECT_EQ(list.Pipes()[0].Ende, straight ? Vector3d(0, 0, 3) : Vector3d(4, 0, 3));
        EXPECT_EQ(list.Distance(), straight ? 7 : 5);
        list.AddPipePoint({4, 2, 3});
        EXPECT_EQ(list.Distance(), straight ? 9 : 7);
        EXPECT_EQ(list.DistanceUntilPoint(1), straight ? 3 : 5);
        EXPECT_EQ(list.DistanceUntilPoint(4), 0) << "of a point that does not exist";
        list.AddPipePoint({4, 2, 3});
        EXPECT_EQ(list.DistanceUntilPoint(straight ? 4 : 3), list.Distance()) << "a repeated point counts";
    }
}

TEST(VerlegeLeitungen, FollowsTheOuterWallsToTheLastHeater) {
    const PipeStorey storey = Storey(1, {{3.85_d, 1, 1.5_d}, {3, 1, 0.15_d}, {0.5_d, 1, 0.15_d}, {1.9_d, 1, 1.4_d}});
    const PipePlan plan = VerlegeLeitungen({storey}, BOILER);
    // The pipes lead to the riser in the lower left corner, down, along the lower wall, around the corner and up to the
    // last heater.
    EXPECT_TRUE(Has(plan, {1, 0.8_d, 1}, {-0.05_d, 0.8_d, 1}));
    EXPECT_TRUE(Has(plan, {-0.05_d, 0.8_d, 1}, {-0.05_d, 0.8_d, 0.05_d}));
    EXPECT_TRUE(Has(plan, {-0.05_d, 0.8_d, 0.05_d}, {-0.05_d, 0.4_d, 0.05_d}));
    EXPECT_TRUE(Has(plan, {-0.05_d, 0.4_d, -0.05_d}, {4.05_d, 0.4_d, -0.05_d}));
    EXPECT_TRUE(Has(plan, {4.05_d, 0.4_d, -0.05_d}, {4.05_d, 0.5_d, 1.5_d}));
}

TEST(VerlegeLeitungen, EstimatesTheDistanceUpToTheNearestCornerOrTheEndOfThePipes) {
    const double up = 0.4, first = 8.2, second = first + 4.1;  // rise, and lengths to the ends of the first two walls
    const struct {
        const char* what;
        std::vector<std::pair<Decimal, Decimal>> heaters;
        std::vector<double> lengths;  // from the riser to each heater
        Decimal boiler = 1;           // the boiler's distance from the lower wall; 1 m from the left one
        double toRiser = 2;
    } CASES[] = {
        {"last heater in the room: pipes along the whole wall", {{2, 0.15_d}, {3.85_d, 1.2_d}}, {0, 0}},
        {"last heater in the room, beyond the middle of the wall: as far as the far end",
         {{2, 0.15_d}, {4.15_d, 1.2_d}},
         {0, first}},
        {"last heater on the wall: pipes up to the heater", {{4.15_d, 1.2_d}, {6, 0.15_d}}, {6.15, 6.15}},
        {"last heater in the room at the next wall: pipes along this whole wall",
         {{7.85_d, 1}, {7, 2.5_d}},
         {first, second}},
        {"straight from the riser to the next corner", {{6, 1.2_d}}, {8}, 0.8_d, 1.8},
        {"along the wall to a heater", {{6, 0.15_d}}, {6.15}, 0.8_d, 1.8},
    };
    for (const auto& [what, heaters, lengths, boiler, toRiser] : CASES) {
        PipeStorey storey{1, {Cell({0, 8, 0, 4})}, {}};
        for (const auto& [x, z] : heaters) storey.Heaters.push_back({Guid::New(), {}, {x, 0.9_d, z}});
        const PipePlan plan = VerlegeLeitungen({storey}, {1, 1.2_d, boiler});
        for (std::size_t i = 0; i < lengths.size(); ++i)
            EXPECT_NEAR(plan.DistanzZumKessel.at(storey.Heaters[i].Id), toRiser + up + lengths[i], 1e-5) << what;
    }
}

TEST(VerlegeLeitungen, LaysABranchToEachHeater) {
    const struct {
        Vector3d heater;
        std::optional<Vector3d> from;  // start of the branch; none: only a riser to the heater
    } CASES[] = {
        {{2, 1, 0.19_d}, std::nullopt},                      // close to the wall
        {{1, 1, 0.2_d}, Vector3d(-0.05_d, 0.4_d, -0.05_d)},  // from the nearer corner
    };
    for (const auto& [heater, from] : CASES) {
        const PipePlan plan = VerlegeLeitungen({Storey(1, {heater})}, BOILER);
        const Vector3d below = heater - Vector3d(0, 0.5_d, 0);
        EXPECT_TRUE(Has(plan, below, heater));
        const bool branch = Has(plan, {-0.05_d, below.y, below.z}, below);
        EXPECT_EQ(branch, from.has_value()) << heater;
        if (from) {
            EXPECT_TRUE(Has(plan, *from, {from->x, below.y, below.z}));
        }
    }
}

TEST(VerlegeLeitungen, GoesAroundAShaftByItself) {
    // One heater stands on the left outer wall, the other one on the left wall of the shaft.
    PipeStorey storey = Storey(1, {{0.15_d, 1, 4}, {1.95_d, 1, 3}});
    storey.Rooms = {Draw({"   ", "x x", "xxx"}), Draw({"xxx", "   ", "   "})};
    const PipePlan plan = VerlegeLeitungen({storey}, {3, 1.2_d, 1});
    EXPECT_LT(plan.DistanzZumKessel.at(storey.Heaters[0].Id), 30);
    EXPECT_LT(plan.DistanzZumKessel.at(storey.Heaters[1].Id), 10);
}

TEST(VerlegeLeitungen, MeasuresEachStoreyFromTheBoiler) {
    const auto storey = [](int number, const Decimal& left) {
        const Decimal floor = (number - 1) * STOREY_HEIGHT;
        return PipeStorey{number, {Cell({left, left + 4, 0, 3})}, {{Guid::New(), {}, {left + 2, floor + 1, 0.15_d}}}};
    };
    const auto first = [](const std::vector<PipeStorey>& house, int boiler) {
        return VerlegeLeitungen(house, BOILER + Vector3d(0, (boiler - 1) * STOREY_HEIGHT, 0))
            .DistanzZumKessel.at(house[0].Heaters[0].Id);
    };
    const float here = first({storey(1, 0)}, 1);
    EXPECT_EQ(first({storey(1, 0), storey(2, 20)}, 1), here) << "a storey beyond the other end has a riser of its own";
    EXPECT_NEAR(first({storey(0, 0)}, 0), here, 1e-5);
    EXPECT_NEAR(first({storey(1, 0)}, 0), here + 2.8, 1e-5);
}

TEST(VerlegeLeitungen, RisesToTheStoreysWithHeaters) {
    const Vector3d heater{2, 1, 0.15_d};
    const PipeStorey cellar = Storey(0, {heater}), ground = Storey(1, {}), upper = Storey(2, {heater}),
                     top = Storey(3, {});
    const Vector3d base{-0.05_d, 0.8_d, 0.05_d}, up{-0.05_d, 3.2_d, 0.05_d}, down{-0.05_d, -2.4_d, 0.05_d};
    const struct {
        std::vector<PipeStorey> house;
        bool rises, falls;
    } CASES[] = {
        {{ground}, false, false},
        {{ground, upper, top}, true, false},
        {{cellar, ground}, false, true},
        {{cellar, ground, upper}, true, true},
    };
    for (const auto& [house, rises, falls] : CASES) {
        const PipePlan plan = VerlegeLeitungen(house, BOILER);
        EXPECT_EQ(Has(plan, base, up), rises);
        EXPECT_EQ(Has(plan, base, down), falls);
        EXPECT_EQ(plan.Pipes.empty(), !rises && !falls);
        for (const auto& [id, distance] : plan.DistanzZumKessel) EXPECT_GT(distance, 2);
        for (const PipeConnection& connection : plan.Connections)
            if (connection.Kind == PipeConnection::At::Boiler) {
                EXPECT_EQ(connection.Point, base);
                EXPECT_EQ(connection.Distance, 2);
            } else {
                EXPECT_EQ(connection.Point, connection.Point.y > base.y ? up : down);
                EXPECT_DOUBLE_EQ(connection.Distance, 2 + std::abs(double(connection.Point.y)));
            }
        EXPECT_EQ(plan.Connections.size(), 2u * (rises + falls));
    }
}

}

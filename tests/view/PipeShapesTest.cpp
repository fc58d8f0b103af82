#include "view/PipeShapes.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <span>

#include "engine/resources/Assets.h"
#include "plan/Drawing.h"

namespace {

constexpr std::size_t CORNERS = 30;  // indices of a pipe, which has five sides

// The bounding boxes of all pipes of one kind.
std::vector<Box> Drawn(const Shape& shape, RoomMaterial kind) {
    std::vector<Box> pipes;
    for (std::size_t part = 0; part < shape.Parts.size(); ++part) {
        if (shape.Materials[part] != MaterialOf(kind)) continue;
        for (std::size_t i = 0; i < shape.Parts[part].size(); ++i) {
            const vec3 at = shape.Vertices[shape.Parts[part][i]];
            if (i % CORNERS == 0) pipes.emplace_back();
            pipes.back() = pipes.back().Including({at, vec3(0)});
        }
    }
    return pipes;
}

// The pipes of a house without the markers of their connections.
std::shared_ptr<Shape> DrawPipes(const std::vector<PipeStorey>& house, const Vector3d& boiler) {
    PipePlan plan = VerlegeLeitungen(house, boiler);
    plan.Connections.clear();
    return PipeShapes(house, std::move(plan)).Draw({});
}

}

// The lower storey has an inward corner, the upper one has other walls, and both have a heater on an inner wall.
TEST(PipeShapesTest, PipesAreOfOneThicknessAndMeet) {
    Assets::Open("assets");
    std::vector<PipeStorey> house;
    for (const auto& rows : {std::vector<std::string>{"aabb", "  cc"}, {"aabb"}}) {
        const Decimal floor = Decimal(house.size()) * STOREY_HEIGHT;
        PipeStorey& storey = house.emplace_back(PipeStorey{int(house.size()) + 1, {}, {}});
        for (const char letter : {'a', 'b', 'c'})
            if (PlanRoom room = Draw(rows, letter); !room.Walls.empty()) storey.Rooms.push_back(room);
        const Decimal low = rows.size() == 2 ? 2.1_d : 0;
        storey.Heaters.push_back({Guid::New(), {}, {4.1_d, floor + 0.85_d, low + 1}});
    }
    const PipeShapes shapes(house, VerlegeLeitungen(house, {1, 0.9_d, 3}));
    for (const RoomMaterial kind : {RoomMaterial::Supply, RoomMaterial::Return}) {
        std::vector<Box> apart = Drawn(*shapes.Draw({}), kind);
        for (const Box& pipe : apart) {
            const vec3 size = pipe.Size();
            const float longest = std::max({size.x, size.y, size.z});
            EXPECT_NEAR(size.x + size.y + size.z - longest, 0.14f, 0.001f) << "is too thick";
        }
        // Starts with the first pipe, and collects all pipes that touch one already reached.
        std::vector<Box> reached{apart.front()};
        for (std::size_t i = 0; i < reached.size(); ++i) {
            const auto touching =
                std::ranges::partition(apart, [&](const Box& pipe) { return !reached[i].Touches(pipe); });
            reached.insert(reached.end(), touching.begin(), touching.end());
            apart.erase(touching.begin(), touching.end());
        }
        EXPECT_TRUE(apart.empty()) << apart.size() << " pipes hang in the air";
    }
}

TEST(PipeShapesTest, ConnectionsAreMarked) {
    Assets::Open("assets");
    const std::vector<PipeStorey> house{{1, {Cell({0, 4, 0, 3})}, {{Guid::New(), {}, {3, 0.85_d, 0.15_d}}}}, {2}};
    PipePlan plan = VerlegeLeitungen(house, {0.3_d, 0.9_d, 0.3_d});
    plan.Connections.push_back({PipeConnection::At::WallCornerStart, {2, 3.3_d, 1}});
    plan.Connections.push_back({PipeConnection::At::HeaterRadiator, {3, 0.85_d, 0.1_d}});
    const PipeShapes shapes(house, plan);
    for (const auto& [kind, storey] : {std::pair(RoomMaterial::BoilerConnection, 1), {RoomMaterial::WallCorner, 2}}) {
        const std::vector<Box> markers = Drawn(*shapes.Draw({}), kind);
        ASSERT_EQ(markers.size(), 1u);
        EXPECT_EQ(Drawn(*shapes.Draw(storey), kind).size(), 1u);
        EXPECT_TRUE(Drawn(*shapes.Draw(3 - storey), kind).empty()) << "is marked on another storey";
        const std::vector<Box> pipes = Drawn(*shapes.Draw({}), RoomMaterial::Supply);
        EXPECT_EQ(storey == 1, std::ranges::any_of(pipes, [&](const Box& pipe) { return markers[0].Touches(pipe); }));
    }
    const vec3 awayFromWalls = Drawn(*shapes.Draw({}), RoomMaterial::WallCorner)[0].Centre;
    EXPECT_NEAR(glm::distance(awayFromWalls, {2, 3.275f, 1}), 0, 0.001f);
    const Box atRadiator = Drawn(*shapes.Draw({}), RoomMaterial::HeaterRadiatorConnection)[0];
    EXPECT_TRUE(atRadiator.Min().z < 0.049f && atRadiator.Max().z > 0.151f) << "is hidden by the radiator";
}

TEST(PipeShapesTest, WaterFlowsFromTheBoilerAndBack) {
    Assets::Open("assets");
    // The pipes lead from the boiler in the left corner along the lower wall.
    const std::vector<PipeStorey> house{{1, {Cell({0, 4, 0, 3})}, {{Guid::New(), {}, {3, 0.85_d, 0.15_d}}}}};
    const auto shape = DrawPipes(house, {0.3_d, 0.9_d, 0.3_d});
    for (std::size_t part = 0; part < shape->Parts.size(); ++part) {
        const auto& corners = shape->Parts[part];
        const auto right = std::ranges::max_element(corners, {}, [&](unsigned i) { return shape->Vertices[i].x; });
        const float along = shape->TexCoords[*right].x / shape->Vertices[*right].x;
        EXPECT_EQ(along, shape->Materials[part] == MaterialOf(RoomMaterial::Supply) ? 1 : -1);
    }
}

TEST(PipeShapesTest, WaterGoesUpAndDownFromTheBoiler) {
    Assets::Open("assets");
    std::vector<PipeStorey> house;  // three storeys, with the boiler on the middle one
    for (const int number : {0, 1, 2})
        house.push_back(
            {number, {Cell({0, 4, 0, 3})}, {{Guid::New(), {}, {3, (number - 1) * STOREY_HEIGHT + 0.85_d, 0.15_d}}}});
    const auto shape = DrawPipes(house, {0.3_d, 0.9_d, 0.3_d});
    for (std::size_t part = 0; part < shape->Parts.size(); ++part) {
        std::string flow;  // directions of the water in the riser
        for (std::size_t i = 0; i < shape->Parts[part].size(); i += CORNERS) {
            const auto pipe = std::span(shape->Parts[part]).subspan(i, CORNERS);
            const auto [low, high] =
                std::ranges::minmax(pipe, {}, [&](unsigned corner) { return shape->Vertices[corner].y; });
            if (shape->Vertices[high].y - shape->Vertices[low].y < 1) continue;
            flow += shape->Vertices[low].y < 0 ? "below " : "above ";
            flow += shape->TexCoords[high].x > shape->TexCoords[low].x ? "up " : "down ";
        }
        EXPECT_EQ(flow, shape->Materials[part] == MaterialOf(RoomMaterial::Supply) ? "below down above up "
                                                                                   : "below up above down ");
    }
}

#include "view/RoomShapes.h"

#include <gtest/gtest.h>

#include "engine/resources/Assets.h"
#include "plan/Drawing.h"
#include "view/Pick.h"

namespace {

// Counts the front faces that a ray between these points passes.
int Passed(const std::vector<std::shared_ptr<Shape>>& shapes, vec3 from, vec3 to) {
    int passed = 0;
    const vec3 ray = to - from;
    for (const auto& shape : shapes)
        for (const auto& part : shape->Parts)
            for (std::size_t i = 0; i < part.size(); i += 3) {
                const vec3 a = shape->Vertices[part[i]], b = shape->Vertices[part[i + 1]] - a,
                           c = shape->Vertices[part[i + 2]] - a, front = glm::cross(b, c);
                EXPECT_GT(glm::dot(front, shape->Normals[part[i]]), -1e-6f) << "is lit from its back";
                const float towards = glm::dot(front, ray);
                if (towards >= 0) continue;
                const vec3 at = glm::cross(from - a, ray);
                const float u = glm::dot(at, c) / towards, v = -glm::dot(at, b) / towards,
                            far = glm::dot(front, a - from) / towards;
                if (-u >= 0 && -v >= 0 && -u - v < 1 && far > 0 && far < 1) ++passed;
            }
    return passed;
}

}

// One room over the whole width and two rooms above it, with a door into the left one. Between measured rooms is a
// single wall, even if they leave a gap.
TEST(RoomShapesTest, ARayCrossesEachWallOnce) {
    Assets::Open("assets");
    for (const Decimal& gap : {0_d, 0.06_d, 0.2_d}) {
        SCOPED_TRACE(double(gap));
        std::vector<SeenRoom> rooms{SeenRoom(Cell({0, 8, 0, 4})), SeenRoom(Cell({0, 4, 4 + gap, 8})),
                                    SeenRoom(Cell({4 + gap, 8, 4 + gap, 7}))};
        rooms[0].Elements.push_back({Seen::Tuer, 2, 1, 2, 0.4f, 2.4f});
        rooms[1].Elements.push_back({Seen::Tuer, 0, 1, 2, 0.4f, 2.4f, false});
        rooms[0].Elements.push_back({Seen::Fenster, 0, 6, 7, 1.2f, 2.2f});
        std::vector<const SeenRoom*> all;
        for (const SeenRoom& room : rooms) all.push_back(&room);
        std::vector<std::shared_ptr<Shape>> walls, floors;
        for (const SeenRoom& room : rooms) {
            const RoomShapes shapes(room, all);
            for (const auto& shape : {shapes.Walls(), shapes.Doors(), shapes.Windows()}) walls.push_back(shape);
            floors.push_back(shapes.Floor(RoomMaterial::Slab));
        }
        const struct {
            vec3 from, to;
            int passed;
        } CASES[] = {
            {{3, 1, -5}, {3, 1, 12}, 3},              // into the lower room, the upper one, and out
            {{1.5f, 1, -5}, {1.5f, 1, 12}, 3},        // through the door
            {{1.4f, 2.7f, -5}, {1.4f, 2.7f, 12}, 3},  // above the door
            {{6.5f, 1.7f, -5}, {6.5f, 1.7f, 12}, 3},  // through the window
            {{6.5f, 1, -5}, {6.5f, 1, 12}, 3},        // below the window
            {{-5, 1, 5}, {12, 1, 5}, 3},              // through both upper rooms
            {{-5, 1, 7.5f}, {12, 1, 7.5f}, 2},        // past the shorter room
            {{4, 5, 2}, {4, -5, 2}, 0},               // down into the middle of a room
            {{4.02f, 5, 5}, {4.02f, -5, 5}, 1},       // onto both halves of a wall's top
            {{3.98f, 5, 5}, {3.98f, -5, 5}, 1},
            {{8.03f, 5, -0.02f}, {8.03f, -5, -0.02f}, 1},  // onto the top of a corner
        };
        for (const auto& [from, to, passed] : CASES) {
            EXPECT_EQ(Passed(walls, from, to), passed) << from.x << ' ' << from.z << " to " << to.x << ' ' << to.z;
            if (from.y < 5) {
                EXPECT_EQ(Passed(walls, to, from), passed) << "back from " << to.x << ' ' << to.z;
            }
        }
        for (const vec2 at : {vec2(0.3f, 0.3f), vec2(4.01f, 5), vec2(-0.04f, 2), vec2(2, 8.03f), vec2(6, 4.02f)})
            EXPECT_EQ(Passed(floors, {at.x, 5, at.y}, {at.x, -5, at.y}), 1) << at.x << ' ' << at.y;
    }
}

// Where measured rooms meet, their walls may be offset by centimetres.
TEST(RoomShapesTest, TheTopOfAWallHasNoHoleAtASmallStep) {
    Assets::Open("assets");
    const std::vector<SeenRoom> rooms{SeenRoom(Cell({0, 4, 0, 4})), SeenRoom(Cell({0.06_d, 4, 4.08_d, 8}))};
    std::vector<std::shared_ptr<Shape>> walls;
    for (const SeenRoom& room : rooms) walls.push_back(RoomShapes(room, {&rooms[0], &rooms[1]}).Walls());
    for (float z = 3.501f; z < 4.5f; z += 0.01f)
        for (const float x : {0.015f, 0.033f, 0.045f})
            EXPECT_GE(Passed(walls, {x, 5, z}, {x, -5, z}), 1) << x << ' ' << z;
}

TEST(RoomShapesTest, TheEndOfAWallIsSolid) {
    Assets::Open("assets");
    const SeenRoom room(DrawWallEnd());
    const std::vector<std::shared_ptr<Shape>> walls{RoomShapes(room, {&room}).Walls()};
    for (float z = 2.06f; z < 4.2f; z += 0.03f)
        for (const float x : {4.02f, 4.12f, 4.14f, 4.24f})
            EXPECT_EQ(Passed(walls, {x, 5, z}, {x, -5, z}), 1) << x << ' ' << z;
}

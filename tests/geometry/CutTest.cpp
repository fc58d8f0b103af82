#include <gtest/gtest.h>

#include <random>

#include "engine/world/Mesh.h"
#include "engine/world/World.h"
#include "geometry/BooleanOps.h"
#include "geometry/CustomMesh.h"
#include "geometry/ScaleMesh.h"

using BooleanOps::Carve;
using BooleanOps::Operation;

namespace {

// How much of a mesh looks each way (left, right, down, up, back, front), and what it encloses.
struct Surface {
    double Looking[6]{};
    double Volume = 0;

    explicit Surface(const Shape& shape) {
        for (const auto& part : shape.Parts)
            for (std::size_t i = 0; i < part.size(); i += 3) {
                const glm::dvec3 a(shape.Vertices[part[i]]), b(shape.Vertices[part[i + 1]]),
                    c(shape.Vertices[part[i + 2]]), area = glm::cross(b - a, c - a) * 0.5;
                for (int axis = 0; axis < 3; ++axis) Looking[axis * 2 + (area[axis] > 0)] += std::abs(area[axis]);
                Volume += glm::dot(a, area) / 3;
                if (glm::length(area) > 1e-4) {
                    EXPECT_GT(glm::dot(glm::normalize(area), glm::dvec3(shape.Normals[part[i]])), 0.99);
                }
            }
    }
};

class CutTest : public testing::Test {
protected:
    void SetUp() override {
        wall = CustomMesh::ErstelleCube(plaster, "Wand_1");
        wall->Add<ScaleMesh>()->ScaleXYZ(4, 2.6_d, 0.1_d);
        wall->SetPosition({31.7f, 1.3f, -12.05f});
        wall->SetAngles({0, 90, 0});
    }
    void TearDown() override { SceneFrame::Quit(); }

    // In the middle of the wall unless moved.
    Ref<Object> Window(vec3 size, vec3 at = vec3(0)) {
        const Ref<Object> window = CustomMesh::ErstelleCube(glass, "Fenster_1");
        window->SetLocalScale(size);
        window->SetPosition(wall->ToWorld(at));
        window->SetAngles({0, 270, 0});
        return window;
    }
    const Shape& WallShape() const { return **wall->Get<Mesh>()->Shape; }

    std::shared_ptr<Material> plaster = std::make_shared<Material>(), glass = std::make_shared<Material>();
    Ref<Object> wall;
};

TEST_F(CutTest, AWindowIsAHoleUntilItIsClosed) {
    const Ref<Object> window = Window({1.2f, 1, 0.1f});
    window->Active = false;
    const Ray ray{wall->ToWorld({0.5f, 0.4f, -3}), wall->Forward()};
    EXPECT_NEAR(World::Cast(ray).Distance, 2.95, 1e-4);

    Carve(wall, window);
    EXPECT_FALSE(World::Cast(ray));
    ASSERT_EQ(WallShape().Parts.size(), 2u);
    EXPECT_EQ(wall->Get<Mesh>()->Material(1), glass);
    double reveal = 0;
    for (const vec3 vertex : WallShape().Vertices) reveal = std::max<double>(reveal, std::abs(vertex.x));
    EXPECT_NEAR(reveal, 2, 1e-5);
    EXPECT_NEAR(Surface(WallShape()).Looking[4], 4 * 2.6 - 1.2, 1e-4);

    window->Get<Mesh>()->SetMaterial(0, plaster);
    Carve(wall, window, Operation::Union);
    EXPECT_EQ(World::Cast(ray).Collider->Name(), "Wand_1");
    EXPECT_EQ(WallShape().Parts.size(), 3u);
    EXPECT_EQ(wall->Get<Mesh>()->Material(2), plaster);
    EXPECT_NEAR(Surface(WallShape()).Looking[4], 4 * 2.6, 1e-4);
    EXPECT_TRUE(WallShape().Parts[1].empty()) << "nothing of the opening's sides is left";
}

// As when somebody tries one size and place after the other.
TEST_F(CutTest, ClosingRestoresTheWallEachTime) {
    std::mt19937 random(7);
    std::uniform_real_distribution<float> size(0.4f, 1.5f), along(-1.2f, 1.2f), up(-0.5f, 0.5f);
    for (int i = 0; i < 40; ++i) {
        const float width = size(random), height = size(random), x = along(random);
        const Ref<Object> window = Window({width, height, 0.1f}, {x, up(random), 0});
        Carve(wall, window);
        ASSERT_NEAR(Surface(WallShape()).Volume, (4 * 2.6 - width * height) * 0.1, 1e-4) << i;
        Carve(wall, window, Operation::Union);
        const Surface whole(WallShape());
        const double sides[] = {0.26, 0.26, 0.4, 0.4, 10.4, 10.4};
        for (int side = 0; side < 6; ++side) ASSERT_NEAR(whole.Looking[side], sides[side], 1e-3) << i;
        DestroyNow(window);
    }
}

TEST_F(CutTest, TakesOnlyWhatIsInTheWall) {
    struct {
        const char* what;
        vec3 size, at;
        Operation operation;
        double volume;
    } const CASES[] = {
        {"beside it", {1, 1, 1}, {0, 0, 3}, Operation::Subtract, 1.04},
        {"against its face", {1, 1, 1}, {0, 0, 0.55f}, Operation::Subtract, 1.04},
        {"a niche", {1, 1, 0.1f}, {0, 0, 0.06f}, Operation::Subtract, 1.04 - 0.04},
        {"a hollow", {1, 1, 0.05f}, {0, 0, 0}, Operation::Subtract, 1.04 - 0.05},
        {"a hollow filled", {1, 1, 0.05f}, {0, 0, 0}, Operation::Union, 1.04},
        {"a thick block", {1, 1, 0.3f}, {0, 0, 0}, Operation::Union, 1.04 + 0.2},
        {"a door at the lower edge", {1, 2, 0.1f}, {1, -0.3f, 0}, Operation::Subtract, 1.04 - 0.2},
        {"the shared part", {1, 1, 1}, {2, 0, 0}, Operation::Intersection, 0.05},
        {"nothing shared", {1, 1, 1}, {3, 0, 0}, Operation::Intersection, 0},
    };
    for (const auto& [what, size, at, operation, volume] : CASES) {
        const Ref<Object> copy = Scene::Copy(wall);
        Carve(copy, Window(size, at), operation);
        EXPECT_NEAR(Surface(**copy->Get<Mesh>()->Shape).Volume, volume, 1e-4) << what;
    }
    EXPECT_EQ(WallShape().Parts.size(), 1u) << "copies get shapes of their own";
    Carve(wall, Window({5, 3, 0.1f}));
    Carve(wall, Window({1, 1, 0.1f}));
    EXPECT_TRUE(WallShape().Vertices.empty()) << "there is nothing left to cut";
}

// Openings are cut and closed at random on a grid, one over the other, and miss it by a hair's breadth. The surface has
// to be that of the cells.
TEST_F(CutTest, TheSurfaceIsThatOfWhatIsLeft) {
    constexpr int COLUMNS = 24, ROWS = 16;
    constexpr double CELL = 0.25, THICK = 0.1;
    std::mt19937 random(4);
    for (int round = 0; round < 20; ++round) {
        const Ref<Object> plate = CustomMesh::ErstelleCube(plaster, "Wand");
        plate->Add<ScaleMesh>()->ScaleXYZ(4, 2, 0.1_d);  // 16 by 8 cells in the middle
        plate->SetPosition({round * 7.3f, 1.3f, 12.05f});
        bool solid[COLUMNS + 2][ROWS + 2]{};
        for (int x = 5; x < 21; ++x)
            for (int y = 5; y < 13; ++y) solid[x][y] = true;
        for (int step = 0; step < 30; ++step) {
            const int left = int(random() % 20), low = int(random() % 12), width = 1 + int(random() % 4),
                      height = 1 + int(random() % 4);
            const bool cut = random() % 3 > 0;
            const Ref<Object> block = CustomMesh::ErstelleCube(glass, "Fenster");
            const double hair = (int(random() % 5) - 2) * 6e-6;
            block->SetLocalScale({width * CELL + hair, height * CELL - hair, THICK});
            block->SetPosition(
                plate->ToWorld({(left + width / 2.0 - COLUMNS / 2) * CELL, (low + height / 2.0 - ROWS / 2) * CELL, 0}));
            Carve(plate, block, cut ? Operation::Subtract : Operation::Union);
            DestroyNow(block);
            for (int x = left; x < left + width; ++x)
                for (int y = low; y < low + height; ++y) solid[x + 1][y + 1] = !cut;

            int cells = 0, edges[4]{};
            for (int x = 1; x <= COLUMNS; ++x)
                for (int y = 1; y <= ROWS; ++y) {
                    if (!solid[x][y]) continue;
                    ++cells;
                    const bool open[] = {!solid[x - 1][y], !solid[x + 1][y], !solid[x][y - 1], !solid[x][y + 1]};
                    for (int side = 0; side < 4; ++side) edges[side] += open[side];
                }
            const Surface surface(**plate->Get<Mesh>()->Shape);
            for (int side = 0; side < 4; ++side)
                ASSERT_NEAR(surface.Looking[side], edges[side] * CELL * THICK, 1e-3) << round << ' ' << step;
            for (int side = 4; side < 6; ++side)
                ASSERT_NEAR(surface.Looking[side], cells * CELL * CELL, 1e-3) << round << ' ' << step;
            ASSERT_NEAR(surface.Volume, cells * CELL * CELL * THICK, 1e-3) << round << ' ' << step;
        }
        const Shape& shape = **plate->Get<Mesh>()->Shape;
        EXPECT_LT(shape.Vertices.size(), 6000u) << "faces are cut into ever more pieces";
        EXPECT_EQ(shape.Parts.size(), 31u);
    }
}

}

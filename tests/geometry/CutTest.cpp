#include <gtest/gtest.h>

#include <map>
#include <random>

#include "engine/scene/Scene.h"
#include "engine/world/World.h"
#include "geometry/BooleanOps.h"
#include "geometry/CustomMesh.h"

using BooleanOps::Carve;
using BooleanOps::Operation;

namespace {

// The volume of a shape. Each edge must belong to two triangles, which run along it in opposite directions.
double VolumeOf(const Ref<Object>& object) {
    const Shape& shape = **object->Get<Mesh>()->Shape;
    std::map<std::array<float, 6>, int> edges;
    double volume = 0;
    for (const auto& part : shape.Parts)
        for (std::size_t i = 0; i < part.size(); i += 3) {
            const vec3 corners[] = {shape.Vertices[part[i]], shape.Vertices[part[i + 1]], shape.Vertices[part[i + 2]]};
            volume += glm::dot(glm::dvec3(corners[0]), glm::cross(glm::dvec3(corners[1]), glm::dvec3(corners[2]))) / 6;
            for (int k = 0; k < 3; ++k) {
                const vec3 a = corners[k], b = corners[(k + 1) % 3];
                ++edges[{a.x, a.y, a.z, b.x, b.y, b.z}];
                --edges[{b.x, b.y, b.z, a.x, a.y, a.z}];
            }
        }
    for (const auto& [edge, balance] : edges)
        if (balance) {
            ADD_FAILURE() << "there is a hole at " << edge[0] << ' ' << edge[1] << ' ' << edge[2];
            break;
        }
    return volume;
}

class CutTest : public testing::Test {
protected:
    void TearDown() override { SceneFrame::Quit(); }

    static Ref<Object> Solid(std::shared_ptr<Shape> shape, vec3 at = vec3(0), vec3 angles = vec3(0)) {
        const Ref<Object> object = Scene::New("Solid");
        object->Add<Mesh>()->Shape = std::move(shape);
        object->Get<Mesh>()->SetMaterial(0, std::make_shared<Material>());
        object->SetPosition(at);
        object->SetAngles(angles);
        return object;
    }
    static Ref<Object> Copy(const Ref<Object>& object) {
        const Ref<Object> copy = Solid(*object->Get<Mesh>()->Shape, object->Position());
        copy->SetRotation(object->Rotation());
        return copy;
    }
    static std::shared_ptr<Shape> Cylinder(float radius, float height, int sides) {
        Mesh::Part part;
        part.Height = height;
        for (int i = 0; i < sides; ++i) {
            const float angle = glm::radians(360.0f * float(i) / float(sides));
            part.Plan.push_back(vec2(std::cos(angle), std::sin(angle)) * radius);
        }
        return Mesh::Part::Build({part});
    }
};

TEST_F(CutTest, AWindowIsAHoleUntilItIsClosed) {
    const Ref<Object> wall = Solid(Shape::Box({4, 2.6f, 0.1f}), {31.7f, 1.3f, -12.05f}, {0, 90, 0});
    const Ref<Object> window = Solid(Shape::Box({1.2f, 1, 0.1f}), wall->Position(), {0, 270, 0});
    wall->Add<MeshCollider>();
    const auto glass = window->Get<Mesh>()->MaterialAt();
    const Ray ray{wall->ToWorld({0.5f, 0.4f, -3}), wall->Forward()};
    EXPECT_NEAR(World::Cast(ray).Distance, 2.95, 1e-4);

    Carve(wall, window);
    EXPECT_FALSE(World::Cast(ray));
    EXPECT_NEAR(VolumeOf(wall), 1.04 - 0.12, 1e-5);
    const Shape& cut = **wall->Get<Mesh>()->Shape;
    ASSERT_EQ(cut.Parts.size(), 2u);
    EXPECT_EQ(wall->Get<Mesh>()->MaterialAt(1), glass);
    for (const unsigned corner : cut.Parts[1])  // the reveal looks into the opening
        EXPECT_LT(glm::dot(cut.Vertices[corner] * vec3(1, 1, 0), cut.Normals[corner]), 0);

    Carve(wall, window, Operation::Union);
    EXPECT_TRUE(World::Cast(ray));
    EXPECT_NEAR(VolumeOf(wall), 1.04, 1e-5);
    EXPECT_EQ((*wall->Get<Mesh>()->Shape)->Parts.size(), 3u);
    EXPECT_TRUE((*wall->Get<Mesh>()->Shape)->Parts[1].empty()) << "nothing of the reveal is left";
}

TEST_F(CutTest, AWallMayBeInMillimetres) {
    for (const float angle : {20, 40, 70, 110}) {
        const Ref<Object> wall = Solid(Shape::Box({4000, 2600, 100}), {11.7f, 1.3f, angle}, {0, angle, 0});
        wall->SetLocalScale(vec3(0.001f));
        wall->Add<MeshCollider>();
        Carve(wall, Solid(Shape::Box({1.2f, 1, 0.1f}), wall->ToWorld({900, 100, 0}), {0, angle, 0}));
        EXPECT_FALSE(World::Cast({wall->ToWorld({1200, 400, -3000}), wall->Forward()})) << angle;
    }
}

TEST_F(CutTest, OnlyWhatIsInTheWallCounts) {
    const struct {
        const char* what;
        vec3 size, at;
        Operation operation;
        double volume;
    } CASES[] = {
        {"beside it", {1, 1, 1}, {0, 0, 3}, Operation::Subtract, 1.04},
        {"against its face", {1, 1, 1}, {0, 0, 0.55f}, Operation::Subtract, 1.04},
        {"joined to its face", {1, 1, 1}, {0, 0, 0.55f}, Operation::Union, 2.04},
        {"a niche", {1, 1, 0.1f}, {0, 0, 0.06f}, Operation::Subtract, 1},
        {"a hollow", {1, 1, 0.05f}, {0, 0, 0}, Operation::Subtract, 0.99},
        {"a door", {1, 2, 0.1f}, {1, -0.3f, 0}, Operation::Subtract, 0.84},
        {"the shared part", {1, 1, 1}, {2, 0, 0}, Operation::Intersection, 0.05},
        {"nothing shared", {1, 1, 1}, {3, 0, 0}, Operation::Intersection, 0},
        {"all of it", {5, 3, 0.1f}, {0, 0, 0}, Operation::Subtract, 0},
    };
    for (const auto& [what, size, at, operation, volume] : CASES) {
        SCOPED_TRACE(what);
        const Ref<Object> wall = Solid(Shape::Box({4, 2.6f, 0.1f}));
        Carve(wall, Solid(Shape::Box(size), at), operation);
        EXPECT_NEAR(VolumeOf(wall), volume, 1e-5);
        Carve(wall, Solid(Shape::Box(size), at), Operation::Subtract);  // may be empty by now
    }
}

// Volumes of two solids must add up, whichever is cut. On a grid, many faces lie in one plane, or nearly so.
TEST_F(CutTest, VolumesAddUp) {
    std::mt19937 random;
    const auto number = [&](float least, float most) { return std::uniform_real_distribution(least, most)(random); };
    const auto anyAngles = [&] { return vec3(number(0, 360), number(0, 360), number(0, 360)); };
    const struct {
        const char* what;
        bool onGrid, turned;
        float shift;
    } CASES[] = {
        {"free", false, true, 0},
        {"on a grid", true, false, 0},
        {"on a grid that is turned", true, true, 0},
        {"nearly on a grid", true, false, 0.00002f},
        {"nearly on a grid that is turned", true, true, 0.00002f},
    };
    // The later ones are hard: corners lie close together, or planes meet at a tiny angle.
    for (const unsigned round :
         {0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 68, 544, 904, 1174, 1183, 1613, 2329, 2418, 2639, 2664}) {
        random.seed(round);
        const auto& [what, onGrid, turned, shift] = CASES[round % 5];
        SCOPED_TRACE(testing::Message() << what << ", round " << round);
        const Ref<Object> grid = Solid(Shape::Box(), vec3(0), turned ? anyAngles() : vec3(0));
        const auto length = [&](float least, float most) {
            const float any = number(least, most);
            return onGrid ? std::round(any * 5) / 5 : any;
        };
        const auto solid = [&] {
            const vec3 size(length(0.4f, 2), length(0.4f, 2), length(0.4f, 2)),
                at = vec3(length(0, 1), length(0, 1), 0) + vec3(number(-1, 1), number(-1, 1), number(-1, 1)) * shift;
            const int form = int(random() % 3), sides = 4 * int(1 + random() % 6);
            const Ref<Object> object = Solid(form == 0   ? Shape::Box(size)
                                             : form == 1 ? Cylinder(size.x / 2, size.y, sides)
                                                         : CustomMesh::Sphere(size.x / 2, 8, 5),
                                             grid->ToWorld(at), anyAngles());
            if (onGrid) object->SetRotation(grid->Rotation());
            return object;
        };
        const Ref<Object> a = solid(), b = solid();
        const auto cut = [&](const Ref<Object>& target, const Ref<Object>& brush, Operation operation) {
            const Ref<Object> result = Copy(target);
            Carve(result, brush, operation);
            return result;
        };
        const double tolerance = shift ? 1e-3 : 1e-4;
        const double volumeA = VolumeOf(a), volumeB = VolumeOf(b),
                     shared = VolumeOf(cut(a, b, Operation::Intersection));
        EXPECT_NEAR(VolumeOf(cut(b, a, Operation::Intersection)), shared, tolerance);
        EXPECT_NEAR(VolumeOf(cut(a, b, Operation::Union)), volumeA + volumeB - shared, tolerance);
        EXPECT_NEAR(VolumeOf(cut(b, a, Operation::Union)), volumeA + volumeB - shared, tolerance);
        EXPECT_NEAR(VolumeOf(cut(b, a, Operation::Subtract)), volumeB - shared, tolerance);
        const Ref<Object> rest = cut(a, b, Operation::Subtract);
        EXPECT_NEAR(VolumeOf(rest), volumeA - shared, tolerance);
        Carve(rest, b, Operation::Union);
        EXPECT_NEAR(VolumeOf(rest), volumeA + volumeB - shared, tolerance);
    }
}

TEST_F(CutTest, AnObjectOfTheSceneCutsAnother) {
    const Ref<Object> wall = Solid(Shape::Box({4, 2.6f, 0.1f})), window = Solid(Shape::Box());
    const Ref<BoolOp> operation = Scene::New("Cut")->Add<BoolOp>();
    operation->a = wall;
    operation->b = window;
    SceneFrame::StartPending();
    EXPECT_NEAR(VolumeOf(wall), 1.04 - 0.1, 1e-5);
    EXPECT_TRUE(window->Destroyed());
}

// Openings of all sizes are cut and closed at random, one over the other. Their places are rounded differently.
TEST_F(CutTest, AWallCanBeCutAgainAndAgain) {
    constexpr int COLUMNS = 16, ROWS = 8;
    constexpr float CELL = 0.25f, THICK = 0.1f;
    for (const unsigned round : {0, 113, 124}) {
        std::mt19937 random(round);
        const float angle = float(round) * 10;
        const Ref<Object> wall =
            Solid(Shape::Box({COLUMNS * CELL, ROWS * CELL, THICK}), {float(round % 5) * 7.3f, 1.3f, 12}, {0, angle, 0});
        bool solid[COLUMNS][ROWS];
        std::fill_n(&solid[0][0], COLUMNS * ROWS, true);
        for (int step = 0; step < 30; ++step) {
            const int width = 1 + int(random() % 4), height = 1 + int(random() % 4),
                      left = int(random() % unsigned(COLUMNS - width + 1)),
                      low = int(random() % unsigned(ROWS - height + 1));
            const bool isCut = random() % 3 > 0;
            const vec3 middle((float(left) + float(width) / 2 - COLUMNS / 2) * CELL,
                              (float(low) + float(height) / 2 - ROWS / 2) * CELL, 0);
            const Ref<Object> opening = Solid(Shape::Box({float(width) * CELL, float(height) * CELL, THICK}),
                                              wall->ToWorld(middle), {0, angle + 180, 0});
            Carve(wall, opening, isCut ? Operation::Subtract : Operation::Union);
            for (int x = left; x < left + width; ++x)
                for (int y = low; y < low + height; ++y) solid[x][y] = !isCut;
            const auto cells = std::count(&solid[0][0], &solid[0][0] + COLUMNS * ROWS, true);
            ASSERT_NEAR(VolumeOf(wall), double(cells) * CELL * CELL * THICK, 1e-4) << round << ' ' << step;
        }
    }
}

}

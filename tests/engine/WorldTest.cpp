#include <gtest/gtest.h>

#include "engine/device/Screen.h"
#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "engine/world/Camera.h"
#include "engine/world/Mesh.h"
#include "engine/world/Sprite3D.h"
#include "engine/world/World.h"

namespace {

class WorldTest : public testing::Test {
protected:
    void TearDown() override { SceneFrame::Quit(); }

    static Ref<Object> Box(const std::string& name, vec3 at, vec3 size = vec3(1)) {
        const Ref<Object> object = Scene::New(name);
        object->SetPosition(at);
        object->Add<BoxCollider>()->Size = size;
        return object;
    }
    static std::string Hit(vec3 from, vec3 direction, float distance = INFINITY, Layers layers = AllBut(2)) {
        const World::Hit hit = World::Cast({from, direction}, distance, layers);
        return hit ? hit.Collider->Name() + " " + std::to_string(int(std::lround(hit.Distance * 100))) : "none";
    }
};

TEST_F(WorldTest, RaysFindTheNearestBoxAsItStandsNow) {
    const Ref<Object> a = Box("a", {0, 0, 0}), b = Box("b", {4, 0, 0}), c = Box("c", {8, 0, 0});
    EXPECT_EQ(Hit({0, 0, 0}, {1, 0, 0}), "b 350");  // a ray ignores the box in which it starts
    EXPECT_EQ(Hit({0, 0, 0}, {5, 0, 0}), "b 350");
    EXPECT_EQ(Hit({0, 0, 0}, {1, 0, 0}, 3.4f), "none");
    EXPECT_EQ(Hit({0, 0, 0}, {0, 0, 0}), "none");

    b->SetPosition({4, 2, 0});
    EXPECT_EQ(Hit({0, 0, 0}, {1, 0, 0}), "c 750");
    b->SetPosition({4, 0, 0});
    b->SetAngles({0, 45, 0});
    EXPECT_EQ(Hit({0, 0, 0}, {1, 0, 0}), "b 329");
    b->Layer = 2;
    EXPECT_EQ(Hit({0, 0, 0}, {1, 0, 0}), "c 750");
    EXPECT_EQ(Hit({0, 0, 0}, {1, 0, 0}, INFINITY, Only(2)), "b 329");
    b->Layer = 0;
    b->Get<BoxCollider>()->Enabled = false;
    c->Active = false;
    EXPECT_EQ(Hit({0, 0, 0}, {1, 0, 0}), "none");
    c->Active = true;
    EXPECT_EQ(Hit({0, 0, 0}, {1, 0, 0}), "c 750");
    Destroy(c);
    EXPECT_EQ(Hit({0, 0, 0}, {1, 0, 0}), "none");
}

TEST_F(WorldTest, AmongEquallyNearTheOldestWins) {
    const Ref<Object> first = Box("first", {3, 0, 0}, {1, 2, 2});
    Box("second", {3.5f, 0, 0}, {2, 2, 2});
    Box("third", {3, 0.5f, 0.5f}, {1, 2, 2});
    EXPECT_EQ(Hit({0, 0, 0}, {1, 0, 0}), "first 250");
    first->SetPosition({9, 0, 0});  // moving does not change its age
    first->SetPosition({3, 0, 0});
    EXPECT_EQ(Hit({0, 0, 0}, {1, 0, 0}), "first 250");
}

TEST_F(WorldTest, MeshCollidersFollowTheirMeshAndHaveNoBacks) {
    const Ref<Object> plate = Scene::New("plate");
    plate->Add<MeshCollider>();
    const Ref<Mesh> mesh = plate->Add<Mesh>();
    EXPECT_EQ(Hit({0, 3, 0}, {0, -1, 0}), "none");
    mesh->Shape = Shape::Plane({2, 2});
    EXPECT_EQ(Hit({0, 3, 0}, {0, -1, 0}), "plate 300");
    EXPECT_EQ(Hit({0, -3, 0}, {0, 1, 0}), "none");
    EXPECT_EQ(Hit({3, 3, 0}, {0, -1, 0}), "none");

    mesh->Shape = Shape::Merge({{*mesh->Shape, glm::translate(mat4(1), vec3(0, 1, 0))}});
    EXPECT_EQ(Hit({0, 3, 0}, {0, -1, 0}), "plate 200");
    plate->SetLocalScale({-1, 1, 1});  // a mirrored plate keeps its front upwards
    EXPECT_EQ(Hit({0, 3, 0}, {0, -1, 0}), "plate 200");
    mesh->Enabled = false;  // the collider needs no visible mesh
    EXPECT_EQ(Hit({0, 3, 0}, {0, -1, 0}), "plate 200");
    Destroy(mesh);
    EXPECT_EQ(Hit({0, 3, 0}, {0, -1, 0}), "none");
}

TEST_F(WorldTest, MeshBoxesAreRightAtOnceAlsoWhileHidden) {
    const Ref<Object> house = Scene::New("house"), room = Scene::New("room");
    room->SetParent(house, Keep::Local);
    house->Active = false;
    const Ref<Mesh> mesh = room->Add<Mesh>();
    EXPECT_TRUE(mesh->WorldBox().Empty());
    mesh->Shape = Shape::Box({4, 2, 2});
    house->SetPosition({10, 0, 0});
    room->SetLocalAngles({0, 90, 0});
    EXPECT_LT(glm::distance(mesh->WorldBox().Centre, vec3(10, 0, 0)), 1e-5f);
    EXPECT_LT(glm::distance(mesh->WorldBox().Size(), vec3(2, 2, 4)), 1e-5f);
    EXPECT_EQ(room->Add<BoxCollider>()->Size, vec3(4, 2, 2));  // as large as the mesh, in local units
}

TEST_F(WorldTest, OwnMaterialsAreCopiedAndSharedOnesStayShared) {
    const Ref<Object> wall = Scene::New("wall");
    const Ref<Mesh> mesh = wall->Add<Mesh>();
    const auto render = std::make_shared<Material>(), glass = std::make_shared<Material>();
    render->Name = "render";
    mesh->SetMaterials({render, glass});
    mesh->OwnMaterial(0)->Color = Colour(1, 0, 0);
    EXPECT_EQ(render->Color, Colour());
    EXPECT_EQ(mesh->MaterialAt(0)->Color, Colour(1, 0, 0));
    EXPECT_EQ(mesh->MaterialAt(0)->Name, "render");
    EXPECT_EQ(mesh->MaterialAt(1), glass);

    const Ref<Sprite3D> sign = Scene::New("sign")->Add<Sprite3D>();
    sign->OwnMaterial()->Order = 3;  // drawn in front of the wall
    sign->Color = Colour(1, 0, 0);
    EXPECT_EQ(sign->MaterialAt()->Order, 3);
}

TEST_F(WorldTest, PointsAndPixelsAreTheSameForEveryCamera) {
    Screen::Set({1280, 800}, 0);
    const Ref<Object> object = Scene::New("camera");
    const Ref<Camera> camera = object->Add<Camera>();
    object->SetPosition({1, 2, 3});
    EXPECT_LT(glm::distance(camera->ToScreen({1, 2, 13}), vec3(640, 400, 10)), 1e-3f);
    EXPECT_GT(camera->ToScreen({2, 3, 13}).x, 640);  // +x is to the right, +y is up
    EXPECT_GT(camera->ToScreen({2, 3, 13}).y, 400);
    object->SetAngles({20, 110, 5});
    object->Active = false;
    for (const bool orthographic : {false, true})
        for (const Area& view : {Area{{0, 0}, {1, 1}}, Area{{0.5f, 0}, {0.5f, 0.25f}}}) {
            camera->Orthographic = orthographic;
            camera->View = view;
            const vec3 point = camera->ToWorld({700, 130}, 12);
            EXPECT_LT(glm::distance(camera->ToScreen(point), vec3(700, 130, 12)), 1e-2f);
            const Ray ray = camera->Ray({700, 130});
            EXPECT_LT(glm::distance(ray.At(glm::distance(ray.Origin, point)), point), 1e-3f);
            // The matrices used for drawing agree with ToScreen().
            const vec4 drawn = camera->Projection() * camera->ViewMatrix() * vec4(point, 1);
            const Area pixels = camera->Pixels();
            EXPECT_LT(glm::distance(pixels.Centre() + vec2(drawn) / drawn.w * pixels.Size * 0.5f, vec2(700, 130)),
                      0.1f);
            EXPECT_TRUE(camera->Sees({point, vec3(0.1f)}));
            EXPECT_FALSE(camera->Sees({camera->ToWorld({700, 130}, -5), vec3(0.1f)}));
            EXPECT_FALSE(camera->Sees({camera->ToWorld({3000, 130}, 12), vec3(0.1f)}));
        }
}

float AreaOf(const Shape& shape) {  // far below 0 if a triangle has its back upwards
    float area = 0;
    for (const auto& part : shape.Parts)
        for (std::size_t i = 0; i < part.size(); i += 3) {
            const vec3 a = shape.Vertices[part[i]], b = shape.Vertices[part[i + 1]], c = shape.Vertices[part[i + 2]];
            const float up = glm::cross(b - a, c - a).y / 2;
            area += up < 0 ? -1e6f : up;
        }
    return area;
}

TEST_F(WorldTest, PolygonsAreDividedByTheEvenOddRule) {
    const std::vector<vec2> square{{0, 0}, {4, 0}, {4, 4}, {0, 4}}, hole{{1, 1}, {1, 3}, {3, 3}, {3, 1}};
    const std::vector<vec2> crossed{{0, 0}, {2, 2}, {2, 0}, {0, 2}};
    std::vector<vec2> star;
    float starArea = 0;
    for (int i = 0; i < 3000; ++i) {
        const float angle = float(i) * 6.2831853f / 3000, radius = i % 2 ? 10 : 8;
        star.push_back(vec2(std::cos(angle), std::sin(angle)) * radius);
    }
    for (std::size_t i = 0; i < star.size(); ++i) {
        const vec2 a = star[i], b = star[(i + 1) % star.size()];
        starArea += (a.x * b.y - b.x * a.y) / 2;
    }
    const struct {
        std::vector<std::vector<vec2>> contours;
        float area;
    } cases[] = {{{square}, 16},
                 {{{square.rbegin(), square.rend()}}, 16},
                 {{square, hole}, 12},
                 {{square, square}, 0},
                 {{crossed}, 2},
                 {{star}, starArea},
                 {{}, 0},
                 {{{{0, 0}, {1, 1}}}, 0}};
    for (const auto& [contours, area] : cases)
        EXPECT_NEAR(AreaOf(*Shape::Tessellate(contours)), area, 0.001f * (1 + area));
}

// The signed volume is right only if a body is closed and all its triangles face outwards.
TEST_F(WorldTest, BodiesOfTemplatesAreClosed) {
    Mesh::Part box, slab;
    box.Box = vec3(1, 2, 3);
    slab.Plan = {{0, 0}, {4, 0}, {4, 2}, {2, 2}, {2, 4}, {0, 4}};
    slab.Height = 0.5f;
    slab.Turn = {90, 0, 0};
    const Ref<Object> object = Scene::New("house");
    object->Add<Mesh>()->Shape = Mesh::Part::Build({box, slab});
    const Shape& shape = **object->Get<Mesh>()->Shape;
    EXPECT_EQ(shape.Parts.size(), 2u);
    for (const auto& part : shape.Parts) {  // both have a volume of 6
        float volume = 0;
        for (std::size_t i = 0; i < part.size(); i += 3)
            volume += glm::dot(shape.Vertices[part[i]],
                               glm::cross(shape.Vertices[part[i + 1]], shape.Vertices[part[i + 2]])) /
                      6;
        EXPECT_NEAR(volume, 6, 1e-4f);
    }
}

}

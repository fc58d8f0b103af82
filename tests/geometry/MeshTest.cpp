#include <gtest/gtest.h>

#include "engine/scene/Scene.h"
#include "engine/world/World.h"
#include "geometry/CustomMesh.h"
#include "geometry/ExplosionDrawing.h"
#include "geometry/MeshCombine.h"
#include "geometry/SetPivotPoint.h"
#include "geometry/Triangulator.h"

namespace {

void ExpectBox(const Box& box, vec3 low, vec3 high) {
    EXPECT_LT(glm::distance(box.Min(), low) + glm::distance(box.Max(), high), 1e-4)
        << box.Min().x << ' ' << box.Min().y << ' ' << box.Min().z << " to " << box.Max().x << ' ' << box.Max().y << ' '
        << box.Max().z;
}

class MeshTest : public testing::Test {
protected:
    void TearDown() override { SceneFrame::Quit(); }

    static Ref<Object> Cube(const std::string& name, vec3 at) {
        const Ref<Object> cube = CustomMesh::ErstelleCube(std::make_shared<Material>(), name);
        cube->SetPosition(at);
        return cube;
    }
    static std::size_t TrianglesOf(const Ref<Object>& object) {
        return (*object->Get<Mesh>()->Shape)->Parts[0].size() / 3;
    }
};

TEST_F(MeshTest, APlateHasTheAreaOfItsOutline) {
    const struct {
        const char *what, *points;
        double area, edge;
    } CASES[] = {
        {"a room", "0;0\n4;0\n4;3\n0;3\n0;0\n", 12, 14},
        {"with a courtyard", "0;0\n4;0\n4;3\n0;3\n0;0\n\n1;1\n2.5;1\n2.5;2\n1;2\n1;1\n", 10.5, 19},
        {"a corner within a side", "0;0\n2;0\n4;0\n4;3\n0;3\n0;0\n", 12, 14},
        {"nothing", "", 0, 0},
    };
    for (const auto& [what, points, area, edge] : CASES) {
        SCOPED_TRACE(what);
        EXPECT_NEAR(double(Triangulator::areaTriangulation(points)), area, 1e-9);
        const Shape& shape = **Triangulator::Triangulate(points, 0.2f, "Boden")->Get<Mesh>()->Shape;
        const std::vector<Vector3d> corners(shape.Vertices.begin(), shape.Vertices.end());
        EXPECT_NEAR(double(Triangulator::getArea(shape.Parts[0], corners)), 2 * area + 0.2 * edge, 1e-5);
    }
}

TEST_F(MeshTest, APlateLiesUnderItsRoom) {
    const Ref<Object> plate = Triangulator::Triangulate("2;1\n6;1\n6;4\n2;4\n2;1\n", 0.2f, "Boden");
    ExpectBox(plate->Get<Mesh>()->WorldBox(), {2, 0, 1}, {6, 0.2f, 4});
    EXPECT_LT(glm::distance(plate->Position(), {4, 0.1f, 2.5f}), 1e-5f);
    EXPECT_NEAR(World::Cast({{2.1f, 2, 1.1f}, {0, -1, 0}}).Distance, 1.8, 1e-4);
    vec2 most(0);
    for (const vec2 texCoord : (*plate->Get<Mesh>()->Shape)->TexCoords) most = glm::max(most, texCoord);
    EXPECT_EQ(most, vec2(4, 3)) << "the texture is in metres";
}

TEST_F(MeshTest, TextureCoordinatesAreFoundOnTheSurface) {
    const std::array<vec2, 3> texture{{{0, 0}, {1, 0}, {0, 1}}};
    const std::array<vec3, 3> corners{{{2, 0, 0}, {6, 0, 0}, {2, 3, 1}}};
    EXPECT_EQ(Triangulator::Get3DFromUV({0.5f, 0.5f}, texture, corners), vec3(4, 1.5f, 0.5f));
    EXPECT_EQ(Triangulator::Get3DFromUV({0.5f, 0.5f}, {}, corners), vec3(0));
}

TEST_F(MeshTest, ThePivotMovesAndTheMeshStays) {
    const std::shared_ptr<Shape> shape = Shape::Box({4, 3, 1}, {2, 1.5f, -0.5f});
    shape->Normals.assign(shape->Vertices.size(), vec3(0, 1, 0));  // other ones than its sides have
    const Ref<Object> object = CustomMesh::Erstelle(shape, nullptr, "Box");
    object->Add<BoxCollider>();
    object->SetPosition({2, 0, 0});
    SetPivotPoint(*object);
    EXPECT_EQ(object->Position(), vec3(4, 1.5f, -0.5f));

    object->SetAngles({0, 90, 0});
    object->SetLocalScale({2, 1, 1});
    const Box before = object->Get<Mesh>()->WorldBox();
    SetPivotPoint(*object, {-1, 1, 0});
    EXPECT_EQ(object->Get<BoxCollider>()->Centre, vec3(2, -1.5f, 0));
    EXPECT_EQ((*object->Get<Mesh>()->Shape)->Bounds().Centre, vec3(2, -1.5f, 0));
    ExpectBox(object->Get<Mesh>()->WorldBox(), before.Min(), before.Max());
    EXPECT_EQ((*object->Get<Mesh>()->Shape)->Normals, shape->Normals);

    SetPivotPoint(*CustomMesh::Erstelle(nullptr, nullptr, "its file is missing"));
}

TEST_F(MeshTest, PartsMoveApartAndBack) {
    const Ref<Object> house = Scene::New("House"), wall = Cube("Wall", {1, 0, 0}), window = Cube("Window", {2, 0, 0});
    const Ref<Object> hidden = Cube("Hidden", {3, 0, 0});
    hidden->Active = false;
    wall->SetParent(house, Keep::World);
    hidden->SetParent(house, Keep::World);
    window->SetParent(wall, Keep::World);
    window->SetAngles({0, 90, 0});
    const auto expectAt = [&](vec3 wallAt, vec3 windowAt) {
        EXPECT_LT(glm::distance(wall->Position(), wallAt), 1e-5f);
        EXPECT_LT(glm::distance(window->Position(), windowAt), 1e-5f);
        EXPECT_EQ(hidden->Position(), vec3(3, 0, 0));
    };
    ExplosionDrawing(*house);
    expectAt({1, 0, 5}, {7, 0, 5});
    ExplosionDrawing(*house, -5);
    expectAt({1, 0, 0}, {2, 0, 0});
}

TEST_F(MeshTest, CombinedMeshesStayWhereTheyWere) {
    const Ref<Object> a = Cube("a", {5, 0, 0}), b = Cube("b", {7, 0, 0});
    const vec3 low(4.5f, -0.5f, -0.5f), high(7.5f, 0.5f, 0.5f);
    const Ref<Object> both = MeshCombine::CombineMeshes({a, b}, "both", false);
    ExpectBox(both->Get<Mesh>()->WorldBox(), low, high);
    EXPECT_EQ(TrianglesOf(both), 24u);
    EXPECT_FALSE(*a->Active);
    EXPECT_EQ(World::Cast({{7, 5, 0}, {0, -1, 0}}).Collider->Name(), "both");

    MeshCombine::CombineMeshes({a, b}, b);
    MeshCombine::CombineMeshes({}, b);  // changes nothing
    ExpectBox(b->Get<Mesh>()->WorldBox(), low, high);
    EXPECT_TRUE(*b->Active);

    a->SetParent(b, Keep::World);
    const Ref<Object> tree = MeshCombine::CombineMeshes(b);
    EXPECT_EQ(tree->Position(), b->Position());
    ExpectBox(tree->Get<Mesh>()->WorldBox(), low, high);
    EXPECT_EQ(TrianglesOf(tree), 36u);
}

TEST_F(MeshTest, MeshesAreCombinedByMaterial) {
    const auto wood = std::make_shared<Material>(), steel = std::make_shared<Material>();
    const Ref<Object> table = Scene::New("table");
    table->SetPosition({3, 0, 0});
    for (int i = 0; i < 3; ++i) {
        const Ref<Object> leg = Cube("leg", {i * 2, 0, 0});
        leg->SetParent(table, Keep::Local);
        leg->Get<Mesh>()->SetMaterial(0, i ? steel : wood);
    }
    const auto parts = MeshCombine::CombineMeshesAndMaterials(table);
    ASSERT_EQ(parts.size(), 2u);
    EXPECT_EQ(parts[1]->Get<Mesh>()->MaterialAt(), steel);
    ExpectBox(parts[1]->Get<Mesh>()->WorldBox(), {4.5f, -0.5f, -0.5f}, {7.5f, 0.5f, 0.5f});

    parts[0]->Get<Mesh>()->SetMaterial(0, steel);
    EXPECT_TRUE(MeshCombine::CombineMeshesAndMaterials(table).empty());
    EXPECT_EQ(table->Get<Mesh>()->MaterialAt(), steel);
    ExpectBox(table->Get<Mesh>()->WorldBox(), {2.5f, -0.5f, -0.5f}, {7.5f, 0.5f, 0.5f});

    const Ref<Object> lamp = Cube("lamp", vec3(0));  // a foot of wood, and steel above it
    lamp->Get<Mesh>()->Shape =
        Mesh::Part::Build({{.Box = vec3(1), .Material = wood}, {.Box = vec3(1), .At = {0, 2, 0}, .Material = steel}});
    lamp->Get<Mesh>()->SetMaterials({wood, steel});
    for (const Ref<Object>& part : MeshCombine::CombineMeshesAndMaterials(lamp)) {
        const Shape& shape = **part->Get<Mesh>()->Shape;
        EXPECT_NEAR(part->Get<Mesh>()->WorldBox().Half.y, 0.5f, 1e-4f);
        EXPECT_EQ(shape.Vertices[shape.Parts[0][0]].y > 1, part->Get<Mesh>()->MaterialAt() == steel);
    }

    const Ref<Object> white = Scene::New("white");  // without a material
    white->Add<Mesh>()->Shape = Shape::Box();
    MeshCombine::CombineMeshesAndMaterials(white);
    EXPECT_TRUE(*white->Get<Mesh>()->Enabled);
    EXPECT_EQ(TrianglesOf(white), 12u);
}

}

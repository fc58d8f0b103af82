#include <gtest/gtest.h>

#include <map>

#include "engine/base/DevLog.h"
#include "engine/scene/Template.h"
#include "engine/world/Mesh.h"
#include "engine/world/World.h"
#include "geometry/Bauflaeche.h"
#include "geometry/CustomMesh.h"
#include "geometry/MeshCombine.h"
#include "geometry/RoomInteriorManager.h"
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

    static Ref<Object> Cube(const std::string& name, const Vector3d& centre, const Vector3d& size) {
        const Ref<Object> cube = CustomMesh::ErstelleCube(nullptr, name);
        const Ref<ScaleMesh> box = cube->Add<ScaleMesh>();
        box->ScaleXYZ(size.x, size.y, size.z);
        box->Center = centre;
        cube->SetPosition(centre.ToVector3());
        return cube;
    }
};

TEST_F(MeshTest, ABoxChangesItsSizeByItsCorners) {
    const Ref<Object> wall = Cube("Wand", {1, 0, 2}, {3, 2.6_d, 0.1_d});
    const Ref<Object> copy = Scene::Copy(wall);
    const Ref<ScaleMesh> box = copy->Get<ScaleMesh>();
    EXPECT_EQ(box->Center, Vector3d(1, 0, 2));
    box->ScaleX(-4);
    box->ScaleY(0);
    ExpectBox(copy->Get<Mesh>()->WorldBox(), {-1, -1.3f, 1.95f}, {3, 1.3f, 2.05f});
    ExpectBox(wall->Get<Mesh>()->WorldBox(), {-0.5f, -1.3f, 1.95f}, {2.5f, 1.3f, 2.05f});
    EXPECT_EQ(box->Scale(), Vector3d(4, 2.6_d, 0.1_d));
    EXPECT_NEAR(World::Cast({{2.9f, 0, 0}, {0, 0, 1}}).Distance, 1.95, 1e-5) << "the collider grows too";

    box->RecalculateMeshBounds();
    EXPECT_EQ(box->Center, Vector3d(0, 0, 0));
}

TEST_F(MeshTest, ABoxKnowsItsCornersInThePlan) {
    const Ref<ScaleMesh> wide = Cube("wide", {1, 0, 2}, {4, 1, 2})->Get<ScaleMesh>();
    EXPECT_EQ(wide->GetRect(), (CustomRect{-1, 3, 4, 2}));
    EXPECT_TRUE(wide->isHorizontal());
    EXPECT_TRUE(CubeContainsPoint(*wide, {3, 0.5_d, 3}));
    EXPECT_FALSE(CubeContainsPoint(*wide, {3, 0.5_d, 3.0001_d}));
    EXPECT_TRUE(CubeContainsCube(*wide, *Cube("in", {2, 0, 2}, {2, 1, 2})->Get<ScaleMesh>()));
    EXPECT_FALSE(CubeContainsCube(*wide, *Cube("higher", {2, 0.1_d, 2}, {2, 1, 2})->Get<ScaleMesh>()));

    // x and z of the inner corners, then of the outer ones.
    const std::map<WandAusrichtung, std::vector<int>> corners = {{WandAusrichtung::links, {3, 1, 3, 3, -1, 1, -1, 3}},
                                                                 {WandAusrichtung::rechts, {-1, 1, -1, 3, 3, 1, 3, 3}},
                                                                 {WandAusrichtung::oben, {-1, 1, 3, 1, -1, 3, 3, 3}},
                                                                 {WandAusrichtung::unten, {-1, 3, 3, 3, -1, 1, 3, 1}}};
    for (const auto& [side, expected] : corners) {
        std::vector<int> found;
        for (const Vector3d& corner : {wide->BottomLeftFrontInnerPoint(side), wide->BottomRightBackInnerPoint(side),
                                       wide->BottomFrontLeftOuterPoint(side), wide->BottomRightBackOuterPoint(side)}) {
            found.insert(found.end(), {int(corner.x), int(corner.z)});
            EXPECT_EQ(corner.y, -0.5_d);
        }
        EXPECT_EQ(found, expected) << int(side);
    }
}

TEST_F(MeshTest, ATileFindsTheCellItSharesWithANeighbour) {
    std::map<std::string, Bauflaeche> tiles;
    const auto add = [&](const std::string& name, const Vector3d& centre) {
        Bauflaeche tile(CustomMesh::ErstellePlane(nullptr, "Bauflaeche_" + name));
        const Ref<ScaleMesh> box = tile.Obj->Add<ScaleMesh>();
        box->ScaleXYZ(4.2_d, 2.2_d, 2.2_d);
        box->Center = centre;
        tile.Obj->SetPosition(centre.ToVector3());
        tile.UpdateCollider();
        return tiles.emplace(tile.Obj->Name, tile).first->second;
    };
    const auto named = [&](const std::string& name) {
        const auto found = tiles.find(name);
        return found == tiles.end() ? nullptr : &found->second;
    };
    const Bauflaeche tile = add("a", {0, 1, 0});
    add("touches only", {0, 1, 2});
    Cube("Wand_1", {0, 1, 0}, {1, 1, 1});
    EXPECT_EQ(tile.ObjekteImUmkreisByName("Wand_").size(), 1u);
    EXPECT_FALSE(tile.FreieFlaeche(named, 2));
    add("b", {2, 1, 0});
    const auto shared = tile.FreieFlaeche(named, 2);
    ASSERT_TRUE(shared);
    EXPECT_NEAR(shared->x, -0.1, 1e-5);
    EXPECT_NEAR(shared->width, 2.2, 1e-5);
    EXPECT_FALSE(tile.FreieFlaeche(named, 1));
}

TEST_F(MeshTest, PlatesHaveTheAreaOfTheirOutline) {
    struct {
        const char *what, *points;
        double area, edge;
    } const CASES[] = {
        {"a room", "0;0\n4;0\n4;3\n0;3\n0;0\n", 12, 14},
        {"as other systems write it", "0;0\r\n4;0\r\n4;3\r\n0;3\r\n\r\n", 12, 14},
        {"with a courtyard", "0;0\n4;0\n4;3\n0;3\n0;0\n\n\n1;1\n2,5;1\n2,5;2\n1;2\n1;1\n", 10.5, 19},
        {"a corner more in a side", "0;0\n2;0\n4;0\n4;3\n0;3\n", 12, 14},
        {"three numbers in a line", "0; 0\n4; 0\n4; 3\n", 0, 0},
        {"nothing", "", 0, 0},
    };
    for (const auto& [what, points, area, edge] : CASES) {
        EXPECT_NEAR(double(Triangulator::areaTriangulation(points)), area, 1e-9) << what;
        const Ref<Object> plate = Triangulator::Triangulate(points, "Boden_1");
        const Shape& shape = **plate->Get<Mesh>()->Shape;
        double surface = 0;
        for (std::size_t i = 0; i < shape.Parts[0].size(); i += 3) {
            const vec3 a = shape.Vertices[shape.Parts[0][i]];
            surface += glm::length(glm::cross(shape.Vertices[shape.Parts[0][i + 1]] - a,
                                              shape.Vertices[shape.Parts[0][i + 2]] - a)) /
                       2;
        }
        EXPECT_NEAR(surface, 4 * area + 2 * edge, 1e-4) << what << ": both sides of top, bottom and walls";
    }
}

TEST_F(MeshTest, APlateCanBeLaidDownUnderItsRoom) {
    const Ref<Object> plate = Triangulator::Triangulate("2;1\n6;1\n6;4\n2;4\n2;1\n", "Boden_1");
    ExpectBox(plate->Get<Mesh>()->WorldBox(), {2, 1, -1}, {6, 4, 0});
    EXPECT_EQ(plate->Position(), vec3(4, 2.5f, -0.5f));
    plate->SetLocalScale({1, 1, 0.2f});
    plate->SetAngles({90, 0, 0});
    plate->SetPosition({4, -0.2f, 2.5f});
    ExpectBox(plate->Get<Mesh>()->WorldBox(), {2, -0.3f, 1}, {6, -0.1f, 4});
    EXPECT_NEAR(World::Cast({{2.1f, 2, 1.1f}, {0, -1, 0}}).Distance, 2.1, 1e-4);
    vec2 most(0);
    for (const vec2 at : (*plate->Get<Mesh>()->Shape)->TexCoords) most = glm::max(most, at);
    EXPECT_EQ(most, vec2(4, 3)) << "a metre of the floor's texture for a metre";
}

TEST_F(MeshTest, ThePivotMovesAndTheMeshStays) {
    const Ref<Object> object = CustomMesh::ErstelleCube(nullptr, "cube");
    (*object->Get<Mesh>()).Shape = Shape::Box({4, 3, 1}, {2, 1.5f, -0.5f});
    object->Add<BoxCollider>();
    object->SetPosition({2, 0, 0});
    object->SetAngles({0, 90, 0});
    object->SetLocalScale({2, 1, 1});
    const Box before = object->Get<Mesh>()->WorldBox();
    for (const vec3 pivot : {vec3(0), vec3(-1, 1, 0)}) {
        SetPivotPoint(*object, pivot);
        const vec3 middle = -pivot * vec3(2, 1.5f, 0.5f);
        EXPECT_LT(glm::distance(object->Get<Mesh>()->Shape->get()->Bounds().Centre, middle), 1e-5f);
        EXPECT_LT(glm::distance(*object->Get<BoxCollider>()->Centre, middle), 1e-5f);
        ExpectBox(object->Get<Mesh>()->WorldBox(), before.Min(), before.Max());
    }
}

TEST_F(MeshTest, CombinedMeshesStayWhereTheyWere) {
    const auto triangles = [](const Ref<Object>& object) { return (*object->Get<Mesh>()->Shape)->Parts[0].size() / 3; };
    const Ref<Object> a = Cube("a", {5, 0, 0}, {2, 1, 1}), b = Cube("b", {7, 0, 0}, {2, 1, 1});
    const Ref<Object> both = MeshCombine::CombineMeshes({a, b}, "both", false);
    ExpectBox(both->Get<Mesh>()->WorldBox(), {4, -0.5f, -0.5f}, {8, 0.5f, 0.5f});
    EXPECT_EQ(triangles(both), 24u);
    EXPECT_FALSE(*a->Active);
    EXPECT_EQ(World::Cast({{7, 5, 0}, {0, -1, 0}}).Collider->Host().Name, "both");

    MeshCombine::CombineMeshes({a, b}, b);
    ExpectBox(b->Get<Mesh>()->WorldBox(), {4, -0.5f, -0.5f}, {8, 0.5f, 0.5f});
    EXPECT_TRUE(*b->Active);

    a->SetParent(b, Keep::World);
    const Ref<Object> tree = MeshCombine::CombineMeshes(b);
    EXPECT_EQ(tree->Position(), b->Position());
    ExpectBox(tree->Get<Mesh>()->WorldBox(), {4, -0.5f, -0.5f}, {8, 0.5f, 0.5f});
    EXPECT_EQ(triangles(tree), 36u);
}

TEST_F(MeshTest, CombinesByMaterial) {
    const auto wood = std::make_shared<Material>(), steel = std::make_shared<Material>();
    const Ref<Object> table = Scene::New("table");
    table->SetPosition({3, 0, 0});
    for (int i = 0; i < 3; ++i) {
        const Ref<Object> leg = Cube("leg", {i, 0, 0}, {0.5_d, 1, 0.5_d});
        leg->SetParent(table, Keep::Local);
        leg->Get<Mesh>()->SetMaterial(0, i ? steel : wood);
    }
    const auto parts = MeshCombine::CombineMeshesAndMaterials(table);
    ASSERT_EQ(parts.size(), 2u);
    EXPECT_EQ(parts[1]->Get<Mesh>()->Material(), steel);
    ExpectBox(parts[1]->Get<Mesh>()->WorldBox(), {3.75f, -0.5f, -0.25f}, {5.25f, 0.5f, 0.25f});

    parts[0]->Get<Mesh>()->SetMaterial(0, steel);
    EXPECT_TRUE(MeshCombine::CombineMeshesAndMaterials(table).empty());
    EXPECT_EQ(table->Get<Mesh>()->Material(), steel);
    ExpectBox(table->Get<Mesh>()->WorldBox(), {2.75f, -0.5f, -0.25f}, {5.25f, 0.5f, 0.25f});
}

TEST_F(MeshTest, FurnitureKnowsItsRoom) {
    Template assets{.Name = "RaumAssets"};
    const Kind& manager = KindOf<RoomInteriorManager>();
    assets.Components = {&manager};
    assets.Items = {{&manager, {{"room", "Bad"}, {"furniture", "Bath"}}, "here"}};
    Template tub{.Name = "Tub"};
    tub.Components = {&KindOf<Kategorisierung>()};
    tub.Settings = {{tub.Components[0], tub.Components[0]->Find("stands"), "EinzelnEcke", "here"}};
    assets.Children = {{.Name = "Bath", .Children = {tub, {.Name = "Mat"}}}};
    const Ref<Object> object = Scene::Create(assets);

    const auto found = RoomInteriorManager::instance();
    EXPECT_EQ(&found->Host(), object);
    EXPECT_FALSE(found->getRoomObject(RaumTyp::Buero));
    const roomInteriorObj* bath = found->getRoomObject(RaumTyp::Bad);
    ASSERT_TRUE(bath);
    EXPECT_EQ(bath->listGameObj.size(), 2u);
    EXPECT_EQ(object->Find<Kategorisierung>("Bath/Mat")->raumTyp, RaumTyp::Bad);
    const auto corner = bath->getObjectPosCategoryList(Model3DPositionCategory::EinzelnEcke);
    ASSERT_EQ(corner.size(), 1u);
    EXPECT_EQ(corner[0]->Name, "Tub");
}

}

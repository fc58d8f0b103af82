#include <gtest/gtest.h>

#include "engine/world/Mesh.h"
#include "geometry/Bauflaeche.h"
#include "geometry/CustomMesh.h"

namespace {

class ScaleMeshTest : public testing::Test {
protected:
    void TearDown() override { SceneFrame::Quit(); }

    static Ref<ScaleMesh> Cube(const std::string& name, const Vector3d& centre, const Vector3d& size) {
        const Ref<ScaleMesh> box = CustomMesh::ErstelleCube(nullptr, name)->Add<ScaleMesh>();
        box->ScaleXYZ(size);
        box->Center = centre;
        box->Host().SetPosition(centre.ToVector3());
        return box;
    }
};

TEST_F(ScaleMeshTest, ANewSizeMovesTheVertices) {
    const Ref<ScaleMesh> wall = Cube("Wand", {1, 0, 2}, {3, 2.6_d, 0.1_d});
    wall->ScaleX(-4);
    wall->ScaleY(0);
    EXPECT_EQ(wall->Scale(), Vector3d(4, 2.6_d, 0.1_d));
    const Box box = wall->Get<Mesh>()->WorldBox();
    EXPECT_LT(glm::distance(box.Min(), {-1, -1.3f, 1.95f}) + glm::distance(box.Max(), {3, 1.3f, 2.05f}), 1e-5);
    wall->RecalculateMeshBounds();
    EXPECT_EQ(wall->Center, Vector3d::zero);
}

TEST_F(ScaleMeshTest, ABoxKnowsItsPlaceOnThePlan) {
    const Ref<ScaleMesh> wide = Cube("wide", {1, 0, 2}, {4, 1, 2});
    EXPECT_EQ(wide->GetRect(), (PlanRect{-1, 3, 1, 3}));
    EXPECT_TRUE(wide->isHorizontal());
    EXPECT_EQ(wide->BerechneVersatzKontrollPunkte(true)[1], Vector3d(2.95_d, -0.5_d, 1.05_d));
    EXPECT_EQ(wide->BerechneVersatzKontrollPunkte(false)[1], Vector3d(-0.95_d, -0.5_d, 2.95_d));
    EXPECT_TRUE(wide->CubeContainsPoint({3, 0.5_d, 3}));
    EXPECT_FALSE(wide->CubeContainsPoint({3, 0.5_d, 3.0001_d}));
    EXPECT_TRUE(wide->CubeContainsCube(*Cube("in", {2, 0, 2}, {2, 1, 2})));
    EXPECT_FALSE(wide->CubeContainsCube(*Cube("higher", {2, 0.1_d, 2}, {2, 1, 2})));

    const std::vector<Vector3d> base = wide->PointsBase();
    EXPECT_EQ(SortVertices(base, &Vector3d::x, false), std::vector(base.begin(), base.begin() + 2));
    EXPECT_EQ(SortVertices(base, &Vector3d::z, true), (std::vector{base[0], base[2]}));
    EXPECT_EQ(SortVertices(base, &Vector3d::y, true), base);
}

TEST_F(ScaleMeshTest, ATileFindsTheCellThatItSharesWithAnother) {
    std::vector<Bauflaeche> tiles;
    const auto add = [&](const Vector3d& centre) {
        Bauflaeche& tile = tiles.emplace_back(CustomMesh::ErstellePlane(nullptr, "Bauflaeche_1"));
        const Ref<ScaleMesh> box = tile.Obj->Add<ScaleMesh>();
        box->ScaleXYZ({4.2_d, 2.2_d, 2.2_d});
        box->Center = centre;
        tile.Obj->SetPosition(centre.ToVector3());
        tile.UpdateCollider();
    };
    add({0, 1, 0});
    add({0, 1, 2.1_d});
    Cube("Wand_1", {0, 1, 0}, {1, 1, 1});
    Cube("Wand_2", {9, 1, 0}, {1, 1, 1});
    EXPECT_EQ(tiles[0].ObjekteImUmkreisByName("Wand_").size(), 1u);
    EXPECT_FALSE(tiles[0].FreieFlaeche(tiles, 2));
    add({2, 1, 0});
    EXPECT_EQ(tiles[0].FreieFlaeche(tiles, 2), (PlanRect{-0.1_d, 2.1_d, -1.1_d, 1.1_d}));
    EXPECT_FALSE(tiles[0].FreieFlaeche(tiles, 1));
    tiles[2].Etage = 1;
    EXPECT_FALSE(tiles[0].FreieFlaeche(tiles, 2)) << "on another storey";
    tiles[0].Obj->Get<ScaleMesh>()->ScaleX(2.2_d);
    EXPECT_FALSE(tiles[0].FreieFlaeche(tiles, 2)) << "shares its own area";
}

}

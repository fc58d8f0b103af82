#include "house3d/SceneMarkers.h"

#include <gtest/gtest.h>

#include "engine/app/App.h"
#include "engine/resources/Material.h"
#include "engine/world/Mesh.h"
#include "support/NoWarnings.h"
#include "support/TemporaryFolder.h"

namespace {

class SceneMarkersTest : public testing::Test {
protected:
    template <class T>
    Ref<T> Mark(int parts = 1) {
        const Ref<Object> object = Scene::New("Body");
        const Ref<Mesh> mesh = object->Add<Mesh>();
        mesh->Shape = Mesh::Part::Build(std::vector<Mesh::Part>(std::size_t(parts), {.Box = vec3(1)}));
        mesh->SetMaterials(std::vector(std::size_t(parts), std::make_shared<Material>()));
        return object->Add<T>();
    }

    const TemporaryFolder m_data;
    App m_app{{.Name = "MarkersTest", .Headless = true, .Size = {64, 64}, .Data = m_data, .Assets = "assets"}};
    const NoWarnings m_noWarnings;
};

}

TEST_F(SceneMarkersTest, PicturesAreCountedFromTheUpperLeft) {
    const Ref<PartikelNummern> picture = Mark<PartikelNummern>();
    m_app.Step();
    const struct {
        int number;
        vec2 offset;  // of the lower left corner
    } CASES[] = {{1, {0, 0.9f}}, {10, {0.9f, 0.9f}}, {11, {0, 0.8f}}, {100, {0.9f, 0}}, {0, {0.9f, 1}}};
    for (const auto& [number, offset] : CASES) {
        picture->Number = number;
        const Material& material = *picture->Get<Mesh>()->MaterialAt();
        EXPECT_NEAR(glm::distance(*material.Offset, offset), 0, 0.0001f) << number;
        EXPECT_EQ(*material.Tiling, vec2(0.1f));
    }
}

TEST_F(SceneMarkersTest, AnOutlineSurroundsAllPartsOfAMesh) {
    const Ref<Outliner> outliner = Mark<Outliner>(2);
    m_app.Step();
    const Ref<Mesh> body = outliner->Get<Mesh>(), edge = outliner->Find<Mesh>("Outline");
    for (const int part : {0, 1}) {
        EXPECT_EQ(*body->MaterialAt(part)->Look, Finish::OutlineBody);
        EXPECT_EQ(*edge->MaterialAt(part)->Look, Finish::OutlineEdge);
        EXPECT_EQ(*edge->MaterialAt(part)->Color, outliner->OutlineColor);
    }
}

TEST_F(SceneMarkersTest, AnAidForLayoutIsGoneInTheApp) {
    Mark<GizmoObject>();
    m_app.Step();
    EXPECT_FALSE(Scene::Find("Body"));
}

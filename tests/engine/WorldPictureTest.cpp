#include <gtest/gtest.h>

#include <fstream>

#include "engine/app/App.h"
#include "engine/draw/Draw.h"
#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/world/Camera.h"
#include "engine/world/Light.h"
#include "engine/world/Mesh.h"
#include "engine/world/World.h"
#include "support/TemporaryFolder.h"

namespace {

constexpr Colour WHITE(1, 1, 1), RED(1, 0, 0), GREEN(0, 1, 0), BLUE(0, 0, 1);

// Fixture with a camera that looks down from above, at 10 pixels a metre. The origin is in the middle of the picture.
class WorldPictureTest : public testing::Test {
protected:
    void SetUp() override {
        const Ref<Object> object = Scene::New("camera");
        object->SetPosition({0, 30, 0});
        object->SetAngles({90, 0, 0});
        m_camera = object->Add<Camera>();
        m_camera->Orthographic = true;
        m_camera->HalfHeight = 10;
    }
    void TearDown() override { Draw::Quality = 5; }

    Ref<Mesh> Plate(vec3 at, float size, Colour colour, Finish look = Finish::Unlit, int order = 0) {
        const Ref<Object> object = Scene::New("plate");
        object->SetPosition(at);
        const Ref<Mesh> mesh = object->Add<Mesh>();
        mesh->Shape = Shape::Plane(vec2(size));
        const auto material = mesh->OwnMaterial();
        material->Color = colour;
        material->Look = look;
        material->Order = order;
        return mesh;
    }
    Colour At(float x, float z) {
        m_app.Step();
        return Draw::Read(100 + int(x * 10), 100 + int(z * 10), 1, 1).At(0, 0);
    }
    static void ExpectNear(Colour seen, Colour expected) {
        EXPECT_LT(glm::distance(vec4(seen), vec4(expected)), 0.02f)
            << seen.R << ' ' << seen.G << ' ' << seen.B << " instead of " << expected.R << ' ' << expected.G << ' '
            << expected.B;
    }

    const TemporaryFolder m_data;
    App m_app{{.Name = "WorldTest", .Headless = true, .Size = {200, 200}, .Data = m_data, .Assets = m_data}};
    Ref<Camera> m_camera;
};

TEST_F(WorldPictureTest, ChangesShowInTheNextPicture) {
    const Ref<Mesh> plate = Plate({3, 0, 4}, 2, RED);
    ExpectNear(At(3, 4), RED);  // x is right, z is up on the plan
    ExpectNear(At(-3, 4), WHITE);
    plate->MaterialAt()->Color = GREEN;
    ExpectNear(At(3, 4), GREEN);
    plate->Host().SetPosition({-3, 0, 4});
    ExpectNear(At(3, 4), WHITE);
    ExpectNear(At(-3, 4), GREEN);
    plate->Shape = Shape::Merge({{*plate->Shape, glm::translate(mat4(1), vec3(6, 0, 0))}});
    ExpectNear(At(3, 4), GREEN);
    m_camera->Layers = AllBut(8);
    plate->Host().Layer = 8;
    ExpectNear(At(3, 4), WHITE);
    plate->Host().Layer = 0;
    ExpectNear(At(3, 4), GREEN);
    plate->Enabled = false;
    ExpectNear(At(3, 4), WHITE);
    plate->Enabled = true;
    plate->Host().SetAngles({180, 0, 0});  // the back faces the camera, and is not drawn
    ExpectNear(At(3, -4), WHITE);
    ExpectNear(At(3, 4), WHITE);
    plate->Host().SetAngles({0, 0, 0});
    for (const float x : {1.0f, 2.0f, 3.0f}) {
        m_camera->Host().SetPosition({x * 3, 30, 0});
        ExpectNear(At(3 - x * 3, 4), GREEN);
        ExpectNear(At(8 - x * 3, 4), WHITE);
    }
}

TEST_F(WorldPictureTest, NeedsNoMultisampling) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    setenv("GALLIUM_DRIVER", "softpipe", true);  // a renderer without it, for the new process
    Plate({0, 0, 0}, 2, RED);
    EXPECT_EXIT((ExpectNear(At(0, 0), RED), std::_Exit(HasFailure())), testing::ExitedWithCode(0), "");
    unsetenv("GALLIUM_DRIVER");
}

TEST_F(WorldPictureTest, ChangesWhileHiddenAreShownLater) {
    const Ref<Mesh> plate = Plate({0, 0, 0}, 2, RED);
    ExpectNear(At(0, 0), RED);
    plate->Host().Active = false;
    plate->MaterialAt()->Color = GREEN;
    Plate({5, 0, 5}, 2, BLUE);
    ExpectNear(At(0, 0), WHITE);
    plate->Host().Active = true;
    ExpectNear(At(0, 0), GREEN);
}

TEST_F(WorldPictureTest, TheInterfaceChangesOverIt) {
    Plate({7, 0, 7}, 2, RED);
    const Ref<Canvas> canvas = Scene::New("Canvas")->Add<Canvas>();
    const Ref<Image> image = Scene::New("Image")->Add<Image>();
    image->Host().SetParent(&canvas->Host(), Keep::Local);
    image->Get<Rect>()->Size = vec2(40);
    for (const Colour colour : {GREEN, BLUE}) {
        image->Color = colour;
        ExpectNear(At(0, 0), colour);
        ExpectNear(At(7, 7), RED);
    }
    image->Enabled = false;
    ExpectNear(At(0, 0), WHITE);
}

TEST_F(WorldPictureTest, PicturesKeepTheirColoursWhenScaledDown) {
    const Ref<Canvas> canvas = Scene::New("Canvas")->Add<Canvas>();
    const Ref<RawImage> image = Scene::New("Image")->Add<RawImage>();
    image->Host().SetParent(&canvas->Host(), Keep::Local);
    image->Get<Rect>()->Size = vec2(10);
    for (const glm::ivec2 size : {glm::ivec2(1), {1, 37}, {301, 1}, {301, 129}, {64, 64}}) {
        SCOPED_TRACE(std::to_string(size.x) + " x " + std::to_string(size.y));
        Picture halves(size.x, size.y, GREEN);
        for (int x = (size.x + 1) / 2; x < size.x; ++x)
            for (int y = 0; y < size.y; ++y) halves.Set(x, y, BLUE);
        image->Texture = std::make_shared<Texture>(halves);
        ExpectNear(At(-0.4f, 0), GREEN);
        ExpectNear(At(0.4f, 0), size.x > 1 ? BLUE : GREEN);
    }
}

TEST_F(WorldPictureTest, SeeThroughSurfacesLieOverWhatIsBehindThem) {
    Plate({0, 3, 0}, 4, BLUE.WithAlpha(0.5f), Finish::DiffuseTransparent);
    Plate({0, 2, 0}, 6, RED.WithAlpha(0.5f), Finish::DiffuseTransparent);
    Plate({0, 1, 0}, 8, GREEN);
    ExpectNear(At(2.5f, 0), {0.5f, 0.5f, 0});
    ExpectNear(At(0, 0), {0.25f, 0.25f, 0.5f});
    const Ref<Mesh> label = Plate({0, 3, 0}, 1, WHITE, Finish::Unlit, 1);  // at the same height as the blue plate
    ExpectNear(At(0, 0), WHITE);
    label->MaterialAt()->Order = -1;
    ExpectNear(At(0, 0), {0.5f, 0.5f, 1});
}

TEST_F(WorldPictureTest, TheFirstLightCastsShadowsAsFarAsTheQualitySays) {
    const Ref<Object> sun = Scene::New("sun");
    sun->SetAngles({45, 90, 0});  // shines from the left
    sun->Add<Light>();
    Plate({0, 0, 0}, 40, WHITE, Finish::Diffuse)->CastsShadow = false;
    const Ref<Mesh> box = Plate({0, 3, 0}, 2, RED, Finish::Diffuse);
    const float lit = At(-3, 0).R;
    EXPECT_LT(At(3, 0).R, lit - 0.1f);
    box->CastsShadow = false;
    EXPECT_NEAR(At(3, 0).R, lit, 0.01f);
    box->CastsShadow = true;
    Draw::Quality = 3;  // shadows up to 40 m from the camera
    EXPECT_LT(At(3, 0).R, lit - 0.1f);
    Draw::Quality = 0;  // shadows up to 15 m from the camera, which is at 30 m
    EXPECT_NEAR(At(3, 0).R, lit, 0.01f);
}

TEST_F(WorldPictureTest, AWeakLightDarkensAllSurfaces) {
    const Ref<Object> sun = Scene::New("sun");
    const Ref<Light> light = sun->Add<Light>();
    Plate({0, 0, 0}, 40, WHITE, Finish::Diffuse);
    for (const float angle : {0, 45, 90}) {
        sun->SetAngles({angle, 0, 0});
        light->Intensity = 1;
        const float usual = At(0, 0).R;
        light->Intensity = 0.4f;
        EXPECT_NEAR(At(0, 0).R, 0.4f * usual, 0.01f);
    }
}

TEST_F(WorldPictureTest, ALightWithAShadeHasSoftShadows) {
    const Ref<Object> sun = Scene::New("sun");
    sun->SetAngles({45, 90, 0});
    const Ref<Light> light = sun->Add<Light>();
    light->Shade = Colour(0.5f, 0.6f, 0.7f);
    light->ShadowSphere = vec4(0, 0, 0, 8);
    Plate({0, 0, 0}, 40, WHITE, Finish::Diffuse)->CastsShadow = false;
    const Ref<Mesh> box = Plate({0, 3, 0}, 2, RED, Finish::Diffuse);
    for (const int quality : {0, 3, 5}) {
        Draw::Quality = quality;
        ExpectNear(At(3, 0), **light->Shade);
        EXPECT_GT(At(-3, 0).R, 0.9f);
    }
    box->Host().SetPosition({0, 3, 4});  // the shadow follows the box
    EXPECT_GT(At(3, 0).R, 0.9f);
    ExpectNear(At(3, 4), **light->Shade);
    light->ShadowSphere = vec4(-9, 0, 0, 8);
    EXPECT_GT(At(3, 4).R, 0.9f);
}

TEST_F(WorldPictureTest, CamerasRide) {
    Object& eye = m_camera->Host();
    const auto expectAt = [&](vec3 place, vec3 forward) {
        EXPECT_LT(glm::distance(eye.Position(), place), 1e-3f) << eye.Position().x << ' ' << eye.Position().y;
        EXPECT_LT(glm::distance(eye.Forward(), forward), 1e-3f);
    };
    const RoutineHandle around = m_camera->Start(m_camera->RotateAroundTarget({5, 0, 0}, {0, 0, 1}, 90, 165));
    m_app.Step(10);
    EXPECT_TRUE(around.Running());
    m_app.Step(10);
    EXPECT_FALSE(around.Running());
    expectAt({-25, -5, 0}, {1, 0, 0});
    m_camera->Start(m_camera->RideTo({1, 2, 3}, RotationTowards({0, 0, 1})));
    m_app.Step(30);
    expectAt({1, 2, 3}, {0, 0, 1});
}

TEST_F(WorldPictureTest, TemplatesDefineShapes) {
    const auto write = [&](const char* name, const char* text) { std::ofstream(m_data / name) << text; };
    write("materials.xml",
          "<Materials><Material path='red' look='unlit' color='#FF0000'/>"
          "<Material path='blue' look='unlit' color='#0000FF'/></Materials>");
    write("radiator.xml", "<Mesh><Part box='2 1 2' material='red'/><Part box='1 1 1' at='0 1 0'/></Mesh>");
    write("house.xml",
          "<Scene>"
          "<Mesh name='wall' at='-5 0 0' components='BoxCollider'>"
          "<Part plan='0 0, 2 0, 2 2, 0 2' height='3' at='0 1 0' material='blue'/></Mesh>"
          "<Mesh name='heater' shape='radiator' at='5 0 0' components='MeshCollider'/>"
          "<Mesh name='other' shape='radiator' materials='blue, red' at='5 0 5'/>"
          "</Scene>");
    Assets::Open(m_data);
    m_app.Open("house");
    ExpectNear(At(-4, 1), BLUE);
    ExpectNear(At(-6, 1), WHITE);
    ExpectNear(At(5.8f, 0.8f), RED);
    ExpectNear(At(5.8f, 5.8f), BLUE);
    ExpectNear(At(5, 5), RED);
    const auto above = [](float x, float z) { return World::Cast({{x, 20, z}, {0, -1, 0}}).Distance; };
    EXPECT_FLOAT_EQ(above(-4, 1), 16);
    EXPECT_FLOAT_EQ(above(5, 0), 18.5f);
    EXPECT_FLOAT_EQ(above(5.8f, 0.8f), 19.5f);
}

}

#include "geometry/Raycast3D.h"

#include "core/MainManager.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Selectable.h"
#include "engine/ui/Ui.h"
#include "engine/world/Camera.h"
#include "support/TestApp.h"

namespace {

class RaycastTest : public TestApp {};

TEST_F(RaycastTest, TouchesOfTheInterfaceHitNothing) {
    const Ref<Object> wall = Scene::New("Wall"), canvas = Scene::New("Canvas"), field = Scene::New("CustomInput 7");
    wall->Add<BoxCollider>();
    canvas->Add<Canvas>();
    field->SetParent(canvas, Keep::Local);
    field->Add<Selectable>();
    field->GetOrAdd<Rect>()->Size = {50, 50};
    m_app.Step();

    const Ray ray{{0, 0, -5}, {0, 0, 1}};
    EXPECT_FLOAT_EQ(Raycast3D::Raycast(ray).Distance, 4.5f);
    EXPECT_FALSE(Raycast3D::Raycast(ray, 4, AllBut(2)));
    {
        const auto lock = MainManager::LockRaycast.Hold();
        EXPECT_FALSE(Raycast3D::Raycast(ray));
        EXPECT_FALSE(Raycast3D::Raycast(ray, 0, "CustomInput"));
    }
    m_app.Press(0, {160, 100});
    m_app.Step();
    Ui::Select(field);
    EXPECT_FALSE(Raycast3D::Raycast(ray));
    EXPECT_FALSE(Raycast3D::Raycast(ray, 0));
    EXPECT_TRUE(Raycast3D::Raycast(ray, 1)) << "another finger";
    EXPECT_TRUE(Raycast3D::Raycast(ray, 0, "CustomInput"));
    Ui::Select(nullptr);
    EXPECT_TRUE(Raycast3D::Raycast(ray, 0)) << "nothing is selected";
}

TEST_F(RaycastTest, TheDistanceIsThatOfTheNearestObject) {
    const Ref<Object> camera = Scene::New("Camera");
    camera->Tag = "MainCamera";
    camera->Add<Camera>();
    const Ref<Object> wall = Scene::New("Wall");
    wall->Add<BoxCollider>();
    wall->SetPosition({0, 0, 5});
    wall->SetLocalScale({1, 3, 1});
    m_app.Step();
    EXPECT_NEAR(Raycast3D::RaycastDistToObject("Wall", {160, 100}), 4.2 + 1.5, 0.01);  // from the near plane
    EXPECT_EQ(Raycast3D::RaycastDistToObject("Door", {160, 100}), 0);
}

}

#include <gtest/gtest.h>

#include <filesystem>

#include "core/MainManager.h"
#include "engine/app/App.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Selectable.h"
#include "engine/ui/Ui.h"
#include "geometry/Raycast3D.h"

namespace fs = std::filesystem;

namespace {

TEST(Raycast3D, LeavesTouchesOfTheInterfaceAlone) {
    const fs::path folder = fs::temp_directory_path() / ("raycast-test-" + std::to_string(getpid()));
    App app({.name = "RaycastTest", .headless = true, .size = {320, 200}, .data = folder, .assets = folder});
    Scene::New("Wall")->Add<BoxCollider>();
    const Ref<Object> canvas = Scene::New("Canvas");
    canvas->Add<Canvas>();
    const Ref<Object> field = Scene::New("CustomInput 7");
    field->SetParent(canvas, Keep::Local);
    field->Add<Selectable>();
    field->GetOrAdd<Rect>()->Size = {50, 50};
    app.Step();

    const Ray ray{{0, 0, -5}, {0, 0, 1}};
    EXPECT_FLOAT_EQ(Raycast3D::Raycast(ray).Distance, 4.5f);
    EXPECT_FALSE(Raycast3D::Raycast(ray, 4, Layers::All()));
    {
        const auto lock = MainManager::LockRaycast.Hold();
        EXPECT_FALSE(Raycast3D::Raycast(ray));
        EXPECT_FALSE(Raycast3D::Raycast(ray, 0, "CustomInput"));
    }
    app.Press(0, {160, 100});
    app.Step();
    EXPECT_FALSE(Raycast3D::Raycast(ray));
    EXPECT_FALSE(Raycast3D::Raycast(ray, 0));
    EXPECT_TRUE(Raycast3D::Raycast(ray, 1)) << "another finger";
    EXPECT_TRUE(Raycast3D::Raycast(ray, 0, "CustomInput"));
    Ui::Select(nullptr);
    EXPECT_TRUE(Raycast3D::Raycast(ray, 0)) << "nothing is selected";
    fs::remove_all(folder);
}

}

// Measures the CPU time that the main thread, with the graphics driver, needs to draw the house of the energy check.
#include "CpuTime.h"
#include "engine/app/App.h"
#include "engine/draw/Draw.h"
#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "engine/world/Camera.h"
#include "house3d/DrawnHouse.h"
#include "house3d/HouseCamera.h"
#include "support/TemporaryFolder.h"

int main() {
    const TemporaryFolder folder;
    App app({.Name = "Bench", .Headless = true, .Data = folder});
    Draw::OnlyWhenRead = false;
    const Ref<Object> eye = Scene::New("Camera");
    eye->Tag = "MainCamera";
    eye->Add<Camera>();
    const auto camera = eye->Add<HouseCamera>();
    camera->Jump(Poses::START);
    const auto house = Scene::Create(*Load<Template>("Prefabs/Houses/House"))->Get<DrawnHouse>();
    const auto show = [&](int storeys, int i) {
        HouseLook look{.Form = HouseTypes(i % 4), .Storeys = storeys, .Roof = Dachtypen(i % 5)};
        look.Neighbours.fill({Neighbour::SeeThrough});
        house->Show(look);
    };
    Measure("a house of 2 storeys is drawn anew", "1 ms", 100, [&](int i) { show(2, i); });
    Measure("a house of 11 storeys", "", 100, [&](int i) { show(11, i); });
    Measure("the same, and its frame", "", 100, [&](int i) {
        show(2, i);
        app.Step();
    });
    Measure("1,000 fingers find what lies under them", "", 10, [&](int) {
        for (int i = 0; i < 1000; ++i) house->PickPart({float(i % 40) * 32, float(i / 40) * 32});
    });
    Measure("a frame of a ride", "10 ms", 60, [&](int i) {
        if (i == 0) camera->Present(Poses::FREE);
        app.Step();
    });
}

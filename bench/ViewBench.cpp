// Measures the CPU time that the main thread, with the graphics driver, needs to show houses with 10, 100 and 1,000
// rooms, and the memory of the process. Each house is measured in a process of its own.
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <fstream>

#include "CpuTime.h"
#include "SampleHouse.h"
#include "data/DataManager.h"
#include "data/Projekt.h"
#include "engine/app/App.h"
#include "engine/draw/Draw.h"
#include "engine/ui/Canvas.h"
#include "engine/world/Camera.h"
#include "model/heating/Waermeerzeuger.h"
#include "plan/Move.h"
#include "support/TemporaryFolder.h"
#include "view/HouseView.h"

namespace {

void PrintMemory(const char* aim) {
    long pages = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> pages >> resident;
    std::printf("%-44s %9.0f MB   %s\n", "memory of the app", double(resident) * double(sysconf(_SC_PAGESIZE)) / 1e6,
                aim);
}

void MoveWall(const Decimal& by) {
    Geschoss& storey = *DataManager::Current_Haus->getGeschoss(1);
    std::vector<PlanRoom> plan = storey.Plan();
    const PlanWall wall = *std::ranges::find(plan[0].Walls, WandAusrichtung::rechts, &PlanWall::Side);
    Move(plan, wall.Id, wall.Line + by);
    storey.SetPlan(plan);
}

void Run(const std::filesystem::path& folder, int rooms) {
    std::printf("%d rooms\n", rooms);
    App app({.Name = "Bench", .Headless = true, .Data = folder});
    Draw::OnlyWhenRead = false;
    if (!DbManager::InitDBConnection()) return;
    const auto project = std::make_shared<Projekt>();
    project->Insert();
    DataManager::Current_Projekt = project;
    {
        const auto house = Haus::Open(*project);
        Build(*house, rooms);
        house->Waermeerzeuger().SetAufstellraum(house->getGeschoss(1)->Raeume.front());
    }
    const Ref<Object> eye = Scene::New("Camera");
    eye->Tag = "MainCamera";
    const Ref<Camera> camera = eye->Add<Camera>();
    const Ref<Object> canvas = Scene::New("Canvas");
    canvas->Add<Canvas>();
    app.Step();

    std::shared_ptr<Haus>& house = DataManager::Current_Haus;
    camera->Orthographic = true;
    camera->HalfHeight = 20;
    eye->SetPosition({20, 30, 15});
    eye->SetAngles({90, 0, 0});
    const Ref<PlanView> plan = PlanView::Instance();
    Measure("the first picture of any house", "", 1, [&](int) { app.Step(); });  // the driver compiles shaders
    Measure("open it as a plan", "300 ms", 1, [&](int) {
        house = Haus::Open(*project);
        plan->Show({*house, 1, true});
        app.Step();
    });
    PrintMemory("190 MB");
    Measure("move a wall, up to the picture", "16 ms", 10, [&](int i) {
        MoveWall(i % 2 ? -1 : 1);
        app.Step();
    });
    Measure("zoom", "16 ms", 20, [&](int i) {
        camera->HalfHeight = 20 - float(i) / 2;
        app.Step();
    });
    Measure("touch the plan", "0.03 ms", 1000, [&](int i) {
        Pick(camera->Ray({i, 400}), Only(Seen::Raum, Seen::Fenster, Seen::Tuer, Seen::Heizung));
    });
    plan->Host().Active = false;

    camera->Orthographic = false;
    camera->FieldOfView = 20;
    camera->Layers = AllBut(Seen::Decke);
    eye->SetPosition({100, 150, -200});
    eye->SetRotation(RotationTowards({-60, -145, 215}));
    const Ref<HouseView> view = HouseView::Instance();
    view->Labels = canvas;
    Measure("show it in 3D", "800 ms", 1, [&](int) {
        view->Show({*house});
        app.Step();
    });
    PrintMemory("320 MB");
    Measure("turn it", "16 ms", 60, [&](int) {
        eye->RotateAbout({40, 5, 15}, {0, 1, 0}, 3);
        app.Step();
    });
    Measure("move a wall, up to the picture in 3D", "", 4, [&](int i) {
        MoveWall(i % 2 ? -1 : 1);
        app.Step();
    });
    Measure("touch it in 3D", "0.1 ms", 1000, [&](int i) {
        Pick(camera->Ray({i, 400}), Only(Seen::Raum, Seen::Fenster, Seen::Tuer, Seen::Heizung));
    });
    house = nullptr;
}

}

int main() {
    const TemporaryFolder folder;
    for (const int rooms : {10, 100, 1000}) {
        if (const pid_t child = fork()) {
            waitpid(child, nullptr, 0);
        } else {
            Run(folder / std::to_string(rooms), rooms);
            std::fflush(stdout);
            _exit(0);
        }
    }
}

// Measures time and memory for the records of houses with 10, 100 and 1,000 rooms.

#include <malloc.h>

#include <chrono>
#include <cstdio>
#include <functional>

#include "SampleHouse.h"
#include "data/DataManager.h"
#include "data/Projekt.h"
#include "engine/device/Paths.h"
#include "engine/resources/Assets.h"
#include "plan/Move.h"
#include "support/TemporaryFolder.h"

namespace {

double Time(const std::function<void()>& action) {
    const auto begin = std::chrono::steady_clock::now();
    action();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - begin).count();
}

void Print(const char* what, int rooms, double time, const char* aim = "") {
    std::printf("%-40s %5d rooms %9.3f ms   %s\n", what, rooms, time, aim);
}

void Measure(int rooms) {
    const auto project = std::make_shared<Projekt>();
    project->Insert();
    DataManager::Current_Projekt = project;
    auto house = Haus::Open(*project);
    Print("draw and furnish them", rooms, Time([&] { Build(*house, rooms); }));

    double best = INFINITY;  // fastest of three rounds, as other processes disturb the measurement
    for (int i = 0; i < 3; ++i) {
        house = nullptr;
        const std::size_t before = mallinfo2().uordblks;
        best = std::min(best, Time([&] { house = Haus::Open(*project); }));
        if (i == 2)
            std::printf("%-40s %5d rooms %9.3f MB   20 MB\n", "memory of the house", rooms,
                        double(mallinfo2().uordblks - before) / 1e6);
    }
    Print("open the house", rooms, best, "100 ms");

    Geschoss& storey = *house->getGeschoss(1);
    std::vector<PlanRoom> plan;
    Print("plan of the ground floor", rooms, Time([&] { plan = storey.Plan(); }), "5 ms");
    const PlanWall wall = *std::ranges::find(plan[0].Walls, WandAusrichtung::rechts, &PlanWall::Side);
    Changes moved;
    Print("move a wall with the room behind it", rooms, Time([&] {
              Transaction transaction;
              plan = storey.Plan();
              Move(plan, wall.Id, wall.Line + 1);
              storey.SetPlan(plan);
              moved = transaction.Commit();
          }),
          "2 ms and the disk");
    Print("take it back", rooms, Time([&] { moved.Revert(); }), "1 ms and the disk");
}

}

int main() {
    const TemporaryFolder folder;
    Paths::Open("brimova", folder);
    Assets::Open("assets");
    if (!DbManager::InitDBConnection()) return 1;
    for (const int rooms : {10, 100, 1000}) Measure(rooms);
    DataManager::Current_Projekt = nullptr;
}

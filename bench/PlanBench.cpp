// Measures computations on the plan of a storey with 20, 200 and 2,000 rooms.

#include <chrono>
#include <cstdio>
#include <functional>

#include "plan/Bauflaechen.h"
#include "plan/Join.h"
#include "plan/Move.h"
#include "plan/Outline.h"
#include "plan/PipeHelper.h"
#include "plan/WallLines.h"

namespace {

constexpr int ROWS = 10;

// Rooms in rows, each row shifted a little to the right of the row below.
std::vector<PlanRoom> Storey(int rooms) {
    std::vector<PlanRoom> plan;
    for (int i = 0; i < rooms; ++i) {
        const Decimal left = i / ROWS * 4 + i % ROWS * 0.5_d, low = i % ROWS * 3;
        plan.push_back(Cell({left, left + 4, low, low + 3}));
        plan.back().Id = Guid::New();
        for (PlanWall& wall : plan.back().Walls) wall.Id = Guid::New();
    }
    return plan;
}

void Measure(const char* what, std::size_t rooms, const std::function<void()>& action) {
    constexpr int TIMES = 10;
    const auto begin = std::chrono::steady_clock::now();
    for (int i = 0; i < TIMES; ++i) action();
    const std::chrono::duration<double, std::milli> time = std::chrono::steady_clock::now() - begin;
    std::printf("%-32s %5zu rooms %10.3f ms\n", what, rooms, time.count() / TIMES);
}

}

int main() {
    for (const int rooms : {20, 200, 2000}) {
        std::vector<PlanRoom> plan = Storey(rooms);
        PipeStorey heated{1, plan, {}};
        for (const PlanRoom& room : plan)
            heated.Heaters.push_back({Guid::New(), room.Id, room.Walls[0].At(room.Walls[0].Center(), 1)});
        auto measure = [&](const char* what, const std::function<void()>& action) {
            Measure(what, plan.size(), action);
        };

        measure("outline of the storey", [&] { Trace(Join(plan).Walls); });
        measure("tiles around it", [&] { Bauflaechen(plan, 2); });
        measure("all rooms checked", [&] {
            for (const PlanRoom& room : plan)
                if (!Trace(room.Walls).Valid()) std::puts("not valid");
        });
        measure("a wall moved", [&] {
            std::vector<PlanRoom> moved = plan;
            const PlanWall& wall = plan[5].Walls[2];
            Move(moved, wall.Id, wall.Line + 1);
        });
        measure("first wall", [&] { FirstWall(plan, {1, 0, 1}, WandAusrichtung::oben); });
        measure("wall lines", [&] { AnalyzeWalls(plan); });
        measure("wall lines as texts", [&] {
            for (const WallLines& line : AnalyzeWalls(plan)) line.Json();
        });
        measure("pipes to a heater a room", [&] { VerlegeLeitungen({heated}, {1, 1, 1}); });
    }
}

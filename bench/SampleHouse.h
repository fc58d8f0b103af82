#pragma once

#include "data/Transaction.h"
#include "model/RaumFenster.h"
#include "model/Tuer.h"
#include "model/heating/Heizung.h"

// Adds rooms to a house, 200 on each storey, each with a window, a door and a heater.
inline void Build(Haus& house, int rooms) {
    constexpr int ROWS = 10, ON_A_STOREY = 200;
    Transaction transaction;
    for (int number = 1; rooms > 0; ++number, rooms -= ON_A_STOREY) {
        Geschoss& storey = house.AddFloorBrimova(number);
        std::vector<PlanRoom> plan;
        for (int i = 0; i < std::min(rooms, ON_A_STOREY); ++i) {
            const Decimal left = i / ROWS * 4, low = i % ROWS * 3;
            plan.push_back(Cell({left, left + 4, low, low + 3}));
        }
        storey.SetPlan(plan);
        for (const Raum& room : storey.Raeume) {
            const auto middle = [](const Wand& wall) { return wall.Plan().Center(); };
            RaumFenster::Create(room.RaumWaende[0], middle(room.RaumWaende[0]));
            Tuer::Create(room.RaumWaende[1], middle(room.RaumWaende[1]));
            Heizung::Create(room.RaumWaende[2], middle(room.RaumWaende[2]));
        }
    }
    transaction.Commit();
}

#include "documents/HouseFacts.h"

#include <algorithm>

#include "plan/Join.h"

void HouseFacts::Measure(const std::vector<PlanRoom>& groundFloor) {
    Breite = Laenge = Umfang = 0;
    const std::vector<PlanWall> walls = Join(groundFloor).Walls;
    if (walls.empty()) return;
    const auto extent = [&](bool alongX) {
        std::vector<Decimal> faces;
        for (const PlanWall& wall : walls)
            if (wall.AlongX() != alongX) faces.push_back(wall.Outer());
        const auto [low, high] = std::ranges::minmax(faces);
        return high - low;
    };
    Breite = extent(true);
    Laenge = extent(false);
    for (const PlanWall& wall : walls) Umfang += wall.Length() - 2 * THICK;
}

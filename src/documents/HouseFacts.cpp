#include "documents/HouseFacts.h"

#include <algorithm>

#include "model/Raum.h"
#include "plan/Join.h"
#include "reference/Typologie.h"

HouseFacts HouseFacts::Of(const Haus& house) {
    HouseFacts facts;
    facts.Gebaeudetyp = house.Current_Typologie().Bezeichnung;
    facts.Baualter = house.Current_Typologie().Baualter;
    facts.Baujahr = house.Baujahr;
    facts.Geschosse = int(house.Geschosse.size());
    const Geschoss* measured = house.getGeschoss(1);
    for (const Geschoss& storey : house.Geschosse)
        if (!measured || measured->Raeume.empty()) measured = &storey;
    if (measured) facts.Measure(measured->Plan());
    return facts;
}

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
    for (const PlanWall& wall : walls) Umfang += wall.Length() - 2 * WALL_THICKNESS;
}

#include "plan/Plan.h"

#include <algorithm>

Vector3d PlanWall::At(const Decimal& along, const Decimal& across) const {
    return AlongX() ? Vector3d(along, 0, across) : Vector3d(across, 0, along);
}

Interval Common(const Interval& a, const Interval& b) {
    return {Decimal::Max(a.Low, b.Low), Decimal::Min(a.High, b.High)};
}

Interval Inside(const PlanRoom& room, std::size_t wall) {
    const std::size_t count = room.Walls.size();
    const Decimal before = room.Walls[(wall + count - 1) % count].Inner(),
                  after = room.Walls[(wall + 1) % count].Inner();
    return {Decimal::Min(before, after), Decimal::Max(before, after)};
}

bool Overlap(const PlanRect& a, const PlanRect& b) {
    return a.Left < b.Right && b.Left < a.Right && a.Low < b.High && b.Low < a.High;
}

PlanRoom Cell(const PlanRect& rect) {
    const Decimal left = rect.Left - HALF_WALL_THICKNESS, right = rect.Right + HALF_WALL_THICKNESS;
    const Decimal low = rect.Low - HALF_WALL_THICKNESS, high = rect.High + HALF_WALL_THICKNESS;
    return {{},
            {{{}, WandAusrichtung::unten, rect.Low, left, right},
             {{}, WandAusrichtung::rechts, rect.Right, low, high},
             {{}, WandAusrichtung::oben, rect.High, left, right},
             {{}, WandAusrichtung::links, rect.Left, low, high}}};
}

std::vector<PlanRect> Floor(const PlanRoom& room) {
    std::vector<Decimal> lines;  // z of the walls along x: between two successive ones, the same walls bound the room
    std::vector<const PlanWall*> upright;
    for (const PlanWall& wall : room.Walls)
        if (wall.AlongX())
            lines.push_back(wall.Line);
        else
            upright.push_back(&wall);
    std::ranges::sort(lines);
    std::ranges::sort(upright, {}, &PlanWall::Line);

    std::vector<PlanRect> rects;
    for (std::size_t i = 1; i < lines.size(); ++i) {
        if (lines[i] == lines[i - 1]) continue;
        const PlanWall* left = nullptr;
        for (const PlanWall* wall : upright) {
            const auto [low, high] = wall->CentreLine();
            if (high <= lines[i - 1] || low >= lines[i]) continue;
            if (left) rects.push_back({left->Line, wall->Line, lines[i - 1], lines[i]});
            left = left ? nullptr : wall;
        }
    }
    return rects;
}

bool Contains(const PlanRoom& room, const Vector3d& point) {
    return std::ranges::count_if(room.Walls,
                                 [&](const PlanWall& wall) {
                                     const auto [low, high] = wall.CentreLine();
                                     return !wall.AlongX() && wall.Line > point.x && low < point.z && point.z <= high;
                                 }) %
           2;  // odd number of walls to the right of the point: inside
}

TeilraumKategorie analyseTeilraumtyp(const PlanRoom& room, const PlanRect& cell) {
    using enum TeilraumKategorie;
    // By the sides with walls: left 1, right 2, upper 4, lower 8.
    static constexpr TeilraumKategorie KATEGORIEN[] = {Frei,          WandLinks,      WandRechts,      WandRechtsLinks,
                                                       WandOben,      EckeObenLinks,  EckeObenRechts,  UntenOffen,
                                                       WandUnten,     EckeUntenLinks, EckeUntenRechts, ObenOffen,
                                                       WandObenUnten, RechtsOffen,    LinksOffen,      Hauptraum};
    int sides = 0;
    for (const PlanWall& edge : Cell(cell).Walls)
        for (const PlanWall& wall : room.Walls)
            if (wall.Side == edge.Side && wall.Line == edge.Line &&
                Common({wall.Low, wall.High}, {edge.Low, edge.High}).Length() > WALL_THICKNESS)
                sides |= 1 << (int(edge.Side) - int(WandAusrichtung::links));
    return KATEGORIEN[sides];
}

Decimal SharedLength(const PlanWall& a, const PlanWall& b) {
    if (a.AlongX() != b.AlongX()) return 0;
    if (a.Line != b.Line) {
        const Decimal between = a.FacesUpOrRight() ? b.Line - a.Line : a.Line - b.Line;
        if (a.FacesUpOrRight() == b.FacesUpOrRight() || between < 0 || between > BACK_TO_BACK) return 0;
    }
    return Decimal::Max(0, Decimal::Min(a.High, b.High) - Decimal::Max(a.Low, b.Low));
}

bool Facing(const PlanWall& a, const PlanWall& b) {
    return a.FacesUpOrRight() != b.FacesUpOrRight() && SharedLength(a, b) > WALL_THICKNESS;
}

std::vector<std::pair<const PlanWall*, const PlanWall*>> FacingWalls(std::span<const PlanRoom> plan) {
    std::vector<const PlanWall*> walls;
    for (const PlanRoom& room : plan)
        for (const PlanWall& wall : room.Walls) walls.push_back(&wall);
    std::ranges::sort(walls, {}, [](const PlanWall* wall) { return std::pair(wall->AlongX(), wall->Line); });
    std::vector<std::pair<const PlanWall*, const PlanWall*>> pairs;
    for (auto wall = walls.begin(); wall != walls.end(); ++wall)
        for (auto next = wall + 1; next != walls.end(); ++next) {
            if ((*next)->AlongX() != (*wall)->AlongX() || (*next)->Line - (*wall)->Line > BACK_TO_BACK) break;
            if (Facing(**wall, **next)) pairs.emplace_back(*wall, *next);
        }
    return pairs;
}

bool AreAdjacent(const PlanRoom& a, const PlanRoom& b) {
    return std::ranges::any_of(a.Walls, [&](const PlanWall& wall) {
        return std::ranges::any_of(b.Walls, [&](const PlanWall& other) { return Facing(wall, other); });
    });
}

const PlanWall* FirstWall(const std::vector<PlanRoom>& plan, const Vector3d& point, WandAusrichtung side) {
    const PlanWall ray{{}, side, 0, 0, 0};
    const Decimal& along = ray.AlongX() ? point.x : point.z;
    const Decimal& across = ray.AlongX() ? point.z : point.x;
    const PlanWall* first = nullptr;
    Decimal nearest;
    for (const PlanRoom& room : plan)
        for (const PlanWall& wall : room.Walls) {
            if (wall.AlongX() != ray.AlongX() || along < wall.Low || along > wall.High) continue;
            const Decimal distance = ray.FacesUpOrRight() ? wall.Line - across : across - wall.Line;
            const bool beyond = wall.Side != side;  // seen from the point, the room lies behind the wall
            if (distance < 0 || (distance == 0 && !beyond)) continue;
            if (first && (distance > nearest || (distance == nearest && beyond))) continue;
            first = &wall;
            nearest = distance;
        }
    return first;
}

#include "model/Angrenzung.h"

#include <unordered_map>

#include "model/RaumFenster.h"
#include "model/Tuer.h"

namespace {

using enum Bauteil_Angrenztyp;
using enum Bauteil_Angrenzart;

bool IsHeated(const Raum& room, const Raum* switched) { return room.Beheizt != (&room == switched); }

// The section of a wall that decides what lies behind the wall: between its corners or, if the wall is short, with half
// of each corner.
Interval BetweenCorners(const PlanWall& wall) {
    const Decimal corner = wall.Length() > 2 * WALL_THICKNESS ? WALL_THICKNESS : HALF_WALL_THICKNESS;
    return {wall.Low + corner, wall.High - corner};
}

// How many metres of a section of wall these rooms cover.
Decimal Covered(const Interval& wall, std::vector<Interval> rooms) {
    Decimal covered, low = wall.Low;
    std::ranges::sort(rooms, {}, &Interval::Low);
    for (const Interval& room : rooms) {
        const Decimal high = Decimal::Min(room.High, wall.High);
        covered += Decimal::Max(0, high - Decimal::Max(low, room.Low));
        low = Decimal::Max(low, high);
    }
    return covered;
}

// The pieces of a wall with a room behind them, and those with an unheated room behind them.
struct CoveredSections {
    std::vector<Interval> Rooms, Unheated;
};

// Facts about a wall that follow from the plan.
struct PlanFacts {
    std::vector<Wand*> WallsBehind;  // walls of other rooms that face it
    Angrenzung Value;
    bool OnlyInner = false;  // rooms lie behind the whole wall, so it cannot be an outside wall
};

std::unordered_map<Guid, PlanFacts> FactsOfWalls(const Geschoss& storey, const Raum* switched = nullptr) {
    std::unordered_map<Guid, Wand*> walls;
    for (const Raum& room : storey.Raeume)
        for (Wand& wall : room.RaumWaende) walls[wall.UUID] = &wall;
    const std::vector<PlanRoom> plan = storey.Plan();
    std::unordered_map<Guid, CoveredSections> behind;
    std::unordered_map<Guid, PlanFacts> all;
    for (const auto& [a, b] : FacingWalls(plan))
        for (const auto& [wall, other] : {std::pair(a, b), std::pair(b, a)}) {
            CoveredSections& there = behind[wall->Id];
            const Interval taken{other->Low, other->High};
            there.Rooms.push_back(taken);
            Wand* next = walls[other->Id];
            if (!IsHeated(*next->ParentRaum, switched)) there.Unheated.push_back(taken);
            all[wall->Id].WallsBehind.push_back(next);
        }

    for (const PlanRoom& room : plan)
        for (std::size_t i = 0, count = room.Walls.size(); i < count; ++i) {
            const PlanWall& wall = room.Walls[i];
            const CoveredSections& there = behind[wall.Id];
            const Interval visible = BetweenCorners(wall);
            const Decimal length = visible.Length(), covered = Covered(visible, there.Rooms);
            const Decimal unheated = Covered(visible, there.Unheated);
            PlanFacts& facts = all[wall.Id];
            if (covered * 2 > length) facts.Value = {Innen, unheated * 2 >= covered ? unbeheizt : beheizt};
            facts.OnlyInner = covered > 0 && covered == length;
            // The narrow side of the end of a wall, which reaches into the room: it stands between two facing walls.
            if (Facing(room.Walls[(i + count - 1) % count], room.Walls[(i + 1) % count])) {
                facts.Value = {Innen, IsHeated(*walls[wall.Id]->ParentRaum, switched) ? beheizt : unbeheizt};
                facts.OnlyInner = true;
            }
        }
    return all;
}

std::vector<Oeffnung*> Oeffnungen(const Geschoss& storey) {
    std::vector<Oeffnung*> all;
    for (const Raum& room : storey.Raeume) {
        for (RaumFenster* window : room.Fenster()) all.push_back(window);
        for (Tuer* door : room.Tueren()) all.push_back(door);
    }
    return all;
}

}

std::unordered_set<Guid> Angrenzungen::ChosenIn(const Geschoss& storey, const Raum* switched) {
    std::unordered_set<Guid> chosen;
    const auto compare = [&](const auto& part, const Angrenzung& fromPlan) {
        const Angrenzung value{part.Angrenztyp, part.Angrenzart};
        if (value != fromPlan && value.IsSound()) chosen.insert(part.UUID);
    };
    const auto walls = FactsOfWalls(storey, switched);
    for (const Raum& room : storey.Raeume)
        for (const Wand& wall : room.RaumWaende) compare(wall, walls.at(wall.UUID).Value);
    for (const Oeffnung* opening : Oeffnungen(storey))
        compare(*opening, Of(*opening, walls.at(opening->ErsteWand()->UUID).WallsBehind, switched));
    return chosen;
}

void Angrenzungen::HandOver(const Wand& wall, Wand& heir) {
    heir.Angrenztyp = wall.Angrenztyp;
    heir.Angrenzart = wall.Angrenzart;
    heir.UWert = wall.UWert;
    if (m_chosen.contains(wall.UUID)) m_chosen.insert(heir.UUID);
}

void Angrenzungen::UpdateStorey() const {
    const auto walls = FactsOfWalls(m_storey);
    for (const Raum& room : m_storey.Raeume)
        for (Wand& wall : room.RaumWaende) {
            const PlanFacts& facts = walls.at(wall.UUID);
            if (!m_chosen.contains(wall.UUID) || (facts.OnlyInner && wall.Angrenztyp != Innen))
                wall.SetAngrenzung(facts.Value);
        }
    for (Oeffnung* opening : Oeffnungen(m_storey)) {
        Wand* const wall = opening->ErsteWand();
        const std::vector<Wand*>& wallsBehind = walls.at(wall->UUID).WallsBehind;
        opening->SetWaende(wall, Wand::FindAt(opening->Along(), wallsBehind));
        if (m_chosen.contains(opening->UUID)) continue;
        const Angrenzung fromPlan = Of(*opening, wallsBehind);
        opening->Angrenztyp = fromPlan.Typ;
        opening->Angrenzart = fromPlan.Art;
    }
}

Angrenzung Angrenzungen::Of(const Oeffnung& opening, const std::vector<Wand*>& facing, const Raum* switched) {
    const Wand &first = *opening.ErsteWand(), *second = opening.ZweiteWand();
    if (!second) {
        // An opening in an inside wall, but in front of no room, leads outdoors.
        const bool besideRooms = first.Angrenztyp == Innen && !facing.empty();
        return besideRooms ? Angrenzung() : Angrenzung{first.Angrenztyp, first.Angrenzart};
    }
    const auto heated = [&](const Wand* wall) { return IsHeated(*wall->ParentRaum, switched); };
    // If all rooms behind the wall are heated, only the user can have set the wall to unheated.
    const bool chosen = first.Angrenzart == unbeheizt && std::ranges::all_of(facing, heated);
    return {Innen, chosen || !heated(&first) || !heated(second) ? unbeheizt : beheizt};
}

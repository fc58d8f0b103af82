#include "model/Angrenzung.h"

#include <unordered_map>

#include "model/RaumFenster.h"
#include "model/Tuer.h"

namespace {

using enum Bauteil_Angrenztyp;
using enum Bauteil_Angrenzart;

bool IsHeated(const Raum& room, const Raum* switched) { return room.Beheizt != (&room == switched); }

// The part of a wall that counts: between its corners. In a short wall nothing would be left, so half of each corner
// counts too.
Stretch BetweenCorners(const PlanWall& wall) {
    const Decimal corner = wall.Length() > 2 * THICK ? THICK : HALF_THICK;
    return {wall.Low + corner, wall.High - corner};
}

// The length of a wall that has one of these rooms behind it.
Decimal Covered(const Stretch& wall, std::vector<Stretch> rooms) {
    Decimal covered, low = wall.Low;
    std::ranges::sort(rooms, {}, &Stretch::Low);
    for (const Stretch& room : rooms) {
        const Decimal high = Decimal::Min(room.High, wall.High);
        covered += Decimal::Max(0, high - Decimal::Max(low, room.Low));
        low = Decimal::Max(low, high);
    }
    return covered;
}

// The pieces of a wall with a room behind them, and those with an unheated room behind them.
struct Behind {
    std::vector<Stretch> Rooms, Unheated;
};

// What follows from the plan for a wall.
struct Said {
    std::vector<Wand*> Behind;  // walls of other rooms
    Angrenzung Value;
    bool OnlyInner = false;  // rooms lie behind the whole wall, so it cannot be an outside wall
};

std::unordered_map<Guid, Said> SaidOfWalls(const Geschoss& storey, const Raum* switched = nullptr) {
    std::unordered_map<Guid, Wand*> walls;
    for (const Raum& room : storey.Raeume)
        for (Wand& wall : room.RaumWaende) walls[wall.UUID] = &wall;
    const std::vector<PlanRoom> plan = storey.Plan();
    std::unordered_map<Guid, Behind> behind;
    std::unordered_map<Guid, Said> all;
    for (const auto& [a, b] : FacingWalls(plan))
        for (const auto& [wall, other] : {std::pair(a, b), std::pair(b, a)}) {
            Behind& there = behind[wall->Id];
            const Stretch taken{other->Low, other->High};
            there.Rooms.push_back(taken);
            Wand* next = walls[other->Id];
            if (!IsHeated(*next->ParentRaum, switched)) there.Unheated.push_back(taken);
            all[wall->Id].Behind.push_back(next);
        }

    for (const PlanRoom& room : plan)
        for (const PlanWall& wall : room.Walls) {
            const Behind& there = behind[wall.Id];
            const Stretch visible = BetweenCorners(wall);
            const Decimal length = visible.Length(), covered = Covered(visible, there.Rooms);
            const Decimal unheated = Covered(visible, there.Unheated);
            Said& said = all[wall.Id];
            if (covered * 2 > length) said.Value = {Innen, unheated * 2 >= covered ? unbeheizt : beheizt};
            said.OnlyInner = covered > 0 && covered == length;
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
    const auto compare = [&](const auto& part, const Angrenzung& said) {
        const Angrenzung value{part.Angrenztyp, part.Angrenzart};
        if (value != said && value.IsSound()) chosen.insert(part.UUID);
    };
    const auto walls = SaidOfWalls(storey, switched);
    for (const Raum& room : storey.Raeume)
        for (const Wand& wall : room.RaumWaende) compare(wall, walls.at(wall.UUID).Value);
    for (const Oeffnung* opening : Oeffnungen(storey))
        compare(*opening, Of(*opening, walls.at(opening->ErsteWand()->UUID).Behind, switched));
    return chosen;
}

void Angrenzungen::HandOver(const Wand& wall, Wand& heir) {
    heir.Angrenztyp = wall.Angrenztyp;
    heir.Angrenzart = wall.Angrenzart;
    heir.UWert = wall.UWert;
    if (m_chosen.contains(wall.UUID)) m_chosen.insert(heir.UUID);
}

void Angrenzungen::Follow() const {
    const auto walls = SaidOfWalls(m_storey);
    for (const Raum& room : m_storey.Raeume)
        for (Wand& wall : room.RaumWaende) {
            const Said& said = walls.at(wall.UUID);
            if (!m_chosen.contains(wall.UUID) || (said.OnlyInner && wall.Angrenztyp != Innen)) wall.Adjoin(said.Value);
        }
    for (Oeffnung* opening : Oeffnungen(m_storey)) {
        Wand* const wall = opening->ErsteWand();
        const std::vector<Wand*>& rooms = walls.at(wall->UUID).Behind;
        opening->SetWaende(wall, Wand::At(opening->Along(), rooms));
        if (m_chosen.contains(opening->UUID)) continue;
        const Angrenzung said = Of(*opening, rooms);
        opening->Angrenztyp = said.Typ;
        opening->Angrenzart = said.Art;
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

#include "model/Angrenzung.h"

#include "model/RaumFenster.h"
#include "model/Tuer.h"

namespace {

using enum Bauteil_Angrenztyp;
using enum Bauteil_Angrenzart;

bool IsHeated(const Raum& room, const Raum* switched) { return room.Beheizt != (&room == switched); }

struct Behind {
    std::vector<Stretch> Rooms;  // what they take of the wall
    bool Heated = false, Unheated = false;

    // How much of the wall has rooms behind it, from corner to corner.
    Decimal Covered(const PlanWall& wall) {
        Decimal covered, low = wall.Low + THICK;
        std::ranges::sort(Rooms, {}, &Stretch::Low);
        for (const Stretch& room : Rooms) {
            const Decimal high = Decimal::Min(room.High, wall.High - THICK);
            covered += Decimal::Max(0, high - Decimal::Max(low, room.Low));
            low = Decimal::Max(low, high);
        }
        return covered;
    }
};

struct Said {
    std::vector<Wand*> Behind;
    Angrenzung Value;  // what the wall gets by itself
    bool OnlyInner = false, OnlyUnheated = false;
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
            there.Rooms.push_back({other->Low, other->High});
            Wand* next = walls[other->Id];
            (IsHeated(*next->ParentRaum, switched) ? there.Heated : there.Unheated) = true;
            all[wall->Id].Behind.push_back(next);
        }

    for (const PlanRoom& room : plan)
        for (const PlanWall& wall : room.Walls) {
            Behind& there = behind[wall.Id];
            const Decimal length = wall.Length() - 2 * THICK, covered = there.Covered(wall);
            Said& said = all[wall.Id];
            if (covered * 2 > length) said.Value = {Innen, there.Unheated ? unbeheizt : beheizt};
            said.OnlyInner = covered > 0 && covered == length;
            said.OnlyUnheated = there.Unheated && !there.Heated;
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

Angrenzungen::Angrenzungen(const Geschoss& storey, const Raum* switched) : m_storey(storey) {
    for (const auto& [wall, said] : SaidOfWalls(storey, switched)) m_before[wall] = said.Value;
    for (const Oeffnung* opening : Oeffnungen(storey)) m_before[opening->UUID] = Of(*opening, switched);
}

void Angrenzungen::Follow() const {
    const auto follow = [&](const auto& part, const Angrenzung& now) {
        const Angrenzung value{part.Angrenztyp, part.Angrenzart};
        const auto known = m_before.find(part.UUID);
        const Angrenzung before = known == m_before.end() ? Angrenzung() : known->second;
        const bool inside = value.Art == beheizt || value.Art == unbeheizt;  // or else nonsense: half was taken back
        return value == before || inside != (value.Typ == Innen) ? now : value;
    };
    const auto walls = SaidOfWalls(m_storey);
    for (const Raum& room : m_storey.Raeume)
        for (Wand& wall : room.RaumWaende) {
            const Said& said = walls.at(wall.UUID);
            Angrenzung value = follow(wall, said.Value);
            if (said.OnlyInner && value.Typ != Innen) value = said.Value;
            if (said.OnlyUnheated && value.Typ == Innen) value.Art = unbeheizt;
            const double uWert = wall.UWert;
            const bool typed = uWert != wall.UWertOfKind();
            wall.Angrenztyp = value.Typ;
            wall.Angrenzart = value.Art;
            if (typed) wall.UWert = uWert;
        }
    for (Oeffnung* opening : Oeffnungen(m_storey)) {
        Wand* wall = opening->ErsteWand();
        Wand* behind = Wand::At(opening->Along(), walls.at(wall->UUID).Behind);
        // Older files have outer ones where a room was drawn behind them later.
        const bool taken = behind && !opening->ZweiteWand() && opening->Angrenzart == Aussenluft;
        if (behind != opening->ZweiteWand()) opening->SetWaende(wall, behind);
        const Angrenzung value = taken ? Of(*opening) : follow(*opening, Of(*opening));
        opening->Angrenztyp = value.Typ;
        opening->Angrenzart = value.Art;
    }
}

Angrenzung Angrenzungen::Of(const Oeffnung& opening, const Raum* switched) {
    const Wand &first = *opening.ErsteWand(), *second = opening.ZweiteWand();
    if (!second) return {first.Angrenztyp, first.Angrenzart};
    const bool cold = std::ranges::any_of(std::array{&first, second}, [&](const Wand* wall) {
        return wall->Angrenzart == unbeheizt || !IsHeated(*wall->ParentRaum, switched);
    });
    return {Innen, cold ? unbeheizt : beheizt};
}

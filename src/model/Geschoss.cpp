#include "model/Geschoss.h"

#include <unordered_set>

#include "data/Transaction.h"
#include "model/Angrenzung.h"
#include "model/RaumFenster.h"
#include "model/Tuer.h"
#include "model/WallSpace.h"
#include "model/heating/HeizkreisRaum.h"
#include "model/heating/Heizung.h"
#include "model/heating/Waermeerzeuger.h"
#include "plan/Refusal.h"

namespace {

using Heirs = std::unordered_map<Guid, std::vector<Wand*>>;  // for each old wall, the walls that take its place

// Collects the heirs of the old walls. Each new wall takes over the Angrenzung and U-value of its longest predecessor.
Heirs HandOver(const std::vector<PlanRoom>& changed, const std::unordered_set<Guid>& made, Angrenzungen& adjoining) {
    Heirs heirs;
    const auto length = [](const Guid& old) { return Record::Find<Wand>(old)->Plan().Length(); };
    for (const PlanRoom& room : changed)
        for (const PlanWall& wall : room.Walls) {
            if (wall.ReplacedWalls.empty()) continue;
            Wand& heir = *Record::Find<Wand>(wall.Id);
            if (made.contains(wall.Id))
                adjoining.HandOver(*Record::Find<Wand>(*std::ranges::max_element(wall.ReplacedWalls, {}, length)),
                                   heir);
            for (const Guid& old : wall.ReplacedWalls) heirs[old].push_back(&heir);
        }
    return heirs;
}

// Deletes the windows and doors of a vanished room that would now have the same room on both sides.
void DeleteInside(const Raum& gone, const std::vector<PlanRoom>& changed, ElementChanges& result) {
    for (const Wand& wall : gone.RaumWaende)
        for (Element* element : wall.Elemente()) {
            if (!element->ZweiteWand()) continue;
            const PlanWall place = element->ErsteWand()->Plan();
            // Whether the room lies on both sides of the wall.
            const auto isInside = [&, along = element->Along()](const PlanRoom& room) {
                return Contains(room, place.At(along, place.Inner())) && Contains(room, place.At(along, place.Outer()));
            };
            if (std::ranges::none_of(changed, isInside)) continue;
            result.Gone.push_back(element->Bauteil());
            element->Delete();
        }
}

// Deletes a wall. Its windows, doors and heaters move to the nearest of its heirs. Without heirs, heaters move to any
// wall of their room, and windows and doors are deleted unless they were placed on a wall of another room.
void Replace(Wand& wall, const std::vector<Wand*>& heirs, const std::vector<PlanRoom>& changed,
             ElementChanges& result) {
    for (Element* element : wall.Elemente()) {
        const Decimal along = element->Along();
        const auto away = [&](const Wand* heir) {
            const PlanWall plan = heir->Plan();
            return Decimal::Max(plan.Low - along, along - plan.High);
        };
        const auto nearest = std::ranges::min_element(heirs, {}, away);
        const auto next = [&](Wand* old) { return old != &wall ? old : nearest == heirs.end() ? nullptr : *nearest; };
        Wand* first = next(element->ErsteWand());
        if (!first && element->Bauteil() == Brimova_Bauteil::Heizung)
            for (const PlanRoom& room : changed)
                if (room.Id == *wall.ParentRaum->UUID || Contains(room, element->Position()))
                    first = Record::Find<Wand>(room.Walls.front().Id).Raw();
        if (first) {
            element->SetWaende(first, next(element->ZweiteWand()));
            element->SetAlong(along);
        } else {
            result.Gone.push_back(element->Bauteil());
            result.WhyNoPlace = WallSpace::Outside(element->Bauteil());
        }
    }
    wall.Delete();
}

// Moves all elements in and beside the changed rooms to free places. Heaters come last, as they give way to doors.
void Settle(const Geschoss& storey, const std::vector<PlanRoom>& changed, ElementChanges& result) {
    std::vector<Element*> near;
    for (const Raum& room : storey.Raeume) {
        const auto isNear = [plan = room.Plan()](const PlanRoom& other) {
            return other.Id == plan.Id || AreAdjacent(other, plan);
        };
        if (std::ranges::none_of(changed, isNear)) continue;
        for (const Wand& wall : room.RaumWaende)
            for (Element* element : wall.Elemente())
                if (element->ErsteWand() == &wall) near.push_back(element);
    }
    std::ranges::stable_partition(near, [](const Element* one) { return one->Bauteil() != Brimova_Bauteil::Heizung; });
    for (Element* element : near) {
        const Decimal before = element->Along();
        const auto [why, waits] = WallSpace::Settle(*element);
        if (why) {
            result.Gone.push_back(element->Bauteil());
            if (!result.WhyNoPlace) result.WhyNoPlace = why;
            element->Delete();
        } else if (waits) {
            result.Waiting.push_back(element->Bauteil());
        } else if (element->Along() != before && !element->LiegtImBoden()) {
            result.Moved.push_back(element->Bauteil());
        }
    }
}

// The room that now covers the floor of a vanished room; none if no room does.
Ref<Raum> HeirOf(const PlanRoom& gone, const std::vector<PlanRoom>& rooms) {
    for (const PlanRect& floor : Floor(gone))
        for (const PlanRoom& room : rooms)
            if (Contains(room, {(floor.Left + floor.Right) / 2, 0, (floor.Low + floor.High) / 2}))
                return Record::Find<Raum>(room.Id);
    return nullptr;
}

}

Geschoss::Geschoss() : Record("Geschoss", CAPTURED_STOREYS) {}

std::string Geschoss::Kuerzel(int number) {
    if (number == 1) return "EG";
    return number > 1 ? std::to_string(number - 1) + ".OG" : std::to_string(1 - number) + ".KG";
}

bool Geschoss::IsNeeded() const {
    // Rooms that could not be read count too, as their rows refer to the storey.
    const auto hasRooms = [](const Geschoss& storey) {
        return !storey.Raeume.empty() ||
               !DbManager::SelectTable("Raum", {{"Geschoss_UUID", ToDb(storey.UUID)}}, "ID", "ID").empty();
    };
    return SortNum == 1 || std::ranges::any_of(ParentHaus->Geschosse, [&](const Geschoss& other) {
               return (SortNum > 1 ? other.SortNum >= SortNum : other.SortNum <= SortNum) && hasRooms(other);
           });
}

std::vector<PlanRoom> Geschoss::Plan() const {
    std::vector<PlanRoom> plan;
    plan.reserve(Raeume.size());
    for (const Raum& room : Raeume) plan.push_back(room.Plan());
    return plan;
}

ElementChanges Geschoss::SetPlan(const std::vector<PlanRoom>& rooms) {
    const std::vector<PlanRoom> before = Plan();
    std::unordered_set<Guid> stay, made;  // rooms and walls that stay, and new walls
    std::vector<PlanRoom> changed;
    std::vector<PlanOutline> outlines;  // of the changed rooms
    for (const PlanRoom& room : rooms) {
        if (room.Walls.empty()) continue;
        stay.insert(room.Id);
        PlanRoom next = room;
        if (!std::ranges::count(before, room)) {
            PlanOutline outline = Trace(room.Walls);
            if (!outline.Valid())
                throw Refusal({"Ein Raum darf keinen Ring bilden!", "A room must not form a ring!"}, StatusType::Error,
                              2);
            for (PlanWall& wall : outline.Walls)
                if (wall.Id.Empty()) made.insert(wall.Id = Guid::New());
            next.Walls = outline.Walls;
            changed.push_back(next);
            outlines.push_back(std::move(outline));
        }
        for (const PlanWall& wall : next.Walls) stay.insert(wall.Id);
    }

    Transaction transaction;
    ElementChanges result;
    Angrenzungen adjoining(*this);
    std::vector<std::pair<Ref<::Tuer>, Ref<Raum>>> doors;  // between rooms, each with the room to which it leads
    for (const Raum& room : Raeume)
        for (::Tuer* door : room.Tueren())
            if (door->ZweiteWand() && door->ErsteWand()->ParentRaum == &room)
                doors.emplace_back(*door, *door->ZweiteWand()->ParentRaum);
    for (std::size_t i = 0; i < changed.size(); ++i)
        if (const Ref<Raum> room = Record::Find<Raum>(changed[i].Id))
            room->SetOutline(outlines[i]);
        else
            changed[i].Id = Raum::Create(*this, outlines[i].Walls)->UUID;
    Heirs heirs = HandOver(changed, made, adjoining);
    for (const PlanRoom& room : before)
        if (!stay.contains(room.Id)) DeleteInside(*Record::Find<Raum>(room.Id), changed, result);
    for (const PlanRoom& room : before)
        for (const PlanWall& wall : room.Walls) {
            if (!stay.contains(wall.Id)) Replace(*Record::Find<Wand>(wall.Id), heirs[wall.Id], changed, result);
        }
    for (const PlanRoom& room : before)
        if (!stay.contains(room.Id)) {
            Raum& gone = *Record::Find<Raum>(room.Id);
            if (const Ref<Raum> heir = HeirOf(room, changed)) {
                for (const HeizkreisRaum& link : gone.Heizkreise) link.Heizkreis->AddRaum(*heir);
                if (gone.Aufstellraum) ParentHaus->Waermeerzeuger().SetAufstellraum(*heir);
                if (!heir->Heizkoerper().empty()) heir->Beheizt = true;
            }
            gone.Delete();
        }
    Settle(*this, changed, result);
    adjoining.UpdateStorey();
    for (const auto& [door, room] : doors)
        if (door && room && (!door->ZweiteWand() || door->ZweiteWand()->ParentRaum != room.Raw()))
            result.Elsewhere.push_back(Brimova_Bauteil::Tuer);
    transaction.Commit();
    return result;
}

namespace {

// A copy of a record with all its values, not inserted yet.
template <class Kind>
std::shared_ptr<Kind> CopyOf(const Kind& record) {
    const auto copy = std::make_shared<Kind>();
    copy->Load(record.Row());
    return copy;
}

// Replaces soil by outdoor air behind a wall, window or door that was copied to a storey above the ground.
template <class Part>
void LeaveEarth(Part& part) {
    if (part.Angrenzart == Bauteil_Angrenzart::Erdreich) part.Angrenzart = Bauteil_Angrenzart::Aussenluft;
}

using Copies = std::unordered_map<const Wand*, Wand*>;  // copied walls by their originals

// Copies the windows, doors or heaters of a wall; those between two copied rooms are copied with their first wall.
// Heaters get names and a manifold as new ones do.
template <class Kind>
void CopyElements(const Many<Kind>& elements, const Wand& wall, const Copies& walls) {
    for (const Kind& element : elements) {
        const bool isFirst = element.ErsteWand() == &wall;
        const auto other = walls.find(isFirst ? element.ZweiteWand() : element.ErsteWand());
        if (!isFirst && other != walls.end()) continue;
        const auto copy = CopyOf(element);
        copy->SetWaende(walls.at(&wall), other == walls.end() ? nullptr : other->second);
        if constexpr (std::is_same_v<Kind, Heizung>) {
            copy->SetNames(copy->Wand->ParentRaum->Heizkoerper().size() + 1);
            copy->Verteiler = nullptr;
            copy->UpdateVerteiler();
        }
        copy->Insert();
    }
}

}

void Geschoss::Kopiere(const Geschoss& other) {
    std::vector<const Raum*> rooms;
    for (const Raum& room : other.Raeume) rooms.push_back(&room);
    Kopiere(rooms);
}

void Geschoss::Kopiere(const std::vector<const Raum*>& rooms) {
    Transaction transaction;
    Copies walls;
    for (const Raum* room : rooms) {
        const auto copy = CopyOf(*room);
        copy->ParentGeschoss = this;
        copy->GeschossNr = SortNum;
        copy->RaumId = ParentHaus->NextRaumId();
        copy->Name = "R" + std::to_string(copy->RaumId);
        copy->Aufstellraum = false;
        copy->Insert();
        for (const HeizkreisRaum& link : room->Heizkreise) link.Heizkreis->AddRaum(*copy);
        for (const Wand& wall : room->RaumWaende) {
            const auto made = CopyOf(wall);
            made->UUID = Guid::New();
            made->ParentRaum = copy;
            made->SetPlan(wall.Plan());  // renews the name, which contains the identifier
            made->Insert();
            walls[&wall] = made.get();
        }
    }
    for (const Raum* room : rooms)
        for (const Wand& wall : room->RaumWaende) {
            CopyElements(wall.Fenster, wall, walls);
            CopyElements(wall.Tueren, wall, walls);
            CopyElements(wall.Heizkoerper, wall, walls);
        }
    if (SortNum > 0)
        for (const auto& [old, wall] : walls) {
            LeaveEarth(*wall);
            for (RaumFenster& window : wall->Fenster) LeaveEarth(window);
            for (Tuer& door : wall->Tueren) LeaveEarth(door);
        }
    GrundrissErfasst = !Raeume.empty();
    transaction.Commit();
}

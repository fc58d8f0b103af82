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

// The walls of a storey before and after a change: what stands on them keeps its place as well as it can.
class Rebuilding {
public:
    explicit Rebuilding(const std::vector<PlanRoom>& before) : m_rooms(before) {
        for (const PlanRoom& room : before)
            for (const PlanWall& wall : room.Walls) m_before[wall.Id] = wall;
    }

    void Becomes(const std::vector<PlanWall>& walls) {
        m_after.push_back(walls);
        for (const PlanWall& wall : walls) {
            m_heirs[wall.Id].push_back(wall);
            for (const Guid& old : wall.From) m_heirs[old].push_back(wall);
        }
    }

    // Once the new walls are stored, and before the old ones go. A new one goes on with what the user has entered for
    // the longest of those in whose place it stands.
    void HandOver(Angrenzungen& adjoining) const {
        const auto length = [&](const Guid& old) { return m_before.at(old).Length(); };
        for (const std::vector<PlanWall>& walls : m_after)
            for (const PlanWall& wall : walls) {
                if (wall.From.empty() || m_before.contains(wall.Id)) continue;
                const Guid& longest = *std::ranges::max_element(wall.From, {}, length);
                adjoining.HandOver(*Record::Find<Wand>(longest), *Record::Find<Wand>(wall.Id));
            }
    }
    void MoveElements() {
        for (const PlanRoom& room : m_rooms)  // in their order: the first to come finds the next space
            for (const PlanWall& wall : room.Walls) {
                const auto heirs = m_heirs.find(wall.Id);
                if (heirs != m_heirs.end() && heirs->second.size() == 1 && heirs->second.front() == wall) continue;
                for (Element* element : Record::Find<Wand>(wall.Id)->Elemente())
                    if (m_moved.insert(element).second) Move(*element);
            }
    }
    // Along their wall they stay, but move in from beyond its corners, and to the middle of one that is too short.
    void MoveIn() const {
        for (Element* element : m_moved) {
            if (!element->HasRow()) continue;
            const Decimal half = element->PlanBreite() / 2, along = element->Along();
            Stretch space = WallSpace::On(*element->ErsteWand(), element->Bauteil());
            if (const Wand* second = element->ZweiteWand())
                if (const Stretch both = Common(space, WallSpace::On(*second, element->Bauteil()));
                    both.Length() >= half * 2)
                    space = both;
            element->SetAlong(space.Length() < half * 2
                                  ? (space.Low + space.High) / 2
                                  : Decimal::Min(space.High - half, Decimal::Max(space.Low + half, along)));
        }
        for (const auto& [heater, place] : m_homeless) WallSpace::Settle(*heater, place);
    }
    void DeleteWalls() const {
        for (const auto& [id, wall] : m_before) {
            const auto heirs = m_heirs.find(id);
            if (heirs == m_heirs.end() || heirs->second.front().Id != id) Record::Find<Wand>(id)->Delete();
        }
    }

private:
    // The wall that now stands where the old one was; the same one wherever it stands.
    const PlanWall* HeirAt(const Wand& wall, const Decimal& along) const {
        const auto heirs = m_heirs.find(wall.UUID);
        if (heirs == m_heirs.end()) return nullptr;
        const auto heir = std::ranges::find_if(heirs->second, [&](const PlanWall& next) {
            return next.Id == wall.UUID || (next.Low <= along && along <= next.High);
        });
        return heir == heirs->second.end() ? nullptr : &*heir;
    }

    // Where one of its walls has gone without another in its place, it stays in the one that it has left.
    void Move(Element& element) {
        const Wand& first = *element.ErsteWand();
        const Wand& second = element.ZweiteWand() ? *element.ZweiteWand() : first;
        const Decimal along = element.Along(), width = element.PlanBreite();
        const PlanWall *nextFirst = HeirAt(first, along), *nextSecond = HeirAt(second, along);
        if (!nextFirst) nextFirst = nextSecond;
        if (!nextSecond) nextSecond = nextFirst;
        if (!nextFirst) return Rehouse(element);

        // So it does where the wall behind it has gone elsewhere.
        const auto holds = [&](const PlanWall& wall) {
            return wall.Low <= along - width / 2 && along + width / 2 <= wall.High;
        };
        const auto* const opening = dynamic_cast<const Oeffnung*>(&element);
        const bool isLeftAlone = Common(*nextFirst, *nextSecond) <= THICK ||
                                 (opening && !holds(*nextSecond) && opening->StoodBefore(*second.ParentRaum));
        if (holds(*nextFirst) && isLeftAlone) nextSecond = nextFirst;
        if (holds(*nextSecond) && Common(*nextFirst, *nextSecond) <= THICK) nextFirst = nextSecond;

        // A heater stays on its wall however short that gets.
        const bool stays = element.Bauteil() == Brimova_Bauteil::Heizung && nextFirst->Id == first.UUID;
        const Decimal space = Common(*nextFirst, *nextSecond);
        if (!stays && space < width && space < Common(m_before.at(first.UUID), m_before.at(second.UUID)))
            return Rehouse(element);
        element.SetWaende(Record::Find<Wand>(nextFirst->Id).Raw(),
                          nextSecond == nextFirst ? nullptr : Record::Find<Wand>(nextSecond->Id).Raw());
        element.SetAlong(along);
    }

    // Without space on its wall a heater goes where the room has some; what stands in the wall goes with it.
    void Rehouse(Element& element) {
        const Vector3d place = element.Position();
        const auto isOwn = [&](const auto& walls) {
            return Record::Find<Wand>(walls.front().Id)->ParentRaum == element.ErsteWand()->ParentRaum.Raw();
        };
        auto room = std::ranges::find_if(m_after, isOwn);
        if (room == m_after.end())
            room = std::ranges::find_if(m_after, [&](const auto& walls) { return Contains({{}, walls}, place); });
        if (element.Bauteil() != Brimova_Bauteil::Heizung || room == m_after.end()) return element.Delete();
        element.SetWaende(Record::Find<Wand>(room->front().Id).Raw(), nullptr);
        m_homeless.emplace_back(&element, place);
    }

    const std::vector<PlanRoom>& m_rooms;
    std::unordered_map<Guid, PlanWall> m_before;
    std::vector<std::vector<PlanWall>> m_after;
    std::unordered_map<Guid, std::vector<PlanWall>> m_heirs;
    std::unordered_set<Element*> m_moved;
    std::vector<std::pair<Element*, Vector3d>> m_homeless;
};

// The room that now lies where this one was, if they were joined.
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
    return SortNum == 1 || std::ranges::any_of(ParentHaus->Geschosse, [&](const Geschoss& other) {
               return !other.Raeume.empty() && (SortNum > 1 ? other.SortNum >= SortNum : other.SortNum <= SortNum);
           });
}

std::vector<PlanRoom> Geschoss::Plan() const {
    std::vector<PlanRoom> plan;
    plan.reserve(Raeume.size());
    for (const Raum& room : Raeume) plan.push_back(room.Plan());
    return plan;
}

void Geschoss::SetPlan(const std::vector<PlanRoom>& rooms) {
    const std::vector<PlanRoom> before = Plan();
    Rebuilding rebuilding(before);
    std::unordered_set<Guid> stay;
    std::vector<std::pair<Guid, PlanOutline>> changed;
    for (const PlanRoom& room : rooms) {
        if (room.Walls.empty()) continue;
        stay.insert(room.Id);
        if (const auto old = std::ranges::find(before, room.Id, &PlanRoom::Id); old != before.end() && *old == room) {
            rebuilding.Becomes(room.Walls);
            continue;
        }
        PlanOutline outline = Trace(room.Walls);
        if (!outline.Valid())
            throw Refusal({"Ein Raum darf keinen Ring bilden!", "A room must not form a ring!"}, StatusType::Error, 2);
        for (PlanWall& wall : outline.Walls)
            if (wall.Id.Empty()) wall.Id = Guid::New();
        rebuilding.Becomes(outline.Walls);
        changed.emplace_back(room.Id, std::move(outline));
    }

    Transaction transaction;
    Angrenzungen adjoining(*this);
    for (const auto& [id, outline] : changed)
        if (const Ref<Raum> room = Record::Find<Raum>(id))
            room->SetOutline(outline);
        else
            Raum::Create(*this, outline.Walls);
    rebuilding.HandOver(adjoining);
    rebuilding.MoveElements();
    rebuilding.DeleteWalls();
    for (const PlanRoom& room : before)
        if (!stay.contains(room.Id)) {
            Raum& gone = *Record::Find<Raum>(room.Id);
            if (const Ref<Raum> heir = HeirOf(room, rooms)) {
                for (const HeizkreisRaum& place : gone.Heizkreise) place.Heizkreis->AddRaum(*heir);
                if (gone.Aufstellraum) ParentHaus->Waermeerzeuger().SetAufstellraum(*heir);
                if (!heir->Heizkoerper().empty()) heir->Beheizt = true;
            }
            gone.Delete();
        }
    rebuilding.MoveIn();
    adjoining.Follow();
    transaction.Commit();
}

namespace {

// With all values; still to be inserted.
template <class Kind>
std::shared_ptr<Kind> CopyOf(const Kind& record) {
    const auto copy = std::make_shared<Kind>();
    copy->Load(record.Row());
    return copy;
}

// A wall, window or door that stands above the ground now.
template <class Part>
void LeaveEarth(Part& part) {
    if (part.Angrenzart == Bauteil_Angrenzart::Erdreich) part.Angrenzart = Bauteil_Angrenzart::Aussenluft;
}

using Copies = std::unordered_map<const Wand*, Wand*>;

// What two rooms share is copied with its first wall. Heaters get names and a manifold as new ones do.
template <class Kind>
void CopyElements(const Many<Kind>& elements, const Wand& wall, const Copies& walls) {
    for (const Kind& element : elements) {
        if (element.ErsteWand() != &wall) continue;
        const auto copy = CopyOf(element);
        const Wand* second = element.ZweiteWand();
        copy->SetWaende(walls.at(&wall), second ? walls.at(second) : nullptr);
        if constexpr (std::is_base_of_v<Oeffnung, Kind>)
            if (second && element.StoodBefore(*second->ParentRaum)) copy->StampCreate = element.StampCreate;
        if constexpr (std::is_same_v<Kind, Heizung>) {
            copy->SetNames(copy->Wand->ParentRaum->Heizkoerper().size() + 1);
            copy->Verteiler = nullptr;
            copy->FollowHeizkreis();
            copy->StayInHeizkreis();
        }
        copy->Insert();
    }
}

}

void Geschoss::Kopiere(const Geschoss& other) {
    Transaction transaction;
    Copies walls;
    for (const Raum& room : other.Raeume) {
        const auto copy = CopyOf(room);
        copy->ParentGeschoss = this;
        copy->GeschossNr = SortNum;
        copy->RaumId = ParentHaus->NextRaumId();
        copy->Name = "R" + std::to_string(copy->RaumId);
        copy->Aufstellraum = false;
        copy->Insert();
        for (const HeizkreisRaum& place : room.Heizkreise) place.Heizkreis->AddRaum(*copy);
        for (const Wand& wall : room.RaumWaende) {
            const auto made = CopyOf(wall);
            made->UUID = Guid::New();
            made->ParentRaum = copy;
            made->SetPlan(wall.Plan());  // its name has its identifier
            made->Laenge = wall.Inside().Length();
            made->Insert();
            walls[&wall] = made.get();
        }
    }
    for (const Raum& room : other.Raeume)
        for (const Wand& wall : room.RaumWaende) {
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

#include "editor/Shapes.h"

#include "model/Angrenzung.h"
#include "model/Element.h"
#include "model/Raum.h"
#include "model/WallSpace.h"
#include "plan/Join.h"
#include "plan/Move.h"
#include "plan/Refusal.h"

std::string Names(const std::vector<Raum*>& rooms) {
    std::string names;
    for (const Raum* room : rooms) names += (names.empty() ? "" : ", ") + *room->Name;
    return names;
}

bool Raumunterteilung(RoomManager& editor, std::span<const PlanRect> cells, const std::vector<Raum*>& crossed) {
    if (cells.empty() && crossed.size() < 2) return false;
    std::vector<Raum*> rooms = crossed;
    std::ranges::stable_sort(rooms, {}, [](const Raum* room) { return *room->RaumId; });
    const std::string names = Names(crossed);
    Ref<Raum> made = rooms.empty() ? nullptr : rooms.front();

    const bool done = editor.Do("Raumunterteilung", Undoable::Yes, [&] {
        Geschoss& storey = editor.CurrentStorey();
        std::vector<PlanRoom> plan = storey.Plan();
        PlanRoom joined;
        if (made) joined.Id = made->UUID;
        for (const Raum* room : rooms) {
            PlanRoom& old = *std::ranges::find(plan, *room->UUID, &PlanRoom::Id);
            Join(joined, old);
            old.Walls.clear();
        }
        for (const PlanRect& cell : cells) Join(joined, Cell(cell));
        Smooth(joined);
        if (made)
            *std::ranges::find(plan, joined.Id, &PlanRoom::Id) = std::move(joined);
        else
            plan.push_back(std::move(joined));
        storey.SetPlan(plan);
        if (!made) made = storey.Raeume.back();
    });
    if (!done) return false;

    editor.SelectRaum(*made);
    if (crossed.empty())
        editor.Tell({"Raum " + *made->Name + " wurde erstellt", "Created room " + *made->Name});
    else if (crossed.size() > 1)
        editor.Tell({"Räume " + names + " wurden verbunden", "Joined rooms " + names});
    if (crossed.empty() && editor.Tool == KonstruktionsModi::Assistent) editor.Screen->StartAssistent();
    return true;
}

namespace {

// Sees to it that a new length costs nothing that stands on the walls.
class Furnishings {
public:
    Furnishings(const Geschoss& storey, const std::vector<PlanRoom>& next) {
        const std::vector<PlanRoom> before = storey.Plan();
        std::vector<PlanRoom> changed;
        std::ranges::copy_if(next, std::back_inserter(changed),
                             [&](const PlanRoom& room) { return !std::ranges::count(before, room); });
        for (const Raum& room : storey.Raeume) {
            // A wall that ends somewhere else may end at a window of the room beside it.
            if (std::ranges::none_of(changed, [plan = room.Plan()](const PlanRoom& other) {
                    return other.Id == plan.Id || Touch(other, plan);
                }))
                continue;
            for (const Wand& wall : room.RaumWaende)
                for (Element* element : wall.Elemente()) m_all.push_back(StateOf(*element));
        }
    }
    // What a wall would end at steps aside, before the same room.
    void Arrange() const {
        for (const State& before : m_all) {
            if (!before.Who) throw Refuse(WallSpace::Outside(before.Kind));
            State now = StateOf(*before.Who);
            // Without space on its wall a heater stands on another one now.
            const bool rehoused = before.Kind == Brimova_Bauteil::Heizung && before.Side != now.Side;
            if (rehoused || (before.Held && !now.Held)) throw Refuse(WallSpace::Outside(before.Kind));
            if (!now.Refusal || before.Refusal) continue;
            if (!now.Free) throw Refuse(*now.Refusal);
            before.Who->SetAlong(*now.Free);
        }
    }

private:
    struct State {
        Ref<Element> Who;
        Brimova_Bauteil Kind;
        WandAusrichtung Side;
        bool Held;
        std::optional<I18n_String> Refusal;
        std::optional<Decimal> Free;
    };
    static State StateOf(Element& element) {
        const WallSpace space(*element.ErsteWand(), element.Bauteil(), &element);
        const Decimal along = element.Along(), width = element.PlanBreite();
        return {element,
                element.Bauteil(),
                element.ErsteWand()->Ausrichtung,
                space.Holds(along, width),
                space.Refusal(along, width),
                space.Nearest(along, width)};
    }
    static Refusal Refuse(const I18n_String& why) { return {why, StatusType::Warning, 3}; }

    std::vector<State> m_all;
};

}

bool RaumVerlaengernVerkuerzen(RoomManager& editor, Wand& wall, const Decimal& length, WandAusrichtung towards) {
    return editor.Do("RaumVerlaengernVerkuerzen", Undoable::Yes, [&] {
        Geschoss& storey = *wall.ParentRaum->ParentGeschoss;
        std::vector<PlanRoom> plan = storey.Plan();
        Resize(plan, wall.UUID, length, towards);
        const Furnishings furnishings(storey, plan);
        storey.SetPlan(plan);
        const Angrenzungen adjoining(storey);
        furnishings.Arrange();
        adjoining.Follow();
    });
}

#include "editor/Shapes.h"

#include "base/ShownName.h"
#include "model/Angrenzung.h"
#include "model/Element.h"
#include "model/Raum.h"
#include "model/WallSpace.h"
#include "model/heating/Heizung.h"
#include "plan/Join.h"
#include "plan/Move.h"
#include "plan/Refusal.h"

std::string Names(const std::vector<Raum*>& rooms) {
    std::string names;
    for (const Raum* room : rooms) names += (names.empty() ? "" : ", ") + ShownName(room->Name).Text();
    return names;
}

namespace {

// What stands on the walls of rooms that change, and of those beside them. Where a wall now ends it steps aside, before
// the same room.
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
    // A new length may cost nothing: it is refused else.
    void Keep() const {
        for (const State& before : m_all) {
            if (!before.Who) throw Refuse(WallSpace::Outside(before.Kind));
            const State now = StateOf(*before.Who);
            // Without space on its wall a heater stands on another one now.
            const bool rehoused =
                before.Kind == Brimova_Bauteil::Heizung && before.Side != now.Side && !before.Who->LiegtImBoden();
            if (rehoused || (before.Held && !now.Held)) throw Refuse(WallSpace::Outside(before.Kind));
            if (const auto why = StepAside(before, now)) throw Refuse(*why);
        }
    }
    // A drawing stands: this is what the user has to know of it.
    std::optional<I18n_String> Follow() const {
        std::optional<I18n_String> told;
        for (const State& before : m_all) {
            if (!before.Who) continue;
            if (const auto why = StepAside(before, StateOf(*before.Who))) told = why;
        }
        if (std::ranges::any_of(m_all, [](const State& before) { return !before.Who; }))
            told = {"Die Fenster und Türen der geöffneten Wand wurden gelöscht",
                    "The windows and doors in the opened wall have been deleted"};
        return told ? told : Moved();
    }
    // What the user has to know where all is still there.
    std::optional<I18n_String> Moved() const {
        if (std::ranges::none_of(m_all, [](const State& one) { return one.Who && one.Who->Along() != one.Along; }))
            return std::nullopt;
        return I18n_String("Ein Bauteil ist gerückt, weil sich seine Wand geändert hat",
                           "An element has moved because its wall has changed");
    }

private:
    struct State {
        Ref<Element> Who;
        Brimova_Bauteil Kind;
        WandAusrichtung Side;
        Decimal Along;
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
                along,
                space.Holds(along, width),
                space.Refusal(along, width),
                space.Nearest(along, width)};
    }
    // Why it cannot, where it has to.
    static std::optional<I18n_String> StepAside(const State& before, const State& now) {
        if (before.Refusal || !now.Refusal) return std::nullopt;
        if (now.Free)
            before.Who->SetAlong(*now.Free);
        else if (before.Who->LiegtImBoden())  // fed from another wall it heats as well
            WallSpace::Settle(*before.Who, before.Who->Position());
        else
            return now.Refusal;
        return std::nullopt;
    }
    static Refusal Refuse(const I18n_String& why) { return {why, StatusType::Warning, 3}; }

    std::vector<State> m_all;
};

// Floor heatings that take less than their room, as the user has entered it.
class OwnAreas {
public:
    explicit OwnAreas(const Geschoss& storey) {
        for (const Raum& room : storey.Raeume)
            for (const Heizung* heater : room.Heizkoerper())
                if (heater->IstFussbodenheizung() && heater->Flaeche < double(*room.Raumflaeche))
                    m_all.emplace_back(heater, heater->Flaeche);
    }
    // What the user has to know where a room is too small for one by now.
    std::optional<I18n_String> Cut() const {
        if (std::ranges::none_of(m_all, [](const auto& one) { return one.first->Flaeche < one.second; }))
            return std::nullopt;
        return I18n_String("Die Fußbodenheizung ist kleiner geworden, weil ihr Raum nicht mehr so groß ist",
                           "The underfloor heating has become smaller because its room is no longer as large");
    }

private:
    std::vector<std::pair<const Heizung*, double>> m_all;
};

}

bool Raumunterteilung(RoomManager& editor, std::span<const PlanRect> cells, const std::vector<Raum*>& crossed) {
    if (cells.empty() && crossed.size() < 2) return false;
    std::vector<Raum*> rooms = crossed;
    std::ranges::stable_sort(rooms, {}, [](const Raum* room) { return *room->RaumId; });
    const std::string names = Names(crossed);
    Ref<Raum> made = rooms.empty() ? nullptr : rooms.front();

    std::optional<I18n_String> told;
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
        const Furnishings furnishings(storey, plan);
        storey.SetPlan(plan);
        const Angrenzungen adjoining(storey);
        told = furnishings.Follow();
        adjoining.Follow();
        if (!made) made = storey.Raeume.back();
    });
    if (!done) return false;

    editor.SelectRaum(*made);
    if (told)
        editor.Tell(*told, StatusType::Warning, 5);
    else if (crossed.empty())
        editor.Tell({"Raum " + *made->Name + " wurde erstellt", "Created room " + *made->Name});
    else if (crossed.size() > 1)
        editor.Tell({"Räume " + names + " wurden verbunden", "Joined rooms " + names});
    if (crossed.empty() && editor.Tool == KonstruktionsModi::Assistent) editor.Screen->StartAssistent();
    return true;
}

bool RaumVerlaengernVerkuerzen(RoomManager& editor, Wand& wall, const Decimal& length, WandAusrichtung towards) {
    std::optional<I18n_String> told;
    const bool done = editor.Do("RaumVerlaengernVerkuerzen", Undoable::Yes, [&] {
        Geschoss& storey = *wall.ParentRaum->ParentGeschoss;
        std::vector<PlanRoom> plan = storey.Plan();
        Resize(plan, wall.UUID, length, towards);
        const Furnishings furnishings(storey, plan);
        const OwnAreas areas(storey);
        storey.SetPlan(plan);
        const Angrenzungen adjoining(storey);
        furnishings.Keep();
        told = areas.Cut();
        if (!told) told = furnishings.Moved();
        adjoining.Follow();
    });
    if (done && told) editor.Tell(*told, StatusType::Warning, 5);
    return done;
}

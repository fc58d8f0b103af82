#include "editor/Furnishings.h"

#include <algorithm>

#include "model/Angrenzung.h"
#include "model/WallSpace.h"
#include "plan/Refusal.h"

namespace {

const I18n_String LENGTH("Länge nicht geändert: ", "Length not changed: ");
const I18n_String ROOMS("Räume nicht geändert: ", "Rooms not changed: ");

Refusal Refuse(const I18n_String& what, const I18n_String& why) {
    return {{what.de + why.de, what.en + why.en}, StatusType::Warning, 4};
}

// "2 Fenster, 1 Tür"
I18n_String Counted(const std::vector<Brimova_Bauteil>& parts) {
    using enum Brimova_Bauteil;
    static const struct {
        Brimova_Bauteil Kind;
        I18n_String One, Several;
    } KINDS[] = {{Fenster, {"Fenster", "window"}, {"Fenster", "windows"}},
                 {Tuer, {"Tür", "door"}, {"Türen", "doors"}},
                 {Heizung, {"Heizfläche", "heat emitter"}, {"Heizflächen", "heat emitters"}}};
    I18n_String text;
    for (const auto& [kind, one, several] : KINDS) {
        const auto count = std::ranges::count(parts, kind);
        if (count == 0) continue;
        const std::string before = (text.de.empty() ? "" : ", ") + std::to_string(count) + " ";
        text.de += before + (count == 1 ? one : several).de;
        text.en += before + (count == 1 ? one : several).en;
    }
    return text;
}

}

Furnishings::Furnishings(const Geschoss& storey, const std::vector<PlanRoom>& next) : m_storey(storey) {
    const std::vector<PlanRoom> before = storey.Plan();
    std::vector<PlanRoom> changed;  // as they were, and as they will be
    for (const auto& [rooms, others] : {std::pair(&before, &next), std::pair(&next, &before)})
        std::ranges::copy_if(*rooms, std::back_inserter(changed),
                             [&](const PlanRoom& room) { return !std::ranges::count(*others, room); });
    for (const Raum& room : storey.Raeume) {
        // A wall that ends somewhere else may end at a window of the room beside it.
        if (std::ranges::none_of(changed, [plan = room.Plan()](const PlanRoom& other) {
                return other.Id == plan.Id || Touch(other, plan);
            }))
            continue;
        for (const Wand& wall : room.RaumWaende)
            for (Element* element : wall.Elemente())  // some stand between two of these rooms
                if (!std::ranges::count(m_all, element, &State::Who)) m_all.push_back(StateOf(*element));
    }
}

Furnishings::State Furnishings::StateOf(Element& element) {
    const WallSpace space(*element.ErsteWand(), element.Bauteil(), &element);
    const Decimal along = element.Along(), width = element.PlanBreite();
    return {element,
            element.Bauteil(),
            element.ErsteWand(),
            element.ErsteWand()->Ausrichtung,
            element.ErsteWand()->Plan().Line,
            along,
            element.Bauteil() == Brimova_Bauteil::Heizung || element.ErsteWand()->Inside().Length() >= width,
            space.Holds(along, width),
            space.Refusal(along, width),
            space.Conflict(along, width),
            space.Nearest(along, width)};
}

// It goes along with its wall. One that was joined or cut is another wall on the same line.
bool Furnishings::Stands(const State& before, const State& now) {
    const bool keepsWall = now.Where == before.Where || (now.Line - before.Line).Abs() <= THICK;
    return keepsWall && now.Side == before.Side && now.Along == before.Along;
}

// Why it cannot, where it has to.
std::optional<I18n_String> Furnishings::StepAside(const State& before, const State& now) {
    if (before.Refusal || !now.Refusal) return std::nullopt;
    if (now.Free)
        before.Who->SetAlong(*now.Free);
    else if (before.Who->LiegtImBoden())  // fed from another wall it heats as well
        WallSpace::Settle(*before.Who, before.Who->Position());
    else
        return now.Refusal;
    return std::nullopt;
}

void Furnishings::Keep() const {
    const Angrenzungen adjoining(m_storey);
    for (const State& before : m_all) {
        if (!before.Who) throw Refuse(LENGTH, WallSpace::Outside(before.Kind));
        const State now = StateOf(*before.Who);
        // Without space on its wall a heater stands on another one now.
        const bool rehoused =
            before.Kind == Brimova_Bauteil::Heizung && before.Side != now.Side && !before.Who->LiegtImBoden();
        if (rehoused || (before.Fits && !now.Fits) || (before.Held && !now.Held))
            throw Refuse(LENGTH, WallSpace::Outside(before.Kind));
        if (const auto why = StepAside(before, now)) throw Refuse(LENGTH, *why);
    }
    adjoining.Follow();
}

void Furnishings::Follow() const {
    const Angrenzungen adjoining(m_storey);
    for (const State& before : m_all)
        if (before.Who && StepAside(before, StateOf(*before.Who)) && before.Kind == Brimova_Bauteil::Heizung)
            WallSpace::Settle(*before.Who, before.Who->Position());
    for (const State& before : m_all) {
        if (!before.Who || before.Who->LiegtImBoden()) continue;
        const State now = StateOf(*before.Who);
        if (now.Conflict && !before.Conflict) throw Refuse(ROOMS, *now.Conflict);
        if (before.Fits && !now.Fits) before.Who->Delete();
    }
    adjoining.Follow();
}

std::vector<I18n_String> Furnishings::News() const {
    std::vector<Brimova_Bauteil> gone, moved;
    std::vector<I18n_String> wrong;
    for (const State& before : m_all) {
        if (!before.Who) {
            gone.push_back(before.Kind);
            continue;
        }
        const State now = StateOf(*before.Who);
        if (!Stands(before, now) && !before.Who->LiegtImBoden()) moved.push_back(before.Kind);
        if (now.Refusal && !before.Refusal && !std::ranges::count(wrong, *now.Refusal)) wrong.push_back(*now.Refusal);
    }
    std::vector<I18n_String> news;
    const auto tell = [&](const std::vector<Brimova_Bauteil>& parts, const char* de, const char* en) {
        const I18n_String text = Counted(parts);
        if (!parts.empty()) news.emplace_back(de + text.de, en + text.en);
    };
    tell(gone, "Mit der geöffneten Wand gelöscht: ", "Deleted with the opened wall: ");
    tell(moved, "Gerückt: ", "Moved: ");
    news.insert(news.end(), wrong.begin(), wrong.end());
    return news;
}

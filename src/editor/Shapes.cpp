#include "editor/Shapes.h"

#include "base/ShownName.h"
#include "model/Wand.h"
#include "plan/Join.h"
#include "plan/Move.h"
#include "plan/Refusal.h"

std::string Names(const std::vector<Raum*>& rooms) {
    std::vector<std::string> names;
    for (const Raum* room : rooms) names.push_back(room->Name);
    return ShownNames(names);
}

namespace {

// "2 Fenster, 1 Tür"
I18n_String CountedByKind(const std::vector<Brimova_Bauteil>& parts) {
    using enum Brimova_Bauteil;
    static const struct {
        Brimova_Bauteil kind;
        I18n_String one, several;
    } KINDS[] = {{Fenster, {"Fenster", "window"}, {"Fenster", "windows"}},
                 {Tuer, {"Tür", "door"}, {"Türen", "doors"}},
                 {Heizung, {"Heizfläche", "heat emitter"}, {"Heizflächen", "heat emitters"}}};
    I18n_String text;
    for (const auto& [kind, one, several] : KINDS) {
        const auto count = std::size_t(std::ranges::count(parts, kind));
        if (count > 0) text += (text.de.empty() ? "" : ", ") + Counted(count, one, several);
    }
    return text;
}

// What the user must know about elements on changed walls, one sentence each.
std::vector<I18n_String> News(const ElementChanges& result) {
    std::vector<I18n_String> news;
    const auto tell = [&](const std::vector<Brimova_Bauteil>& parts, const I18n_String& what) {
        if (!parts.empty()) news.push_back(what + CountedByKind(parts));
    };
    tell(result.Gone, {"Ohne Platz an der Wand gelöscht: ", "Deleted without space on the wall: "});
    tell(result.Moved, {"Gerückt: ", "Moved: "});
    tell(result.Waiting, {"Noch zu wenig Platz: ", "Too little space so far: "});
    tell(result.Elsewhere, {"Woandershin führt jetzt: ", "Leads elsewhere now: "});
    return news;
}

// Shows all sentences as one message: the info bar only keeps the last one.
void TellAll(const RoomManager& editor, const std::vector<I18n_String>& news, StatusType kind) {
    I18n_String text;
    for (const I18n_String& sentence : news) text += (text.de.empty() ? "" : ". ") + sentence;
    editor.ShowInfo(text, kind, 5);
}

}

bool Raumunterteilung(RoomManager& editor, std::span<const PlanRect> cells, const std::vector<Raum*>& crossed,
                      const std::optional<I18n_String>& error) {
    if (cells.empty() && crossed.size() < 2) return false;
    std::vector<Raum*> rooms = crossed;
    std::ranges::stable_sort(rooms, {}, [](const Raum* room) { return *room->RaumId; });
    const std::string names = Names(crossed);
    Ref<Raum> made = rooms.empty() ? nullptr : rooms.front();

    std::vector<I18n_String> news;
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
        if (made && !cells.empty()) editor.House().NextRaumId();  // the new part uses up a room number as well
        Smooth(joined, plan);
        if (made)
            *std::ranges::find(plan, joined.Id, &PlanRoom::Id) = std::move(joined);
        else
            plan.push_back(std::move(joined));
        news = News(storey.SetPlan(plan));
        if (!made) made = storey.Raeume.back();
    });
    if (!done) return false;

    editor.SelectRaum(*made);
    if (error) news.push_back(*error);
    if (crossed.size() != 1) {
        const I18n_String what =
            crossed.empty() ? I18n_String("Raum " + *made->Name + " wurde erstellt", "Created room " + *made->Name)
                            : I18n_String("Räume " + names + " wurden verbunden", "Joined rooms " + names);
        if (news.empty())
            editor.ShowInfo(what);
        else
            news.insert(news.begin(), what);
    }
    if (!news.empty()) TellAll(editor, news, error ? StatusType::Error : StatusType::Warning);
    if (crossed.empty() && editor.Tool == KonstruktionsModi::Assistent) editor.Screen->StartAssistent();
    return true;
}

bool RaumVerlaengernVerkuerzen(RoomManager& editor, Wand& wall, const Decimal& length, WandAusrichtung towards) {
    std::vector<I18n_String> news;
    const bool done = editor.Do("RaumVerlaengernVerkuerzen", Undoable::Yes, [&] {
        Geschoss& storey = *wall.ParentRaum->ParentGeschoss;
        std::vector<PlanRoom> plan = storey.Plan();
        Resize(plan, wall.UUID, length, towards);
        // The resized room comes first, as the undo message names the first room that has changed.
        std::swap(plan.front(), *std::ranges::find(plan, *wall.ParentRaum->UUID, &PlanRoom::Id));
        const ElementChanges result = storey.SetPlan(plan);
        if (const auto& why = result.WhyNoPlace)
            throw Refusal({"Länge nicht geändert: " + why->de, "Length not changed: " + why->en}, StatusType::Warning,
                          4);
        news = News(result);
    });
    if (done && !news.empty()) TellAll(editor, news, StatusType::Warning);
    return done;
}

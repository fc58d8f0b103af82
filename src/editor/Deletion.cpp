#include "editor/Deletion.h"

#include "editor/Shapes.h"
#include "model/Tuer.h"
#include "model/heating/Heizung.h"

std::optional<Refusal> MustKeepRooms(const Haus& house, int number) {
    const auto hasRooms = [&](int other) {
        const Geschoss* storey = house.getGeschoss(other);
        return storey && !storey->Raeume.empty();
    };
    const bool below = number <= 1 && hasRooms(number - 1), above = number >= 1 && hasRooms(number + 1);
    if (!below && !above) return std::nullopt;
    return Refusal(below
                       ? I18n_String("Hier muss ein Raum stehen bleiben, solange die darunterliegende Etage Räume hat!",
                                     "One room must stay here as long as the floor below has rooms!")
                       : I18n_String("Hier muss ein Raum stehen bleiben, solange die darüberliegende Etage Räume hat!",
                                     "One room must stay here as long as the floor above has rooms!"),
                   StatusType::Error, 3);
}

bool MayLoeschen(RoomManager& editor, std::size_t rooms) {
    if (rooms < editor.CurrentStorey().Raeume.size()) return true;
    const auto refusal = MustKeepRooms(editor.House(), editor.Storey);
    if (refusal) editor.ShowInfo(refusal->Text, refusal->Kind, refusal->Seconds);
    return !refusal;
}

bool LoescheRaeume(RoomManager& editor, const std::vector<Raum*>& rooms) {
    const bool done = editor.Do("LoescheRaeume", Undoable::Yes, [&] {
        Geschoss& storey = *rooms.front()->ParentGeschoss;
        for (const Raum* room : rooms)
            for (Tuer* door : room->Tueren()) door->Delete();  // also doors that belong to a neighbouring room
        std::vector<PlanRoom> plan = storey.Plan();
        std::erase_if(plan, [&](const PlanRoom& room) {
            return std::ranges::count(rooms, room.Id, [](const Raum* gone) { return *gone->UUID; });
        });
        storey.SetPlan(plan);
        if (storey.Raeume.empty()) storey.GrundrissErfasst = false;
    });
    if (done) editor.ChooseRemainingRoom();
    return done;
}

bool HasBoilerRoom(const std::vector<Ref<Raum>>& rooms) {
    return std::ranges::any_of(rooms, [](const Ref<Raum>& room) { return room && room->Aufstellraum; });
}

std::vector<Raum*> Deletable(const std::vector<Ref<Raum>>& marked) {
    std::vector<Raum*> rooms;
    for (const Ref<Raum>& room : marked)
        if (room && !room->Aufstellraum) rooms.push_back(room.Raw());
    return rooms;
}

void LoescheMarkierte(RoomManager& editor, const std::vector<Ref<Raum>>& marked) {
    const std::vector<Raum*> rooms = Deletable(marked);
    const bool boilerRoom = HasBoilerRoom(marked);
    const std::string names = Names(rooms);
    const auto stays = [&](const Wand* wall) { return wall && !std::ranges::count(rooms, wall->ParentRaum.Raw()); };
    const bool leadOn = std::ranges::any_of(rooms, [&](const Raum* room) {
        return std::ranges::any_of(
            room->Tueren(), [&](const Tuer* door) { return stays(door->ErsteWand()) || stays(door->ZweiteWand()); });
    });
    if (!rooms.empty() && !LoescheRaeume(editor, rooms)) return;
    I18n_String told;
    if (!rooms.empty()) {
        const bool one = rooms.size() == 1;
        told = {(one ? "Raum " : "Räume ") + names + (one ? " wurde gelöscht" : " wurden gelöscht"),
                (one ? "Deleted room " : "Deleted rooms ") + names};
        if (leadOn) told += {", mit allen Türen", ", including all doors"};
    }
    if (boilerRoom) {
        if (!rooms.empty()) told += ". ";
        told += {"Der Aufstellraum kann nicht gelöscht werden", "Boiler room can't be deleted"};
    }
    editor.ShowInfo(told, boilerRoom ? StatusType::Warning : StatusType::Info);
}

bool LoescheElement(RoomManager& editor, Element& element) {
    return editor.Do("LoescheElement", Undoable::Yes, [&] {
        if (auto* heater = dynamic_cast<Heizung*>(&element))
            heater->Wand->ParentRaum->Loesche(*heater);
        else
            element.Delete();
    });
}

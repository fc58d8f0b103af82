#include "editor/Storeys.h"

#include "core/MainManager.h"
#include "model/Raum.h"

namespace {

// The room with the lowest number. The boiler room only counts if it is the first in the list.
Raum* RoomToChoose(const Geschoss& storey) {
    Raum* best = nullptr;
    for (Raum& room : storey.Raeume)
        if (!best || (!room.Aufstellraum && room.RaumId < best->RaumId)) best = &room;
    return best;
}

}

void SetEtage(RoomManager& editor, int number, bool force) {
    if (!force && number == editor.Storey) return;
    Haus& house = editor.House();
    const int left = editor.Storey;
    Geschoss* const storey = house.getGeschoss(left);
    const bool isSurplus = storey && left != number && !storey->IsNeeded();
    // While `InitPhase` is held, changes do not mark the project as edited: switching storeys is no editing.
    Lock::Holder looking = MainManager::InitPhase.Hold();
    const bool there = (!isSurplus && house.getGeschoss(number)) || editor.Do("SetEtage", Undoable::No, [&] {
        for (Geschoss& other : house.Geschosse)  // the previous one, and those needed only for it
            if (other.SortNum != number && !other.IsNeeded()) other.Delete();
        house.AddFloorBrimova(number);
    });
    looking.Release();
    if (!there) return;
    editor.Storey = number;
    if (number != left) editor.Choose(RoomToChoose(editor.CurrentStorey()));
}

bool KopiereRaumHelper(RoomManager& editor) {
    const Geschoss& storey = editor.CurrentStorey();
    const int above = storey.SortNum + 1;
    const auto refuse = [&](const I18n_String& why) {
        editor.ShowInfo(why, StatusType::Warning, 3);
        return false;
    };
    if (above > HIGHEST_STOREY)
        return refuse({"Über der obersten Etage ist kein Platz für eine weitere.",
                       "There is no room for another floor above the highest one."});
    if (storey.Raeume.empty())
        return refuse({"Auf dieser Etage befinden sich keine Räume!", "There are no rooms on this floor!"});
    SetEtage(editor, above);
    if (editor.Storey != above) return false;
    const bool replaces = !editor.CurrentStorey().Raeume.empty();
    const bool copied = editor.Do("KopiereRaumHelper", replaces ? Undoable::Yes : Undoable::No, [&] {
        Geschoss& target = editor.CurrentStorey();
        for (Raum& room : target.Raeume) room.Delete();
        target.Kopiere(storey);
    });
    if (!copied) {
        SetEtage(editor, above - 1);
        return false;
    }
    if (!replaces) editor.Steps.Forget(above);  // older steps would restore rooms into the copied ones
    if (const auto& rooms = editor.CurrentStorey().Raeume; !rooms.empty()) editor.SelectRaum(rooms.front());
    editor.ShowInfo({"Etage wurde erfolgreich kopiert!", "Floor was copied successfully!"}, StatusType::Info, 2.5f);
    return true;
}

bool HasRoomsBeyond(const RoomManager& editor) {
    const int here = editor.Storey;
    return std::ranges::any_of(editor.House().Geschosse, [here](const Geschoss& storey) {
        const int there = storey.SortNum;
        return !storey.Raeume.empty() && ((here >= 1 && there > here) || (here <= 1 && there < here));
    });
}

bool DeleteFloor(RoomManager& editor) {
    const bool deleted = editor.Do("DeleteFloor", Undoable::No, [&] {
        Geschoss& storey = editor.CurrentStorey();
        for (Raum& room : storey.Raeume) room.Delete();
        storey.GrundrissErfasst = false;
    });
    if (!deleted) return false;
    editor.Steps.Forget(editor.Storey);
    editor.ChooseRemainingRoom();
    return true;
}

// Refuses to make a wall an outer one while rooms lie behind all of it (see OnEntry). Such a wall would lose heat to
// the garden, until the next change of the plan silently made it an inner wall again.
#include "editor/RoomManager.h"
#include "model/Angrenzung.h"
#include "model/Wand.h"
#include "plan/Refusal.h"
#include "ui/Field.h"

namespace {

const OnEntry<&Wand::Angrenztyp> WALL_KIND([](Component&, Wand& wall, Bauteil_Angrenztyp chosen) {
    RoomManager::Instance()->Do("SetAngrenztyp", Undoable::Yes, [&] {
        wall.Angrenztyp = chosen;
        Angrenzungen(*wall.ParentRaum->ParentGeschoss).UpdateStorey();
        if (wall.Angrenztyp != chosen)
            throw Refusal({"Hinter dieser Wand liegen nur Räume: Sie bleibt eine Innenwand",
                           "There are only rooms behind this wall: it stays an internal wall"},
                          StatusType::Warning, 3);
    });
});

}

// What the user chooses to lie behind a wall has to fit the plan: else the next change would set it back without a
// word.
#include "editor/RoomManager.h"
#include "model/Angrenzung.h"
#include "model/Wand.h"
#include "plan/Refusal.h"
#include "ui/Field.h"

namespace {

template <auto VALUE, class T>
void Choose(Component&, Wand& wall, T chosen) {
    RoomManager::Instance()->Do("SetAngrenzung", Undoable::Yes, [&] {
        wall.*VALUE = chosen;
        Angrenzungen(*wall.ParentRaum->ParentGeschoss).Follow();
        if (wall.*VALUE != chosen)
            throw Refusal(
                {"Die Räume hinter dieser Wand lassen das nicht zu", "The rooms behind this wall do not allow that"},
                StatusType::Warning, 3);
    });
}

const OnEntry<&Wand::Angrenztyp> KIND(Choose<&Wand::Angrenztyp, Bauteil_Angrenztyp>);
const OnEntry<&Wand::Angrenzart> BEHIND(Choose<&Wand::Angrenzart, Bauteil_Angrenzart>);

}

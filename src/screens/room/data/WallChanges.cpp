// What the user chooses to lie behind a wall lies behind its windows and doors too, but for those that lead elsewhere.
// It has to fit the plan: else the next change would set it back without a word.
#include "editor/RoomManager.h"
#include "model/Angrenzung.h"
#include "model/Oeffnung.h"
#include "plan/Refusal.h"
#include "ui/Field.h"

namespace {

template <auto VALUE, class T>
void Choose(Component&, Wand& wall, T chosen) {
    const std::vector<Wand*> behind = wall.Dahinter();
    std::vector<Oeffnung*> following;
    for (Element* element : wall.Elemente()) {
        auto* opening = dynamic_cast<Oeffnung*>(element);
        if (!opening || opening->ErsteWand() != &wall) continue;
        if (Angrenzung{opening->Angrenztyp, opening->Angrenzart} == Angrenzungen::Of(*opening, behind))
            following.push_back(opening);
    }
    RoomManager::Instance()->Do("SetAngrenzung", Undoable::Yes, [&] {
        wall.*VALUE = chosen;
        for (Oeffnung* opening : following) {
            const Angrenzung value = Angrenzungen::Of(*opening, behind);
            opening->Angrenztyp = value.Typ;
            opening->Angrenzart = value.Art;
        }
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

// What happens when the user changes the usage or the heating of a room, or makes it the boiler room (see OnEntry).
#include "editor/RoomManager.h"
#include "model/heating/Heizung.h"
#include "model/heating/Waermeerzeuger.h"
#include "ui/Field.h"
#include "ui/popups/PopUpManager.h"

namespace {

// Deletes all heaters of a room that will not be heated any more, then calls `change`. Asks the user first if there are
// heaters.
void Unheat(Listener& asker, Raum& room, std::function<void()> change) {
    const auto both = [&room, change] {
        RoomManager::Instance()->Do("LoescheHeizkoerper", Undoable::Yes, [&] {
            for (Heizung* heater : room.Heizkoerper()) room.Loesche(*heater);
            change();
        });
    };
    if (room.Heizkoerper().empty()) return both();
    Ask(asker,
        {"In diesem Raum befinden sich Heizflächen. Diese werden gelöscht! Fortsetzen?",
         "This room contains heat emitters, which will be deleted. Continue?"},
        {"Heizflächen löschen", "Delete heat emitters"}, both, PopUpStyle::Delete);
}

const OnEntry<&Raum::Nutzungsart> USAGE([](Component& asker, Raum& room, RaumNutzungsArt usage) {
    if (Raum::IstUnbeheizt(usage))
        Unheat(asker, room, [&room, usage] { room.Nutzungsart = usage; });
    else
        room.Nutzungsart = usage;
});

const OnEntry<&Raum::Beheizt> HEATED([](Component& asker, Raum& room, bool heated) {
    if (heated)
        room.Beheizt = true;
    else
        Unheat(asker, room, [&room] { room.Beheizt = false; });
});

const OnEntry<&Raum::Aufstellraum> BOILER_ROOM([](Component&, Raum& room, bool) {
    RoomManager::Instance()->Do("AufstellraumSetzen", Undoable::Yes,
                                [&] { room.ParentGeschoss->ParentHaus->Waermeerzeuger().SetAufstellraum(room); });
});

}

#include "screens/room/data/RoomEntryRules.h"

#include "base/ShownName.h"
#include "editor/RoomManager.h"
#include "engine/resources/Load.h"
#include "model/heating/HeizkreisRaum.h"
#include "model/heating/Heizung.h"
#include "model/heating/Waermeerzeuger.h"
#include "ui/Field.h"
#include "ui/controls/MultiPicker.h"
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

void SetHeizkreise(Listener& asker, Raum& room, const std::vector<Heizkreis*>& circuits) {
    const auto set = [&room, circuits] {
        RoomManager::Instance()->Do("SetHeizkreise", Undoable::Yes, [&] { room.SetHeizkreise(circuits); });
    };
    if (room.HeizkoerperAusserhalb(circuits).empty()) return set();
    Ask(asker,
        {"In diesem Raum befinden sich Heizflächen in einem der abgewählten Heizkreise. Diese Heizflächen müssen "
         "entfernt werden. Möchten Sie fortfahren?",
         "This room has heat emitters in one of the circuits you have deselected. They must be removed. Continue?"},
        {"Heizflächen entfernen?", "Delete heat emitters?"}, set, PopUpStyle::Delete);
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

void RoomEntryRules::ChooseHeizkreise(Listener& asker, Raum& room) {
    PropertyList all, own;
    for (Heizkreis& circuit : room.ParentGeschoss->ParentHaus->Heizkreise) {
        all.push_back(std::make_shared<FieldProperty>(&circuit, ShownName(circuit.Bezeichnung)));
        if (circuit.HasRaum(room)) own.push_back(all.back());
    }
    const auto picker = Scene::Create(*Load<Template>("Prefabs/GUI/Controls/MultiPicker"))->Get<MultiPicker>();
    picker->MinSelectedButtons = 1;
    picker->SetList(all);
    picker->SelectProperties(own);
    const Ref<PopUp> popUp =
        PopUpManager::ShowCustomPanel(picker->Get<Rect>(), {"Heizkreis-Zuordnung", "Assign circuits"}, PopUpStyle::OK);
    popUp->OnOkButtonClicked.Add(&asker, [&asker, &room, picker] {
        std::vector<Heizkreis*> circuits;
        for (const auto& chosen : picker->SelectedProperties()) circuits.push_back(chosen->value.As<Heizkreis*>());
        SetHeizkreise(asker, room, circuits);
    });
}

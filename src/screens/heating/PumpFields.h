#pragma once

#include "editor/RoomManager.h"
#include "engine/ui/Text.h"
#include "model/heating/Heizkreispumpe.h"
#include "ui/Bind.h"

// Whether there is a pump, and the way to its data: for heating circuits and the heat generator.
namespace PumpFields {

template <class Owner>
void BindPumpe(const Ref<Toggle>& toggle, Owner& owner) {
    Bind(toggle, BoundValue<bool>(
                     owner, [&owner] { return owner.Pumpe() != nullptr; },
                     [&owner](bool there) { owner.SetPumpe_Vorhanden(there); }));
}

template <class Owner>
void BindPumpe(Component& screen, Owner& owner) {
    BindPumpe(screen.Find<Toggle>("chkPumpeVorhanden"), owner);
    screen.Find<Button>("ButtonPumpe")->OnClick.Add(&screen, [&owner] {
        if (Heizkreispumpe* pump = owner.Pumpe()) RoomManager::Screen->Select(*pump);
    });
}

template <class Owner>
void ShowPumpe(Component& screen, const Owner& owner, bool mayHaveOne) {
    const Heizkreispumpe* pump = owner.Pumpe();
    screen.Find("ButtonPumpeVorhanden")->Active = mayHaveOne;
    screen.Find("ButtonPumpe")->Active = pump != nullptr;
    if (pump) screen.Find<Text>("ButtonPumpe/Subtitle")->Text = pump->Name;
}

}

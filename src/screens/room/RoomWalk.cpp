#include "screens/room/RoomWalk.h"

#include "editor/AutoElements.h"
#include "editor/KameraMovement.h"
#include "editor/Lengths.h"
#include "engine/app/App.h"
#include "engine/resources/Load.h"
#include "model/RaumFenster.h"
#include "model/Tuer.h"
#include "model/heating/Heizung.h"
#include "screens/room/DirectionPicker.h"
#include "screens/room/RaumController.h"
#include "ui/entry/EntryHost.h"
#include "view/Pick.h"

REGISTER_COMPONENT(RoomWalk)

// Passes the requests of the length entry on to this class and the screen.
struct RoomWalk::LengthEntryHost : EntryHost {
    explicit LengthEntryHost(RoomWalk& walk) : Walk(walk) {}
    std::function<void()> ClickActionAt(vec2 pixel) const override {
        const Ref<Raum> room = Pick(KameraMovement::Instance()->Current()->Ray(pixel), Only(Seen::Raum)).As<Raum>();
        if (Walk.m_assistentActive) return nullptr;
        return [room, editor = Walk.m_editor] {
            if (room && room != *editor->Room) editor->SelectRaum(*room);
        };
    }
    void LengthsBegin() override {
        Walk.m_entersLengths = true;
        RaumController::Instance()->UpdateViewports();
        KameraMovement::Instance()->Save2DCamValues();
    }
    void LengthsEnd(bool cancelled) override { Walk.LengthsEnd(cancelled); }

    RoomWalk& Walk;
};

void RoomWalk::OnCreate() {
    GenericSingleton::OnCreate();
    m_editor = RoomManager::Instance();
    m_lengths = Below<Lengths>();
    EntryHost::Current = std::make_unique<LengthEntryHost>(*this);
}

void RoomWalk::OnDestroy() { EntryHost::Current = nullptr; }

void RoomWalk::OnLateFrame() { m_lengths->Host().Active = !m_picker; }

void RoomWalk::StartAssistent() {
    const Ref<Raum> room = m_editor->Room;
    if (!room) return;
    StartedFrom = m_editor->Mode;
    if (m_editor->Mode == SceneMode::Raum2D) {
        AutomatischeElementlogikFuerRaum(*m_editor, *room);
        return RaumController::Instance()->Select(*room);
    }
    m_assistentActive = true;
    OpenLengths();
}

// --- Wall lengths

void RoomWalk::OpenLengths() { Start(OpenFirstLength()); }

// Waits for the end of the frame: then the gesture that has drawn the room is over, and the next keys go to the entry.
Routine RoomWalk::OpenFirstLength() {
    co_await EndOfFrame{};
    for (const auto& wall : m_lengths->Walls())
        if (wall->Number() == 0) wall->Field()->OpenInput();
}

void RoomWalk::AskDirection(const Wand& wall, bool longer, std::function<void(WandAusrichtung)> answer) {
    m_picker = Scene::Create(*Load<Template>("Prefabs/GUI/ViewElements/DirectionPicker"), Find("Content"))
                   ->Get<DirectionPicker>();
    m_picker->Initialize(!AlongX(wall.Ausrichtung), longer,
                         [this, answer = std::move(answer)](WandAusrichtung towards) {
                             m_picker = nullptr;
                             OnLateFrame();  // shows the lengths on the plan again
                             answer(towards);
                         });
    KameraMovement::Instance()->RestoreSaved2DCamValues();  // the keypad may have moved the plan
    App::CancelQuit();                                      // a window that is being closed stays open for the question
}

void RoomWalk::CancelLengths() {
    EntryHost::Current->OnCancelRequested.Raise();
    if (m_picker) m_picker->CloseButtonClicked();
}

void RoomWalk::LengthsEnd(bool cancelled) {
    m_entersLengths = false;
    RaumController::Instance()->UpdateViewports();
    const bool assistent = std::exchange(m_assistentActive, false);
    KameraMovement::Instance()->RestoreSaved2DCamValues();  // the keypad may have moved the plan
    const Ref<Raum> room = m_editor->Room;
    if (cancelled || !assistent || !room) return;
    m_editor->Mode = SceneMode::Raum2D;
    AutomatischeElementlogikFuerRaum(*m_editor, *room);
    RaumController::Instance()->Select(*room);
    KameraMovement::Instance()->FitAgain();  // the house may have outgrown the screen
    RaumController::Instance()->RevealEdited();
}

// --- Elements on the walls

void RoomWalk::SelectFirstBauteil() {
    const Ref<Raum> room = m_editor->Room;
    if (!room) return;
    if (m_editor->Tool == KonstruktionsModi::Assistent) AutomatischeElementlogikFuerRaum(*m_editor, *room);
    m_editor->Mode = SceneMode::Raum2D;
    SelectNextBauteil();
}

void RoomWalk::SelectNextBauteil(const Record* current) {
    const Ref<Raum> room = m_editor->Room;
    if (!room) return;
    std::vector<Element*> all;
    const auto add = [&](const auto& elements) { all.insert(all.end(), elements.begin(), elements.end()); };
    add(room->Fenster());
    add(room->Heizkoerper());
    add(room->Tueren());
    auto next = current ? std::ranges::find(all, current) : all.begin();
    if (current && next != all.end()) ++next;
    if (next != all.end()) {
        RaumController::Instance()->Select(**next);
        RaumController::Instance()->RevealEdited();
    } else if (current) {
        End();
    }
}

void RoomWalk::End() {
    const Ref<RaumController> screen = RaumController::Instance();
    if (screen->Roomlist->CurrentStop() != RoomlistDrawer::Closed) screen->Roomlist->CloseRoomlistContainer();
    screen->Properties->Close();
    m_editor->Element = nullptr;
    m_editor->Mode = StartedFrom;
}

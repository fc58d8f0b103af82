#include "screens/room/RoomMenu.h"

#include "base/ShownName.h"
#include "editor/KameraMovement.h"
#include "editor/RoomManager.h"
#include "engine/input/Input.h"
#include "model/RaumFenster.h"
#include "model/Tuer.h"
#include "model/heating/Heizung.h"
#include "screens/room/RaumController.h"
#include "screens/room/RoomWalk.h"
#include "ui/animation/Slide.h"

REGISTER_COMPONENT(RoomMenu)

namespace {

// For each button, a function that returns the first element of its kind in a room, or null.
const std::pair<const char*, Record* (*)(const Raum&)> ELEMENTS[] = {
    {"Fenster", [](const Raum& room) -> Record* { return room.Fenster().empty() ? nullptr : room.Fenster()[0]; }},
    {"Tuer", [](const Raum& room) -> Record* { return room.Tueren().empty() ? nullptr : room.Tueren()[0]; }},
    {"Heizung",
     [](const Raum& room) -> Record* { return room.Heizkoerper().empty() ? nullptr : room.Heizkoerper()[0]; }},
};

}

// A tap on the centre neither opens nor closes the menu: only a long press on the room opens it.
void RoomMenu::OnCreate() {
    m_menu = Get<CircularMenu>();
    m_menu->BlockGrowAndShrink = true;
    m_menu->Free = [] { return RaumController::Instance()->FreePart(); };
    Below<CircularLayer>()->OnLayerButtonClick.Add(this, &RoomMenu::CircularMenuButtonClicked);
}

void RoomMenu::OpenCircularMenu(vec2 pixel) {
    const Ref<RoomManager> editor = RoomManager::Instance();
    const Ref<Raum> room = m_room = editor->Room;
    if (!room) return;
    RaumController::Instance()->CloseTreeIfNarrow();
    m_at = KameraMovement::Instance()->Ground(pixel);
    if (!m_menu->MenuClosed()) GetOrAdd<Slide>()->To(m_menu->Inside(pixel) / vec2(Host().ParentObject()->Scale()));
    m_menu->FindButton("Bemassung")->SetInteractable(editor->Mode == SceneMode::RaumGrundriss);
    for (const auto& [tag, first] : ELEMENTS)
        m_menu->FindButton(tag)->SetInteractable(editor->Mode == SceneMode::Raum2D && first(*room));
    m_menu->SetMenuValues(ShownName(room->Name).Text());
    m_menu->BlockGrowAndShrink = false;
    m_menu->OpenMenu();
    m_menu->BlockGrowAndShrink = true;
}

void RoomMenu::CloseCircularMenu() {
    m_menu->BlockGrowAndShrink = false;
    m_menu->CloseMenu();
    m_menu->BlockGrowAndShrink = true;
}

void RoomMenu::OnLateFrame() {
    if (!m_room || m_room != *RoomManager::Instance()->Room) CloseCircularMenu();
    if (!m_at || Get<Slide>()) return;
    const vec2 pixel(KameraMovement::Instance()->Cam2D->ToScreen(*m_at));
    Host().SetPosition({m_menu->Inside(pixel), 0});
}

bool RoomMenu::OnStroke(const Stroke& stroke) {
    if (!stroke.Is(Key::Escape) || m_menu->MenuClosed()) return false;
    CloseCircularMenu();
    return true;
}

void RoomMenu::CircularMenuButtonClicked(Ref<CircularButton> button) {
    CloseCircularMenu();
    const Ref<Raum> room = m_room;
    if (!room) return;
    const std::string& tag = button->Host().Tag;
    if (tag == "Bemassung") return RoomWalk::Instance()->OpenLengths();
    const Ref<RaumController> screen = RaumController::Instance();
    for (const auto& [name, first] : ELEMENTS)
        if (Record* element = name == tag ? first(*room) : nullptr) {
            if (screen->Roomlist->CurrentStop() == RoomlistDrawer::Closed) screen->Roomlist->OpenRoomlistContainer();
            screen->Select(*element);
            screen->RevealEdited();
        }
}

#include "editor/CalcManager.h"

#include "base/Numbers.h"
#include "data/DataManager.h"
#include "editor/RoomManager.h"
#include "engine/world/Camera.h"
#include "view/HouseView.h"

REGISTER_COMPONENT(CalcManager)

void CalcManager::OnCreate() {
    GenericSingleton::OnCreate();
    RoomManager::Instance()->OnChange.Add(this, [this] { m_isOld = true; });
    Transaction::OnCommit.Add(this, [this](const Changes&) { m_isOld = true; });
}

void CalcManager::ShowRoomStamps(bool visible) {
    m_visible = visible;
    m_isOld = true;
}

std::vector<WorldLabels::Label> CalcManager::Stamps() const {
    const Ref<RoomManager> editor = RoomManager::Instance();
    std::vector<WorldLabels::Label> stamps;
    if (!m_visible || !DataManager::Current_Haus) return stamps;
    const bool all = editor->Mode == SceneMode::Raum3D && editor->WholeHouse;
    for (const Geschoss& storey : editor->House().Geschosse) {
        if (!all && storey.SortNum != editor->Storey) continue;
        for (Raum& room : storey.Raeume) {
            if (!room.RaumHeizlast) continue;
            const std::vector<Area> floor = SeenRoom(room).Floor;
            if (floor.empty()) continue;  // a damaged room that lacks a wall
            const vec2 middle = std::ranges::max_element(floor, {}, [](const Area& part) {
                                    return part.Size.x * part.Size.y;
                                })->Centre();
            const Decimal height = (storey.SortNum - 1) * STOREY_HEIGHT + FLOOR_HEIGHT;
            stamps.push_back(
                {{middle.x, float(height), middle.y}, Numbers::DoubleToString(*room.RaumHeizlast, "0 W"), &room});
        }
    }
    return stamps;
}

void CalcManager::OnLateFrame() {
    const Ref<Camera> camera = Camera::Main();
    const Ref<Object> canvas = HouseView::Instance()->Labels;
    if (!camera || !canvas) return;
    if (std::exchange(m_isOld, false)) m_labels.Set(Stamps());
    m_labels.UpdatePositions(*camera, canvas, m_visible);
}

#include "geometry/RoomInteriorManager.h"

#include <algorithm>

#include "engine/scene/Scene.h"

void Kategorisierung::Describe(Kind& kind) {
    kind.Property("room", &Kategorisierung::raumTyp);
    kind.Property("stands", &Kategorisierung::moebelKategorie);
}

void roomInteriorObj::Describe(ItemFields<roomInteriorObj>& fields) {
    fields.Property("room", &roomInteriorObj::rt);
    fields.Property("furniture", &roomInteriorObj::parentGO);
}

std::vector<Ref<Object>> roomInteriorObj::getObjectPosCategoryList(Model3DPositionCategory category) const {
    std::vector<Ref<Object>> found;
    for (const Ref<Object>& object : listGameObj)
        if (object && object->Get<Kategorisierung>()->moebelKategorie == category) found.push_back(object);
    return found;
}

Ref<RoomInteriorManager> RoomInteriorManager::instance() {
    const Ref<RoomInteriorManager> present = Scene::Get<RoomInteriorManager>();
    return present ? present : Scene::New("RaumAssets")->Add<RoomInteriorManager>();
}

const roomInteriorObj* RoomInteriorManager::getRoomObject(RaumTyp type) const {
    const auto found = std::ranges::find(m_roomInteriorObjects, type, &roomInteriorObj::rt);
    return found == m_roomInteriorObjects.end() ? nullptr : &*found;
}

void RoomInteriorManager::OnCreate() {
    for (roomInteriorObj& room : m_roomInteriorObjects) {
        if (!room.parentGO) continue;
        room.listGameObj = room.parentGO->Children();
        for (const auto& object : room.listGameObj) object->GetOrAdd<Kategorisierung>()->raumTyp = room.rt;
    }
}

void RoomInteriorManager::Describe(Kind& kind) { kind.Items(&RoomInteriorManager::m_roomInteriorObjects); }

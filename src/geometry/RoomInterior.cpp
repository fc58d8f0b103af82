#include "geometry/RoomInterior.h"

#include <algorithm>

#include "engine/scene/Scene.h"
#include "engine/world/Mesh.h"

REGISTER_COMPONENT(Kategorisierung)
REGISTER_COMPONENT(TeilRaumKategorie)
REGISTER_COMPONENT(RoomInteriorManager)

void Kategorisierung::OnCreate() {
    const Ref<Mesh> mesh = Get<Mesh>();
    if (mesh) mesh->BuildShape();
    if (const Ref<Visual> visual = Get<Visual>()) m_abmessungen = glm::max(visual->WorldBox().Half, vec3(0));
}

WandAusrichtung Kategorisierung::getConvertedWallDirection() const {
    using enum WandAusrichtung;
    static constexpr std::pair<vec3, WandAusrichtung> SIDES[] = {
        {{1, 0, 0}, rechts}, {{-1, 0, 0}, links}, {{0, 0, 1}, unten}, {{0, 0, -1}, oben}};
    for (const auto& [direction, side] : SIDES)
        if (glm::distance(ausrichtung, direction) < 1e-5f) return side;
    return none;
}

void Kategorisierung::Describe(Kind& kind) {
    kind.Property("room", &Kategorisierung::raumTyp);
    kind.Property("placed", &Kategorisierung::moebelKategorie);
    kind.Property("cells", &Kategorisierung::teilRaumKategorie);
    kind.Property("looks", &Kategorisierung::ausrichtung);
}

std::vector<Ref<Object>> roomInteriorObj::getObjectPosCategoryList(Model3DPositionCategory kat) const {
    std::vector<Ref<Object>> found;
    for (const Ref<Object>& piece : parentGO ? parentGO->Children() : std::vector<Ref<Object>>())
        if (const auto about = piece->Get<Kategorisierung>(); about && about->moebelKategorie == kat)
            found.push_back(piece);
    return found;
}

void roomInteriorObj::Describe(ItemFields<roomInteriorObj>& fields) {
    fields.Property("room", &roomInteriorObj::rt);
    fields.Property("furniture", &roomInteriorObj::parentGO);
}

Ref<RoomInteriorManager> RoomInteriorManager::instance() {
    const Ref<RoomInteriorManager> present = Scene::Get<RoomInteriorManager>();
    return present ? present : Scene::New("RaumAssets")->Add<RoomInteriorManager>();
}

const roomInteriorObj* RoomInteriorManager::getRoomObject(RaumTyp typ) const {
    const auto found = std::ranges::find(m_roomInteriorObjects, typ, &roomInteriorObj::rt);
    return found == m_roomInteriorObjects.end() ? nullptr : &*found;
}

void RoomInteriorManager::OnCreate() {
    for (const roomInteriorObj& room : m_roomInteriorObjects)
        if (room.parentGO)
            for (const Ref<Object>& piece : room.parentGO->Children())
                piece->GetOrAdd<Kategorisierung>()->raumTyp = room.rt;
}

void RoomInteriorManager::Describe(Kind& kind) { kind.Items(&RoomInteriorManager::m_roomInteriorObjects); }

#include "screens/check/TerrainSlider.h"

#include "engine/scene/Scene.h"

REGISTER_COMPONENT(TerrainSlider)

void TerrainSlider::OnFrame() {
    const Ref<Object> landscape = Scene::Find("Landscape");
    for (const Ref<Object>& part : Host().Children()) part->Active = bool(landscape);
    if (!landscape) return;
    const vec3 place = landscape->Position();
    landscape->SetPosition({place.x, *Value, place.z});
}

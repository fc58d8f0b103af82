#include "geometry/Raycast3D.h"

#include "core/MainManager.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Ui.h"
#include "engine/world/Camera.h"

World::Hit Raycast3D::Raycast(const Ray& ray, std::optional<int> pointer, std::string_view ignoreElem) {
    return isNoGUIclicked(pointer, ignoreElem) ? World::Cast(ray) : World::Hit();
}

World::Hit Raycast3D::Raycast(const Ray& ray, float distance, Layers layers) {
    return isNoGUIclicked() ? World::Cast(ray, distance, layers) : World::Hit();
}

bool Raycast3D::isNoGUIclicked(std::optional<int> pointer, std::string_view ignoreElem) {
    if (MainManager::LockRaycast) return false;
    const Ref<Object> selected = Ui::Selected();
    if (!selected || selected->Get<Canvas>()) return true;
    if (!ignoreElem.empty() && selected->Name.find(ignoreElem) != std::string::npos) return true;
    if (pointer) return !Ui::ObjectUnder(*pointer);
    return !Ui::ObjectUnder(-1) &&
           std::ranges::none_of(Input::Touches(), [](const Pointer& touch) { return bool(Ui::ObjectUnder(touch.Id)); });
}

float Raycast3D::RaycastDistToObject(std::string_view name, vec2 pixel) {
    const Ref<Camera> camera = Camera::Main();
    const World::Hit hit = camera ? Raycast(camera->Ray(pixel)) : World::Hit();
    if (!hit || hit.Collider->Name() != name) return 0;
    return hit.Distance + hit.Collider->Host().Scale().y / 2;
}

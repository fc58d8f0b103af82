#include "geometry/Raycast3D.h"

#include "core/MainManager.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Ui.h"

World::Hit Raycast3D::Raycast(const Ray& ray, std::optional<int> pointer, std::string_view ignoreElem) {
    return isNoGUIclicked(pointer, ignoreElem) ? World::Cast(ray) : World::Hit();
}
World::Hit Raycast3D::Raycast(const Ray& ray, float distance, Layers layers) {
    return isNoGUIclicked() ? World::Cast(ray, distance, layers) : World::Hit();
}

bool Raycast3D::isNoGUIclicked(std::optional<int> pointer, std::string_view ignoreElem) {
    if (MainManager::LockRaycast) return false;
    if (!(pointer ? Ui::Over(*pointer) : Ui::Over())) return true;
    const Ref<Object> selected = Ui::Selected();
    if (!selected || selected->Get<Canvas>()) return true;
    return !ignoreElem.empty() && selected->Name.find(ignoreElem) != std::string::npos;
}

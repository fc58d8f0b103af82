#pragma once

#include "engine/world/World.h"

// Ray casts for touches of the user. They hit nothing while `MainManager::LockRaycast` is held, or while a control is
// selected and the pointer is over the interface.
namespace Raycast3D {

// Fingers count from 0, and the mouse is -1; without a pointer, that of the mouse and all fingers count. A control
// whose name contains `ignoreElem` does not matter.
World::Hit Raycast(const Ray& ray, std::optional<int> pointer = {}, std::string_view ignoreElem = {});
World::Hit Raycast(const Ray& ray, float distance, Layers layers);
// Whether such a ray cast looks for anything at all.
bool isNoGUIclicked(std::optional<int> pointer = {}, std::string_view ignoreElem = {});

// The distance at which the main camera sees the object with this name at a pixel, counted from its near plane, plus
// half the object's scale along y. 0 if the camera sees another one there.
float RaycastDistToObject(std::string_view name, vec2 pixel);

}

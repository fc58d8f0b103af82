#pragma once

#include <optional>

#include "engine/world/World.h"

// How the editors find what is touched in the scene. Nothing is hit while the scene is locked, or while the pointer
// works the interface.
namespace Raycast3D {

// The pointer: -1 is the mouse, fingers count from 0; without one any pointer counts. An element of the interface whose
// name contains ignoreElem does not keep the pointer from the scene.
World::Hit Raycast(const Ray& ray, std::optional<int> pointer = {}, std::string_view ignoreElem = {});
World::Hit Raycast(const Ray& ray, float distance, Layers layers);

// The pointer is over the interface, and something there is selected that is more than a canvas: false.
bool isNoGUIclicked(std::optional<int> pointer = {}, std::string_view ignoreElem = {});

}

#pragma once

#include "engine/world/Mesh.h"

// New objects with the shapes that everything on the plan begins with, one metre long.
namespace CustomMesh {

Ref<Object> ErstelleCube(std::shared_ptr<Material> material, const std::string& name);   // with a mesh collider
Ref<Object> ErstellePlane(std::shared_ptr<Material> material, const std::string& name);  // flat, with a box collider

}

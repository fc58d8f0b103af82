#pragma once

#include "engine/world/Mesh.h"

// New objects with a shape, above all with those that everything on the plan begins with, one metre long.
namespace CustomMesh {

Ref<Object> Erstelle(std::shared_ptr<Shape> shape, std::shared_ptr<Material> material, const std::string& name);
Ref<Object> ErstelleCube(std::shared_ptr<Material> material, const std::string& name);   // with a mesh collider
Ref<Object> ErstellePlane(std::shared_ptr<Material> material, const std::string& name);  // flat, with a box collider

}

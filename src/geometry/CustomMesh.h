#pragma once

#include "engine/world/Mesh.h"

// New scene objects that show a shape.
namespace CustomMesh {

// A ball made of `slices` around its axis, which is upright, and `stacks` on top of each other.
std::shared_ptr<Shape> Sphere(float radius, int slices, int stacks);

Ref<Object> Erstelle(std::shared_ptr<Shape> shape, std::shared_ptr<Material> material, const std::string& name);
// One metre long, wide and high, with a mesh collider.
Ref<Object> ErstelleCube(std::shared_ptr<Material> material, const std::string& name);
// One metre long and wide, facing up, with a box collider.
Ref<Object> ErstellePlane(std::shared_ptr<Material> material, const std::string& name);

}

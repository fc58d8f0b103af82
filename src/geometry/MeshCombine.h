#pragma once

#include "engine/world/Mesh.h"

// Combines the meshes of several objects, even of inactive ones, into one. Each stays in its place in the world. The
// original objects become inactive.
namespace MeshCombine {

// Makes a new object with a mesh collider and the material of the first object. `destroy` removes the original ones.
Ref<Object> CombineMeshes(const std::vector<Ref<Object>>& objects, const std::string& name, bool destroy);
// Puts the combined mesh on an existing object, which keeps its material.
void CombineMeshes(const std::vector<Ref<Object>>& objects, Ref<Object> into);
// Makes a new object, in the same place, of an object and all its descendants.
Ref<Object> CombineMeshes(Ref<Object> object);

// Makes one new child for each material that is used below an object, and returns these children. If there is only one
// material, the object itself gets the mesh, and the list is empty. Disabled meshes are left out, and the others
// become disabled, not their objects.
std::vector<Ref<Object>> CombineMeshesAndMaterials(Ref<Object> object);

}

#pragma once

#include "engine/scene/Scene.h"

// Makes one mesh of many. All stays where it is seen; the objects that it came from are hidden.
namespace MeshCombine {

// A new object in the material of the first one, with a mesh collider. The others are destroyed on demand.
Ref<Object> CombineMeshes(const std::vector<Ref<Object>>& objects, const std::string& name, bool destroy);
// The same into an object that is there already and keeps its material.
void CombineMeshes(const std::vector<Ref<Object>>& objects, Ref<Object> into);
// Of an object and all below it; the new one stands in its place.
Ref<Object> CombineMeshes(Ref<Object> object);
// One mesh for each material of what is shown below an object, as its new children. With a single material the object
// itself gets the mesh, and the list is empty. The meshes that it came from are switched off.
std::vector<Ref<Object>> CombineMeshesAndMaterials(Ref<Object> object);

}

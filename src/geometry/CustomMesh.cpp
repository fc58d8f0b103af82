#include "geometry/CustomMesh.h"

#include "engine/scene/Scene.h"
#include "engine/world/Collider.h"

namespace {

Ref<Object> NewObject(std::shared_ptr<Shape> shape, std::shared_ptr<Material> material, const std::string& name) {
    const Ref<Object> object = Scene::New(name);
    const Ref<Mesh> mesh = object->Add<Mesh>();
    mesh->Shape = std::move(shape);
    mesh->SetMaterial(0, std::move(material));
    return object;
}

}

Ref<Object> CustomMesh::ErstelleCube(std::shared_ptr<Material> material, const std::string& name) {
    const Ref<Object> cube = NewObject(Shape::Box(), std::move(material), name);
    cube->Add<MeshCollider>();
    return cube;
}

Ref<Object> CustomMesh::ErstellePlane(std::shared_ptr<Material> material, const std::string& name) {
    const Ref<Object> plane = NewObject(Shape::Plane(), std::move(material), name);
    plane->Add<BoxCollider>();
    return plane;
}

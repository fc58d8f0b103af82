#include "geometry/CustomMesh.h"

#include "engine/scene/Scene.h"
#include "engine/world/Collider.h"

Ref<Object> CustomMesh::Erstelle(std::shared_ptr<Shape> shape, std::shared_ptr<Material> material,
                                 const std::string& name) {
    const Ref<Object> object = Scene::New(name);
    const Ref<Mesh> mesh = object->Add<Mesh>();
    mesh->Shape = std::move(shape);
    mesh->SetMaterials({std::move(material)});
    return object;
}

Ref<Object> CustomMesh::ErstelleCube(std::shared_ptr<Material> material, const std::string& name) {
    const Ref<Object> cube = Erstelle(Shape::Box(), std::move(material), name);
    cube->Add<MeshCollider>();
    return cube;
}

Ref<Object> CustomMesh::ErstellePlane(std::shared_ptr<Material> material, const std::string& name) {
    const Ref<Object> plane = Erstelle(Shape::Plane(), std::move(material), name);
    plane->Add<BoxCollider>();
    return plane;
}

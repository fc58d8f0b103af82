#include "geometry/CustomMesh.h"

#include <cmath>

#include "engine/scene/Scene.h"
#include "engine/world/Collider.h"

std::shared_ptr<Shape> CustomMesh::Sphere(float radius, int slices, int stacks) {
    auto shape = std::make_shared<Shape>();
    auto& part = shape->Parts.emplace_back();
    for (int stack = 0; stack <= stacks; ++stack)
        for (int slice = 0; slice <= slices; ++slice) {
            const vec2 share(float(slice) / float(slices), float(stack) / float(stacks));
            const float around = glm::radians(360.0f * float(slice % slices) / float(slices)),
                        down = glm::radians(180.0f * share.y), out = stack % stacks ? std::sin(down) : 0;
            const vec3 direction(std::cos(around) * out, std::cos(down), std::sin(around) * out);
            shape->Vertices.push_back(direction * radius);
            shape->Normals.push_back(direction);
            shape->TexCoords.push_back(share);
            if (!stack || !slice) continue;
            const unsigned corner = unsigned(shape->Vertices.size() - 1), above = corner - unsigned(slices) - 1;
            if (stack > 1) part.insert(part.end(), {above - 1, above, corner});
            if (stack < stacks) part.insert(part.end(), {above - 1, corner, corner - 1});
        }
    return shape;
}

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

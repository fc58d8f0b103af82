#include "geometry/MeshCombine.h"

#include <algorithm>

#include "engine/scene/Scene.h"
#include "engine/world/Collider.h"
#include "geometry/CustomMesh.h"

namespace {

// The shapes of the meshes, relative to a place in the world.
std::shared_ptr<Shape> Merged(const std::vector<Ref<Mesh>>& meshes, const mat4& place) {
    std::vector<Shape::Placed> shapes;
    for (const Ref<Mesh>& mesh : meshes)
        if (*mesh->Shape) shapes.push_back({*mesh->Shape, glm::inverse(place) * mesh->Host().ToWorld()});
    return Shape::Merge(shapes);
}

Ref<Object> NewObject(const std::vector<Ref<Mesh>>& meshes, vec3 position, const std::string& name) {
    const Ref<Object> combined = CustomMesh::Erstelle(Merged(meshes, glm::translate(mat4(1), position)),
                                                      meshes.empty() ? nullptr : meshes[0]->MaterialAt(), name);
    combined->SetPosition(position);
    combined->Add<MeshCollider>();
    return combined;
}

std::vector<Ref<Mesh>> MeshesOf(const std::vector<Ref<Object>>& objects) {
    std::vector<Ref<Mesh>> meshes;
    for (const Ref<Object>& object : objects)
        if (const Ref<Mesh> mesh = object->Get<Mesh>()) meshes.push_back(mesh);
    return meshes;
}

}

Ref<Object> MeshCombine::CombineMeshes(const std::vector<Ref<Object>>& objects, const std::string& name, bool destroy) {
    const Ref<Object> combined = NewObject(MeshesOf(objects), vec3(0), name);
    for (const Ref<Object>& object : objects) {
        object->Active = false;
        if (destroy) Destroy(object);
    }
    return combined;
}

void MeshCombine::CombineMeshes(const std::vector<Ref<Object>>& objects, Ref<Object> into) {
    const std::vector<Ref<Mesh>> meshes = MeshesOf(objects);
    if (meshes.empty()) return;
    into->GetOrAdd<Mesh>()->Shape = Merged(meshes, into->ToWorld());
    into->GetOrAdd<MeshCollider>();
    for (const Ref<Object>& object : objects) object->Active = false;
    into->Active = true;  // it may be one of them
}

Ref<Object> MeshCombine::CombineMeshes(Ref<Object> object) {
    const std::vector<Ref<Mesh>> meshes = object->AllBelow<Mesh>();
    const Ref<Object> combined = NewObject(meshes, object->Position(), object->Name);
    for (const Ref<Mesh>& mesh : meshes) mesh->Host().Active = false;
    return combined;
}

std::vector<Ref<Object>> MeshCombine::CombineMeshesAndMaterials(Ref<Object> object) {
    struct Group {
        std::shared_ptr<Material> material;
        std::vector<Shape::Placed> shapes;
    };
    std::vector<Group> groups;
    const mat4 toLocal = glm::inverse(object->ToWorld());
    for (const Ref<Mesh>& mesh : object->AllBelow<Mesh>()) {
        if (!*mesh->Enabled || !*mesh->Shape) continue;
        const int parts = int((*mesh->Shape)->Parts.size());
        for (int i = 0; i < std::max(parts, mesh->MaterialCount()); ++i) {
            auto group = std::ranges::find(groups, mesh->MaterialAt(i), &Group::material);
            if (group == groups.end()) group = groups.insert(group, {mesh->MaterialAt(i), {}});
            group->shapes.push_back({*mesh->Shape, toLocal * mesh->Host().ToWorld(), std::min(i, parts - 1)});
        }
        mesh->Enabled = false;
    }
    if (groups.size() == 1) {
        const Ref<Mesh> mesh = object->GetOrAdd<Mesh>();
        mesh->Shape = Shape::Merge(groups[0].shapes);
        mesh->SetMaterials({groups[0].material});
        mesh->Enabled = true;
        return {};
    }
    std::vector<Ref<Object>> children;
    for (const auto& [material, shapes] : groups) {
        children.push_back(CustomMesh::Erstelle(Shape::Merge(shapes), material, "Combined mesh"));
        children.back()->SetParent(object, Keep::Local);
    }
    return children;
}

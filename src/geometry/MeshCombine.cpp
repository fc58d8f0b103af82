#include "geometry/MeshCombine.h"

#include <algorithm>

#include "engine/world/Collider.h"
#include "engine/world/Mesh.h"
#include "geometry/CustomMesh.h"

namespace {

// Their shapes as seen from a place in the world.
std::shared_ptr<Shape> Merged(const std::vector<Ref<Mesh>>& meshes, const mat4& place) {
    std::vector<Shape::Placed> placed;
    for (const Ref<Mesh>& mesh : meshes)
        if (*mesh->Shape) placed.push_back({*mesh->Shape, glm::inverse(place) * mesh->Host().ToWorld()});
    return Shape::Merge(placed);
}

std::vector<Ref<Mesh>> MeshesOf(const std::vector<Ref<Object>>& objects) {
    std::vector<Ref<Mesh>> meshes;
    for (const Ref<Object>& object : objects)
        if (const Ref<Mesh> mesh = object->Get<Mesh>()) meshes.push_back(mesh);
    return meshes;
}

}

Ref<Object> MeshCombine::CombineMeshes(const std::vector<Ref<Object>>& objects, const std::string& name, bool destroy) {
    const auto meshes = MeshesOf(objects);
    const Ref<Object> combined =
        CustomMesh::Erstelle(Merged(meshes, mat4(1)), meshes.empty() ? nullptr : meshes[0]->Material(), name);
    combined->Add<MeshCollider>();
    for (const Ref<Object>& object : objects) {
        object->Active = false;
        if (destroy) Destroy(object);
    }
    return combined;
}

void MeshCombine::CombineMeshes(const std::vector<Ref<Object>>& objects, Ref<Object> into) {
    const auto meshes = MeshesOf(objects);
    if (meshes.empty()) return;
    into->GetOrAdd<Mesh>()->Shape = Merged(meshes, into->ToWorld());
    into->GetOrAdd<MeshCollider>();
    for (const Ref<Object>& object : objects) object->Active = false;
    into->Active = true;  // it may be one of them
}

Ref<Object> MeshCombine::CombineMeshes(Ref<Object> object) {
    const auto meshes = object->AllBelow<Mesh>();
    const mat4 place = glm::translate(mat4(1), object->Position());
    const Ref<Object> combined =
        CustomMesh::Erstelle(Merged(meshes, place), meshes.empty() ? nullptr : meshes[0]->Material(), "");
    combined->SetPosition(object->Position());
    combined->Add<MeshCollider>();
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
        const int parts = int(mesh->Shape->get()->Parts.size());
        for (int i = 0; i < mesh->MaterialCount(); ++i) {
            auto group = std::ranges::find(groups, mesh->Material(i), &Group::material);
            if (group == groups.end()) group = groups.insert(group, {mesh->Material(i), {}});
            group->shapes.push_back({*mesh->Shape, toLocal * mesh->Host().ToWorld(), std::min(i, parts - 1)});
        }
        mesh->Enabled = false;
    }
    std::vector<Ref<Object>> children;
    if (groups.size() == 1) {
        const Ref<Mesh> mesh = object->GetOrAdd<Mesh>();
        mesh->Shape = Shape::Merge(groups[0].shapes);
        mesh->SetMaterials({groups[0].material});
        mesh->Enabled = true;
        return children;
    }
    for (const auto& [material, shapes] : groups) {
        const Ref<Object> child = CustomMesh::Erstelle(Shape::Merge(shapes), material, "Combined mesh");
        child->SetParent(object, Keep::Local);
        children.push_back(child);
    }
    return children;
}

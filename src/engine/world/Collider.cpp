#include "engine/world/Collider.h"

#include "engine/world/Mesh.h"

REGISTER_COMPONENT(BoxCollider)
REGISTER_COMPONENT(MeshCollider)

namespace {

std::vector<Collider*> g_all;

}

const std::vector<Collider*>& Collider::All() { return g_all; }
void Collider::OnCreate() { g_all.push_back(this); }
void Collider::OnDestroy() { std::erase(g_all, this); }

void BoxCollider::OnCreate() {
    Collider::OnCreate();
    if (Size != LIKE_MESH) return;
    const Ref<Mesh> mesh = Get<Mesh>();
    if (mesh) mesh->BuildShape();
    const bool hasShape = mesh && *mesh->Shape;
    Centre = hasShape ? mesh->Shape->get()->Bounds().Centre : vec3(0);
    Size = hasShape ? mesh->Shape->get()->Bounds().Size() : vec3(1);
}

std::optional<float> BoxCollider::Enters(const Ray& ray) const { return ray.HitDistance({Centre, Size * 0.5f}); }

Box BoxCollider::WorldBox() const { return Box{Centre, Size * 0.5f}.Transformed(Host().ToWorld()); }

void BoxCollider::Describe(Kind& kind) {
    kind.Property("centre", &BoxCollider::Centre);
    kind.Property("size", &BoxCollider::Size);
}

std::optional<float> MeshCollider::Enters(const Ray& ray) const {
    const Ref<Mesh> mesh = Get<Mesh>();
    const Shape* const shape = mesh ? mesh->Shape->get() : nullptr;
    if (!shape) return std::nullopt;
    std::optional<float> nearest;
    for (const auto& part : shape->Parts)
        for (std::size_t i = 0; i < part.size(); i += 3) {
            const vec3 a = shape->Vertices[part[i]];
            const vec3 ab = shape->Vertices[part[i + 1]] - a, ac = shape->Vertices[part[i + 2]] - a;
            const vec3 normal = glm::cross(ab, ac);
            const float against = -glm::dot(ray.Direction, normal);
            if (against <= 0) continue;  // the ray comes from behind, or the triangle has no area
            const vec3 from = ray.Origin - a;
            const float distance = glm::dot(from, normal) / against;
            if (!(distance >= 0 && distance <= nearest.value_or(INFINITY))) continue;
            // Barycentric coordinates of the hit: its shares of `ab` and `ac`.
            const vec3 turned = glm::cross(from, ray.Direction);
            const float b = glm::dot(turned, ac) / against, c = -glm::dot(turned, ab) / against;
            constexpr float EDGE = -1e-6f;  // tolerance, so that no ray slips between adjacent triangles
            if (b < EDGE || c < EDGE || b + c > 1 - EDGE) continue;
            nearest = distance;
        }
    return nearest;
}

Box MeshCollider::WorldBox() const {
    const Ref<Mesh> mesh = Get<Mesh>();
    return mesh ? mesh->WorldBox() : Box();
}

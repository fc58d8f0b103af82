#include "engine/world/Collider.h"

#include "engine/world/ColliderTree.h"
#include "engine/world/Mesh.h"

REGISTER_COMPONENT(BoxCollider)
REGISTER_COMPONENT(MeshCollider)

Box Collider::WorldBox() const { return ColliderTree::Get().BoxOf(*this); }

void Collider::OnCreate() {
    static unsigned count = 0;
    m_age = ++count;
}
void Collider::OnActivate() { ColliderTree::Get().Moved(*this); }
void Collider::OnDeactivate() { ColliderTree::Get().Remove(*this); }
void Collider::OnMove() {
    if (Running()) ColliderTree::Get().Moved(*this);
}

// --- Boxes

void BoxCollider::OnCreate() {
    Collider::OnCreate();
    if (*Size != LIKE_MESH) return;
    const Ref<Mesh> mesh = Get<Mesh>();
    if (mesh) mesh->TakeParts();
    const bool hasShape = mesh && *mesh->Shape;
    Centre = hasShape ? mesh->Shape->get()->Bounds().Centre : vec3(0);
    Size = hasShape ? mesh->Shape->get()->Bounds().Size() : vec3(1);
}

Box BoxCollider::Settle() {
    const Box own{*Centre, glm::abs(*Size) * 0.5f};
    const mat4& place = Host().ToWorld();
    m_middle = place * vec4(own.Centre, 1);
    // An axis with scale 0 has no direction of its own any more; its side is flat.
    vec3 axes[3];
    float halves[3];
    for (int i = 0; i < 3; ++i) {
        axes[i] = vec3(place[i]);
        halves[i] = own.Half[i];
        if (axes[i] != vec3(0)) continue;
        vec3 unit(0);
        unit[i] = 1;
        axes[i] = Host().Turn() * unit;
        halves[i] = 0;
    }
    for (int i = 0; i < 3; ++i) {
        m_across[i] = glm::normalize(glm::cross(axes[(i + 1) % 3], axes[(i + 2) % 3]));
        m_reach[i] = std::abs(glm::dot(m_across[i], axes[i])) * halves[i];
    }
    return own.Placed(place);
}

std::optional<float> BoxCollider::Enters(const Ray& ray, float farthest) const {
    const vec3 from = ray.Origin - m_middle;
    float enters = -INFINITY, leaves = farthest;
    for (int i = 0; i < 3; ++i) {
        const float start = glm::dot(m_across[i], from), speed = glm::dot(m_across[i], ray.Direction);
        if (std::abs(speed) < 1e-7f) {
            if (std::abs(start) > m_reach[i]) return std::nullopt;
            continue;
        }
        const float middle = -start / speed, half = m_reach[i] / std::abs(speed);
        enters = std::max(enters, middle - half);
        leaves = std::min(leaves, middle + half);
        if (enters > leaves) return std::nullopt;
    }
    return enters >= 0 ? std::optional(enters) : std::nullopt;
}

void BoxCollider::Describe(Kind& kind) {
    kind.Property("centre", &BoxCollider::Centre);
    kind.Property("size", &BoxCollider::Size);
}

// --- Meshes

Box MeshCollider::Settle() {
    m_isBuilt = false;
    m_triangles.clear();
    const Ref<Mesh> mesh = Get<Mesh>();
    m_shape = mesh ? mesh->Shape->get() : nullptr;
    if (!m_shape) return {};
    return m_shape->Bounds().Placed(Host().ToWorld());
}

std::optional<float> MeshCollider::Enters(const Ray& ray, float farthest) const {
    if (!m_isBuilt) {
        m_isBuilt = true;
        const ShapePlace place(Host().ToWorld());
        std::vector<unsigned> corners;
        for (const auto& part : m_shape->Parts) place.AddPart(part, 0, corners);
        for (const unsigned corner : corners) m_triangles.push_back(place.Point(m_shape->Vertices[corner]));
    }
    std::optional<float> nearest;
    for (std::size_t i = 0; i < m_triangles.size(); i += 3) {
        const vec3 a = m_triangles[i], ab = m_triangles[i + 1] - a, ac = m_triangles[i + 2] - a;
        const vec3 normal = glm::cross(ab, ac);
        const float against = -glm::dot(ray.Direction, normal);
        if (against <= 0) continue;  // its back, or no area
        const vec3 from = ray.Origin - a;
        const float distance = glm::dot(from, normal) / against;
        if (!(distance >= 0 && distance <= farthest)) continue;
        // Where in the triangle: shares of ab and ac.
        const vec3 turned = glm::cross(from, ray.Direction);
        const float b = glm::dot(turned, ac) / against, c = -glm::dot(turned, ab) / against;
        constexpr float EDGE = -1e-6f;  // no gap between neighbours
        if (b < EDGE || c < EDGE || b + c > 1 - EDGE) continue;
        nearest = farthest = distance;
    }
    return nearest;
}

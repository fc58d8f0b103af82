#include "engine/world/World.h"

#include "engine/scene/Scene.h"
#include "engine/world/ColliderTree.h"

namespace {

constexpr float EQUALLY_NEAR = 1e-5f;

struct RayLook {
    RayLook(const Ray& ray, float distance, const Layers& layers) : ray(ray), layers(layers), farthest(distance) {
        for (int i = 0; i < 3; ++i) {
            const float way = ray.Direction[i];
            perAxis[i] = 1 / (std::abs(way) < 1e-20f ? 1e-20f : way);
        }
    }

    float Reach(vec3 low, vec3 high) const {
        const vec3 a = (low - ray.Origin) * perAxis, b = (high - ray.Origin) * perAxis;
        const vec3 enters = glm::min(a, b), leaves = glm::max(a, b);
        const float first = std::max(std::max(enters.x, enters.y), std::max(enters.z, 0.0f));
        const float last = std::min(std::min(leaves.x, leaves.y), std::min(leaves.z, farthest));
        return first <= last ? first : -1;
    }
    bool Spares(float distance) const { return distance > farthest; }
    void Visit(Collider& collider) {
        if (!layers.Has(collider.Host().Layer)) return;
        const auto found = collider.Enters(ray, farthest);
        if (!found || (hit && *found > distance - EQUALLY_NEAR && hit->Age() < collider.Age())) return;
        hit = &collider;
        distance = *found;
        farthest = std::min(farthest, distance + EQUALLY_NEAR);
    }

    const Ray ray;
    const Layers layers;
    vec3 perAxis;
    float farthest;
    Collider* hit = nullptr;
    float distance = 0;
};

}

namespace World {

Hit Cast(const Ray& ray, float distance, Layers layers) {
    const float length = glm::length(ray.Direction);
    if (!(length > 0)) return {};
    RayLook look({ray.Origin, ray.Direction / length}, distance, layers);
    ColliderTree::Get().Walk(look);
    if (!look.hit) return {};
    return {look.ray.At(look.distance), look.distance, look.hit};
}

}

#include "engine/world/World.h"

World::Hit World::Cast(const Ray& towards, float distance, Layers layers) {
    constexpr float EQUALLY_NEAR = 1e-5f;
    const float length = glm::length(towards.Direction);
    if (!(length > 0)) return {};
    const Ray ray{towards.Origin, towards.Direction / length};
    Hit nearest;
    for (class Collider* const collider : Collider::All()) {
        if (!collider->Running() || !layers.Has(collider->Host().Layer)) continue;
        // The ray's direction is not normalised in local space, so distances along the ray equal those in the world.
        const mat4 toLocal = glm::inverse(collider->Host().ToWorld());
        const auto found = collider->Enters({toLocal * vec4(ray.Origin, 1), toLocal * vec4(ray.Direction, 0)});
        if (!found || *found > (nearest ? nearest.Distance - EQUALLY_NEAR : distance)) continue;
        nearest = {ray.At(*found), *found, collider};
    }
    return nearest;
}

std::vector<Ref<Collider>> World::Overlaps(const Box& box) {
    std::vector<Ref<Collider>> found;
    for (Collider* const collider : Collider::All())
        if (collider->Running() && collider->WorldBox().Touches(box)) found.push_back(collider);
    return found;
}

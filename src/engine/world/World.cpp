#include "engine/world/World.h"

#include <unordered_map>

#include "engine/scene/Scene.h"
#include "engine/world/ColliderTree.h"

namespace {

constexpr float EQUALLY_NEAR = 1e-5f;

bool IsOn(const Collider& collider, const Layers& layers) { return layers.Has(collider.Host().Layer); }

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
    void Visit(Collider& collider, const Box&) {
        if (!IsOn(collider, layers)) return;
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

struct BoxLook {
    float Reach(vec3 low, vec3 high) const {
        const bool meets =
            glm::all(glm::lessThanEqual(low, box.Max())) && glm::all(glm::lessThanEqual(box.Min(), high));
        return meets ? 0 : -1;
    }
    bool Spares(float) const { return false; }
    void Visit(Collider& collider, const Box& its) {
        if (its.Touches(box) && IsOn(collider, layers)) found.push_back(&collider);
    }

    const Box box;
    const Layers layers;
    std::vector<Collider*> found;
};

std::vector<Collider*> Touching(const Box& box, const Layers& layers) {
    if (box.Empty()) return {};
    BoxLook look{box, layers, {}};
    ColliderTree::Get().Walk(look);
    std::ranges::sort(look.found, {}, &Collider::Age);
    return std::move(look.found);
}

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

std::vector<Ref<Collider>> Overlaps(const Box& box, Layers layers) {
    const auto found = Touching(box, layers);
    return {found.begin(), found.end()};
}

void Contacts() {
    // What touched each listening component when it was last looked at, by age.
    struct Listener {
        Ref<Component> component;  // another one may get the place in memory of one that is gone
        std::vector<unsigned> touching;
    };
    static std::unordered_map<const Component*, Listener> before;
    decltype(before) now;
    const auto runs = [](const Ref<Component>& component) { return component && component->Running(); };
    for (const Ref<Component>& listener : SceneFrame::WaitingForContact()) {
        if (!runs(listener)) continue;  // an earlier one has destroyed it
        auto& [component, touching] = now[listener.Raw()];
        component = listener;
        const auto found = before.find(listener.Raw());
        const bool isKnown = found != before.end() && found->second.component == listener;
        std::vector<Ref<Collider>> begun;
        for (const Ref<Collider>& own : listener->Host().GetAll<Collider>())
            for (Collider* other : Touching(own->WorldBox(), Layers::All())) {
                if (&other->Host() == &listener->Host() || std::ranges::count(touching, other->Age())) continue;
                touching.push_back(other->Age());
                if (!isKnown || !std::ranges::count(found->second.touching, other->Age())) begun.push_back(other);
            }
        for (const Ref<Collider>& other : begun)
            if (runs(listener) && runs(other)) try {
                    listener->OnContact(*other);
                } catch (...) {
                    Scene::Report(listener->Name() + ", OnContact");
                }
    }
    before = std::move(now);
}

}

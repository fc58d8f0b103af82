#pragma once

#include "engine/world/Collider.h"
#include "engine/world/Layers.h"

// Looks for active colliders. The functions use the current state of the scene: whatever has been moved or created
// counts at once.
namespace World {

struct Hit {
    vec3 Point{0};
    float Distance = 0;
    Ref<class Collider> Collider;  // none if nothing was hit

    explicit operator bool() const { return bool(Collider); }
};

// The nearest hit within `distance` metres; of equally near ones, that on the oldest collider. A ray ignores a box in
// which it starts, and the backs of triangles. Objects that rays shall ignore by default are on layer 2.
Hit Cast(const Ray& ray, float distance = INFINITY, Layers layers = AllBut(2));

// All active colliders whose bounding boxes touch the box, oldest first.
std::vector<Ref<Collider>> Overlaps(const Box& box);

}

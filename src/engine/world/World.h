#pragma once

#include "engine/world/Collider.h"
#include "engine/world/Layers.h"

// Rays against all colliders. Moves, new colliders and changed layers count in the same call.
namespace World {

struct Hit {
    vec3 Point{0};
    float Distance = 0;
    Ref<class Collider> Collider;  // none: nothing was hit

    explicit operator bool() const { return bool(Collider); }
};

// The nearest hit; among equally near ones the oldest collider. A ray hits neither the box in which it starts nor the
// back of a face. Layer 2 is made of what rays should pass.
Hit Cast(const Ray& ray, float distance = INFINITY, Layers layers = AllBut(2));

}

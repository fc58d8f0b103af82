#pragma once

#include "engine/scene/Kind.h"

// What rays can hit while it is running.
class Collider : public Component {
public:
    static const std::vector<Collider*>& All();  // the oldest first

    // How far a ray in its object's own units runs until it enters; none if it starts inside or passes.
    virtual std::optional<float> Enters(const Ray& ray) const = 0;

    void OnCreate() override;
    void OnDestroy() override;
};

// A box in its object's own units. A new one takes the box of the object's mesh, without a mesh 1 x 1 x 1.
class BoxCollider : public Collider {
public:
    static constexpr vec3 LIKE_MESH{-1};

    vec3 Centre{0}, Size{LIKE_MESH};

    void OnCreate() override;
    std::optional<float> Enters(const Ray& ray) const override;

    static void Describe(Kind& kind);
};

// Always has the present shape of its object's mesh. The backs of its faces are not hit.
class MeshCollider : public Collider {
public:
    std::optional<float> Enters(const Ray& ray) const override;
};

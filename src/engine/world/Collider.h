#pragma once

#include "engine/scene/Kind.h"

// Base class of the shapes that World::Cast can hit while they are active.
class Collider : public Component {
public:
    static const std::vector<Collider*>& All();  // oldest first, including inactive ones

    // The distance at which a ray in the object's local space enters; none if the ray starts inside or misses.
    virtual std::optional<float> Enters(const Ray& ray) const = 0;
    virtual Box WorldBox() const = 0;  // bounding box in the world

    void OnCreate() override;
    void OnDestroy() override;
};

// A box in the object's local space. By default it has the bounds of the object's mesh, or 1 x 1 x 1 without a mesh.
class BoxCollider : public Collider {
public:
    static constexpr vec3 LIKE_MESH{-1};

    vec3 Centre{0}, Size{LIKE_MESH};

    void OnCreate() override;
    std::optional<float> Enters(const Ray& ray) const override;
    Box WorldBox() const override;

    static void Describe(Kind& kind);
};

// Uses the triangles of the object's mesh, also after the mesh has changed. Rays pass through their backs.
class MeshCollider : public Collider {
public:
    std::optional<float> Enters(const Ray& ray) const override;
    Box WorldBox() const override;
};

#pragma once

#include "engine/scene/Kind.h"

// What rays can hit. One that is off or inactive is never hit, and its box is empty.
class Collider : public Component {
public:
    Box WorldBox() const;

    void OnCreate() override;
    void OnActivate() override;
    void OnDeactivate() override;
    void OnMove() override;

    // --- For the world

    // How far the ray runs until it enters; none if it starts inside or passes. Its direction has length 1.
    virtual std::optional<float> Enters(const Ray& ray, float farthest) const = 0;
    // Takes over the present place and shape of its object; gives the box around it.
    virtual Box Settle() = 0;
    unsigned Age() const { return m_age; }  // smaller ones are older

private:
    friend class ColliderTree;

    unsigned m_age = 0;
    int m_leaf = -1;     // in the world's tree; none while it is not running
    int m_waiting = -1;  // its place among those that have moved since they were settled
};

// A box in its object's own units. A new one takes the box of the object's mesh, without a mesh 1 x 1 x 1.
class BoxCollider : public Collider {
public:
    static constexpr vec3 LIKE_MESH{-1};

    Property<vec3> Centre{*this, &BoxCollider::Changed};
    Property<vec3> Size{*this, &BoxCollider::Changed, LIKE_MESH};

    void OnCreate() override;
    std::optional<float> Enters(const Ray& ray, float farthest) const override;
    Box Settle() override;

    static void Describe(Kind& kind);

private:
    void Changed() { OnMove(); }

    vec3 m_middle{0};    // in the world
    vec3 m_across[3]{};  // at right angles to each pair of sides
    float m_reach[3]{};  // of the sides along it
};

// Always has the present shape of its object's mesh. The backs of its faces are not hit.
class MeshCollider : public Collider {
public:
    std::optional<float> Enters(const Ray& ray, float farthest) const override;
    Box Settle() override;

private:
    const class Shape* m_shape = nullptr;   // while settled; the mesh owns it and tells when it gets another
    mutable std::vector<vec3> m_triangles;  // in the world; made when a ray comes near
    mutable bool m_isBuilt = false;
};

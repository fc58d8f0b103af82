#pragma once

#include "engine/world/Visual.h"

// A band through points of the world, always turned to the camera. Its texture runs once from start to end, times the
// material's tiling.
class Line3D : public Visual {
public:
    Property<std::vector<vec3>> Points{*this, &Line3D::Changed};
    Property<float> StartWidth{*this, &Line3D::Changed, 0.1f};  // metres
    Property<float> EndWidth{*this, &Line3D::Changed, 0.1f};

    Box WorldBox() const override;

    // A vertex stands on the line; its normal leads along the line, for the other edge backwards, and is as long as the
    // way to the edge.
    Triangles InWorld() const override;

    static void Describe(Kind& kind);

private:
    void Changed() { Visual::Changed(); }
};

#pragma once

#include "engine/scene/Kind.h"
#include "engine/world/Layers.h"

// The part of the world that a projection shows.
class Frustum {
public:
    explicit Frustum(const mat4& projectionAndView);
    bool Touches(const Box& box) const;

private:
    vec4 m_sides[6];  // positive inside
};

// Sees the world from its object, along the object's forward direction. Rays and points work for every camera, drawn or
// not. Pixels count from the lower left of the window.
class Camera : public Component {
public:
    Property<bool> Orthographic{*this, &Camera::Changed, false};
    Property<float> FieldOfView{*this, &Camera::Changed, 60};  // degrees, from top to bottom
    Property<float> HalfHeight{*this, &Camera::Changed, 5};    // of what is seen, in metres; orthographic only
    Property<float> Near{*this, &Camera::Changed, 0.3f};
    Property<float> Far{*this, &Camera::Changed, 1000};
    Property<Colour> ClearColor{*this, &Camera::Changed, Colour(1, 1, 1)};
    Property<class Layers> Layers{*this, &Camera::Changed, Layers::All()};
    Property<Area> View{*this, &Camera::Changed, Area{{0, 0}, {1, 1}}};  // share of the window
    Property<float> Depth{*this, &Camera::Changed, 0};                   // higher ones are drawn later

    static Ref<Camera> Main();  // the first enabled one tagged "MainCamera"

    ::Ray Ray(vec2 pixel) const;
    vec3 ToScreen(vec3 point) const;  // z is the depth in metres
    vec3 ToWorld(vec2 pixel, float depth) const;
    bool Sees(const Box& box) const;

    mat4 ViewMatrix() const;
    mat4 Projection() const;
    float PixelSize() const;  // in metres; for a perspective one at a depth of 1 m
    Area Pixels() const;      // its part of the window

    static const std::vector<Camera*>& All() { return s_all; }  // the running ones

    void OnActivate() override;
    void OnDeactivate() override;

    static void Describe(Kind& kind);

private:
    void Changed();
    vec2 HalfSizeAt(float depth) const;  // of what is seen there, in metres

    static std::vector<Camera*> s_all;
};

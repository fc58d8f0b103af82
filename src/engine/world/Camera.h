#pragma once

#include "engine/scene/Kind.h"
#include "engine/world/Layers.h"

// The volume that a camera or a shadow map shows, for culling.
class Frustum {
public:
    explicit Frustum(const mat4& projectionAndView);
    bool Touches(const Box& box) const;

private:
    vec4 m_sides[6];  // planes with their normals pointing inwards
};

// Shows the world from the position of its object, along the object's forward direction. Rays and conversions work for
// inactive cameras too. Pixels count from the window's lower left corner.
class Camera : public Component {
public:
    Property<bool> Orthographic{*this, &Camera::Changed, false};
    Property<float> FieldOfView{*this, &Camera::Changed, 60};  // vertical, in degrees; perspective only
    Property<float> HalfHeight{*this, &Camera::Changed, 5};    // half the visible height in metres; orthographic only
    Property<float> Near{*this, &Camera::Changed, 0.3f};
    Property<float> Far{*this, &Camera::Changed, 1000};
    Property<Colour> ClearColor{*this, &Camera::Changed, Colour(1, 1, 1)};
    Property<class Layers> Layers{*this, &Camera::Changed, Layers::All()};
    Property<Area> View{*this, &Camera::Changed, Area{{0, 0}, {1, 1}}};  // viewport, as fractions of the window
    Property<float> Depth{*this, &Camera::Changed, 0};                   // cameras with higher values are drawn later

    static Ref<Camera> Main();  // the first active camera tagged "MainCamera"

    ::Ray Ray(vec2 pixel) const;
    vec3 ToScreen(vec3 point) const;  // a pixel, with the depth in metres as z
    // The area around all corners of a box, in pixels; the whole viewport if the box reaches behind the camera.
    Area ToScreenSpace(const Box& box) const;
    vec3 ToWorld(vec2 pixel, float depth) const;
    bool Sees(const Box& box) const;

    mat4 ViewMatrix() const;
    mat4 Projection() const;  // to the clip space of OpenGL, where depths range from -1 to 1
    float PixelSize() const;  // size of a pixel in metres; in perspective, at a depth of 1 m
    Area Pixels() const;      // viewport in pixels

    // Camera rides. The component that starts one can stop it: m_ride = Start(camera->RideTo(place, rotation)).
    Routine RideTo(vec3 position, quat rotation);  // moves and turns smoothly, in less than a second
    Routine RotateAroundTarget(vec3 target, vec3 axis, float degrees, float perSecond);

    static const std::vector<Camera*>& All() { return s_all; }  // all active cameras

    void OnActivate() override;
    void OnDeactivate() override;

    static void Describe(Kind& kind);

private:
    void Changed();
    vec2 HalfSizeAt(float depth) const;  // half the size of the visible area at this depth, in metres

    static std::vector<Camera*> s_all;
};

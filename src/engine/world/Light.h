#pragma once

#include "engine/scene/Kind.h"

// A directional light that shines along its object's forward direction. Only the first active light casts shadows.
class Light : public Component {
public:
    // Below 1, all surfaces get darker; above 1, only shades get milder. Has no effect together with a Shade.
    Property<float> Intensity{*this, &Light::Changed, 1};
    // Colour by which surfaces are multiplied where the light does not reach them; shadows then have soft edges. If not
    // set, a milder shading for rooms applies: surfaces differ by their direction, but none is dark.
    Property<std::optional<Colour>> Shade{*this, &Light::Changed};
    // Centre and radius of a sphere that limits the light's shadows. They then look the same at any Draw::Quality, and
    // are redrawn only when an object that casts them has changed. If not set, shadows cover what a camera sees.
    Property<std::optional<vec4>> ShadowSphere{*this, &Light::Changed};

    static const std::vector<Light*>& Shining() { return s_shining; }

    void OnActivate() override;
    void OnDeactivate() override;

    static void Describe(Kind& kind);

private:
    void Changed();

    static std::vector<Light*> s_shining;
};

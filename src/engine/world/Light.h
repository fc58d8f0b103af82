#pragma once

#include "engine/scene/Kind.h"

// A directional light that shines along its object's forward direction. Only the first active light casts shadows.
class Light : public Component {
public:
    Property<float> Intensity{*this, &Light::Changed, 1};
    // Colour by which surfaces are multiplied where the light does not reach them. If not set, a milder shading for
    // rooms applies: surfaces differ by their direction, but none is dark.
    Property<std::optional<Colour>> Shade{*this, &Light::Changed};
    // Centre and radius of a sphere that limits the light's shadows. They are then finer, with soft edges at any
    // quality, and redrawn only after changes in the sphere. If not set, shadows cover what a camera sees.
    Property<std::optional<vec4>> ShadowPlace{*this, &Light::Changed};

    static const std::vector<Light*>& Shining() { return s_shining; }

    void OnActivate() override;
    void OnDeactivate() override;

    static void Describe(Kind& kind);

private:
    void Changed();

    static std::vector<Light*> s_shining;
};

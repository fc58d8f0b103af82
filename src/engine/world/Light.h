#pragma once

#include "engine/scene/Kind.h"

// Shines along its object's forward direction, everywhere. The first one casts shadows.
class Light : public Component {
public:
    Property<float> Intensity{*this, &Light::Changed, 1};
    // What is left of a colour where it does not shine. Without it sides differ, but none is darker than walls in a
    // room.
    Property<std::optional<Colour>> Shade{*this, &Light::Changed};
    // A ball that has all its shadows, as middle and radius. They are finer and soft, at every quality, and drawn anew
    // only when something in it has changed. Without it they lie around what a camera sees.
    Property<std::optional<vec4>> ShadowPlace{*this, &Light::Changed};

    static const std::vector<Light*>& Shining() { return s_shining; }

    void OnActivate() override;
    void OnDeactivate() override;

    static void Describe(Kind& kind);

private:
    void Changed();

    static std::vector<Light*> s_shining;
};

#pragma once

#include "engine/scene/Kind.h"

// Shines along its object's forward direction, everywhere. The first one casts shadows.
class Light : public Component {
public:
    Property<float> Intensity{*this, &Light::Changed, 1};

    static const std::vector<Light*>& Shining() { return s_shining; }

    void OnActivate() override;
    void OnDeactivate() override;

    static void Describe(Kind& kind);

private:
    void Changed();

    static std::vector<Light*> s_shining;
};

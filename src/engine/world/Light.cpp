#include "engine/world/Light.h"

#include "engine/scene/Scene.h"

REGISTER_COMPONENT(Light)

std::vector<Light*> Light::s_shining;

void Light::OnActivate() {
    s_shining.push_back(this);
    Changed();
}
void Light::OnDeactivate() {
    std::erase(s_shining, this);
    Changed();
}
void Light::Changed() { Scene::Redraw(); }

void Light::Describe(Kind& kind) {
    kind.Property("intensity", &Light::Intensity);
    kind.Property("shade", &Light::Shade);
    kind.Property("shadow-sphere", &Light::ShadowSphere);
}

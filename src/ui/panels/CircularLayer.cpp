#include "ui/panels/CircularLayer.h"

#include "engine/resources/ResourceText.h"

REGISTER_COMPONENT(CircularLayer)

void CircularLayer::Describe(Kind& kind) {
    kind.Requires<Rect>();
    kind.Property("title", &CircularLayer::Title);
    kind.Property("subtitle", &CircularLayer::Subtitle);
    kind.Property("icon", &CircularLayer::Icon);
    kind.Property("icon-color", &CircularLayer::IconColor);
}

Ref<CircularButton> CircularLayer::FindButton(std::string_view tag) const {
    for (const auto& button : Buttons())
        if (button->Host().Tag == tag) return button;
    return nullptr;
}

void CircularLayer::Place(float radius) {
    m_radius = radius;
    const auto buttons = Buttons();
    float angle = -90;
    for (const auto& button : buttons) {
        button->Get<Rect>()->At = radius * vec2(std::cos(glm::radians(angle)), std::sin(glm::radians(angle)));
        angle += 360 / float(buttons.size());
    }
}

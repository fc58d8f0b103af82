#include "ui/panels/CircularButton.h"

#include "engine/resources/ResourceText.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

REGISTER_COMPONENT(CircularButton)

namespace {

constexpr Colour DISABLED_ICON{1, 1, 1, 0.4f};

}

void ButtonOptions::Describe(ItemFields<ButtonOptions>& fields) {
    fields.Property("tag", &ButtonOptions::Tag);
    fields.Property("icon", &ButtonOptions::Icon);
}

void CircularButton::Describe(Kind& kind) { kind.Requires<Button>(); }

void CircularButton::OnCreate() {
    m_iconColor = Find<Icon>("Icon")->Color;
    Get<Button>()->OnClick.Add(this, [this] { OnButtonClick.Raise(this); });
}

void CircularButton::Initialize(const ButtonOptions& options, float angle) {
    Host().Name = "CircularButton" + options.Tag;
    Tag = options.Tag;
    m_angle = angle;
    Find<Icon>("Icon")->Icon = options.Icon;
}

void CircularButton::SetInteractable(bool interactable) {
    Get<Button>()->Interactable = interactable;
    Find("Shadow")->Active = interactable;
    Find<Icon>("Icon")->Color = interactable ? m_iconColor : DISABLED_ICON;
}

void CircularButton::Place(float radius) {
    const float angle = glm::radians(m_angle);
    Host().Active = radius > 0;
    Get<Rect>()->At = radius * vec2(std::cos(angle), std::sin(angle));
}

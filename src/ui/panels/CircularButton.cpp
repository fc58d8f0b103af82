#include "ui/panels/CircularButton.h"

#include "engine/resources/ResourceText.h"
#include "engine/ui/Image.h"

REGISTER_COMPONENT(CircularButton)

namespace {

constexpr Colour DISABLED_ICON{1, 1, 1, 0.4f};

}

void ButtonOptions::Describe(ItemFields<ButtonOptions>& fields) {
    fields.Property("tag", &ButtonOptions::Tag);
    fields.Property("color", &ButtonOptions::ButtonColor);
    fields.Property("sprite", &ButtonOptions::IconSprite);
    fields.Property("icon", &ButtonOptions::IconSVG);
    fields.Property("icon-size", &ButtonOptions::IconSize);
}

void CircularButton::Describe(Kind& kind) { kind.Requires<Button>(); }

void CircularButton::OnCreate() {
    m_iconColor = Find<Graphic>("Icon/SVGImage")->Color;
    Get<Button>()->OnClick.Add(this, [this] { OnButtonClick.Raise(this); });
}

void CircularButton::Initialize(const ButtonOptions& options, float angle, vec2 size) {
    Tag = options.Tag;
    m_angle = angle;
    Get<Rect>()->Size = size;
    Find<Graphic>("Background")->Color = options.ButtonColor;
    Find<Rect>("Icon")->Size = options.IconSize;
    Find<Image>("Icon/Image")->Sprite = options.IconSprite;
    Find<Icon>("Icon/SVGImage")->Icon = options.IconSVG;
    Find("Icon/Image")->Active = options.IconSprite != nullptr;
    Find("Icon/SVGImage")->Active = !options.IconSprite && options.IconSVG;
}

void CircularButton::SetInteractable(bool interactable) {
    Get<Button>()->Interactable = interactable;
    Find("Shadow")->Active = interactable;
    Find<Graphic>("Icon/SVGImage")->Color = interactable ? m_iconColor : DISABLED_ICON;
}

void CircularButton::Place(float radius) {
    const float angle = glm::radians(m_angle);
    Host().Active = radius > 0;
    Get<Rect>()->At = radius * vec2(std::cos(angle), std::sin(angle));
}

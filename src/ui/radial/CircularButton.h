#pragma once

#include "engine/resources/Sprite.h"
#include "engine/scene/Kind.h"
#include "engine/ui/Button.h"

// One button of the radial menu, as the menu's template describes it.
struct ButtonOptions {
    std::string Tag;  // by which code finds it
    Colour ButtonColor = Palette<"radial">;
    std::shared_ptr<Sprite> IconSprite;  // wins over the vector icon
    std::shared_ptr<Svg> IconSVG;
    vec2 IconSize{75};

    static void Describe(ItemFields<ButtonOptions>& fields);
};

// A button on the ring of the radial menu.
class CircularButton : public Component {
public:
    std::string Tag;
    Event<Ref<CircularButton>> OnButtonClick;

    void Initialize(const ButtonOptions& options, float angle, vec2 size);
    void SetInteractable(bool interactable);
    // From the centre to the ring, or back and out of sight.
    void Animate(bool open, float radius, float share);

    void OnCreate() override;
    static void Describe(Kind& kind);

private:
    float m_angle = 0;  // degrees, anticlockwise from the right
    Colour m_iconColor;
};

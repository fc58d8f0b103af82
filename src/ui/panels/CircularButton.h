#pragma once

#include "engine/resources/Svg.h"
#include "engine/scene/Kind.h"

// Describes a button of the radial menu, as an <Item> of the template.
struct ButtonOptions {
    std::string Tag;  // identifies the button in CircularMenu::FindButton
    std::shared_ptr<Svg> Icon;

    static void Describe(ItemFields<ButtonOptions>& fields);
};

// A button on the ring of the radial menu.
class CircularButton : public Component {
public:
    std::string Tag;
    Event<Ref<CircularButton>> OnButtonClick;

    void Initialize(const ButtonOptions& options, float angle);
    void SetInteractable(bool interactable);
    void Place(float radius);  // the distance from the centre of the menu, where the button is hidden

    void OnCreate() override;
    static void Describe(Kind& kind);

private:
    float m_angle = 0;  // degrees, anticlockwise from the right
    Colour m_iconColor;
};

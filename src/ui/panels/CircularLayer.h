#pragma once

#include "ui/panels/CircularButton.h"

// The buttons of a CircularMenu, at equal angles: the first stands below the centre, the others follow anticlockwise.
// Buttons can also be added and removed while the app runs. The texts and the icon are shown in the centre.
class CircularLayer : public Component {
public:
    Event<Ref<CircularButton>> OnLayerButtonClick;  // raised before the event of the button

    std::string Title, Subtitle;
    std::shared_ptr<Sprite> Icon;
    Colour IconColor;

    std::vector<Ref<CircularButton>> Buttons() const { return AllBelow<CircularButton>(); }
    Ref<CircularButton> FindButton(std::string_view tag) const;
    void Place(float radius);  // distance of the buttons from the centre

    void OnChildren() override { Place(m_radius); }
    static void Describe(Kind& kind);

private:
    float m_radius = 0;
};

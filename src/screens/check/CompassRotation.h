#pragma once

#include "base/EnumClasses.h"
#include "engine/ui/Rect.h"

class I18nText;

// Content of the pop-up in which the user sets the orientation of the house by turning a compass rose. The caller sets
// the current direction, and reads the chosen one when OK is clicked.
class CompassRotation : public Component {
public:
    float SideA = 180;  // position of side A on the plan: degrees clockwise from the top

    Ausrichtung CurrentAusrichtung() const { return m_direction; }
    void SetAusrichtung(Ausrichtung direction);
    // Rotation for the picture of a compass that is drawn with north at the bottom.
    static vec3 AnglesOf(Ausrichtung direction, float sideA);

    void OnCreate() override;
    void OnTap(const Pointer& pointer) override;  // sets side A to the direction shown at the tapped point
    void OnDragBegin(const Pointer& pointer) override;
    void OnDrag(const Pointer& pointer) override;

    static void Describe(Kind& kind);

private:
    static constexpr int DIRECTIONS = 8;

    void Step(int steps);  // turns the orientation of the house clockwise, by `steps` times 45°

    Ausrichtung m_direction = Ausrichtung::Nord;
    vec2 m_steppedAt{0};  // pointer position where a drag began or last turned the rose
    Ref<Rect> m_rose;
    Ref<Rect> m_letters[4];  // N, E, S, W
    Ref<I18nText> m_text;
};

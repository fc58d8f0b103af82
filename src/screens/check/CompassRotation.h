#pragma once

#include "base/EnumClasses.h"
#include "engine/ui/Rect.h"

class I18nText;

// Content of the pop-up that asks which way the house stands. It stands like the plan behind it; the rose and its
// letters turn. Whoever shows it says the present direction, and reads the chosen one when OK is clicked.
class CompassRotation : public Component {
public:
    float SideA = 180;  // where it is on the plan: degrees from above, clockwise

    Ausrichtung CurrentAusrichtung() const { return m_direction; }
    void SetAusrichtung(Ausrichtung direction);
    // How pictures of a compass are turned, whose north is below.
    static vec3 AnglesOf(Ausrichtung direction, float sideA);

    void OnCreate() override;
    void OnTap(const Pointer& pointer) override;  // the direction that is seen there becomes that of side A
    void OnDragBegin(const Pointer& pointer) override;
    void OnDrag(const Pointer& pointer) override;

    static void Describe(Kind& kind);

private:
    static constexpr int DIRECTIONS = 8;

    void Step(int steps);  // clockwise from north

    Ausrichtung m_direction = Ausrichtung::Nord;
    vec2 m_steppedAt{0};  // where the drag has last turned the rose
    Ref<Rect> m_rose;
    Ref<Rect> m_letters[4];  // from north on
    Ref<I18nText> m_text;
};

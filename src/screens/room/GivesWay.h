#pragma once

#include "engine/ui/Rect.h"

// Keeps a control of room capture clear of the drawers. A control at the right edge moves with the right drawer; any
// other stays in the middle of the screen as long as there is room.
//     <Rect anchor="top" components="GivesWay" GivesWay.wide="304" GivesWay.narrow="144" GivesWay.rise="-80"/>
class GivesWay : public Component {
public:
    // Width of the control. If 0 the content sets the width, and the control hides where it does not fit.
    float Wide = 0;
    float Narrow = 0;  // width where Wide does not fit
    // For controls at the right edge: where the drawers leave less width, the control moves up by Rise, or hides
    // without one.
    float Least = 0;
    float Rise = 0;    // added to y where the control does not fit; below 0: down
    vec2 Beside{0};    // widths to keep free: at the left edge of the screen, and beside the right drawer
    Ref<Rect> Covers;  // a control that hides while this one overlaps it

    void PlaceBetween(float left, float right);  // x at which the free area between the drawers begins and ends

    void OnCreate() override { m_at = Get<Rect>()->At; }
    static void Describe(Kind& kind);

private:
    vec2 m_at{0};  // position while the drawers are closed
};

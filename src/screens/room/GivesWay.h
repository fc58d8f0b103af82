#pragma once

#include "engine/ui/Rect.h"

// Keeps a part of room capture clear of the drawers. What stands at the right edge goes along with the drawer there;
// all else keeps to the middle of the screen as long as it can.
//     <Rect anchor="top" components="GivesWay" GivesWay.wide="304" GivesWay.narrow="144" GivesWay.rise="-80"/>
class GivesWay : public Component {
public:
    float Wide = 0;    // its width; 0: that of its content, and where there is less room it hides
    float Narrow = 0;  // its width where there is less room
    float Least = 0;   // at the right edge: where the drawers leave less it rises, or else hides
    float Rise = 0;    // by which it stands higher then, above what is beside it
    vec2 Beside{0};    // widths of what stands at the left edge of the screen, and beside the right drawer
    Ref<Rect> Covers;  // hides while this stands on it

    void Between(float left, float right);  // what the drawers leave, from the left edge of the screen

    void OnCreate() override { m_at = Get<Rect>()->At; }
    static void Describe(Kind& kind);

private:
    vec2 m_at{0};  // while the drawers are closed
};

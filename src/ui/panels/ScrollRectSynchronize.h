#pragma once

#include "engine/ui/ScrollView.h"

// Takes a second scroll view along while this one moves, by finger, wheel, key or button. Two can follow each other:
// the one touched last leads.
class ScrollRectSynchronize : public Component {
public:
    Ref<ScrollView> ScrollToSynchronize;

    void ResetToOtherScroll();  // goes to where the other one is

    void OnDragBegin(const Pointer&) override;
    void OnDragEnd(const Pointer&) override { m_dragged = false; }
    void OnFrame() override;
    void OnLateFrame() override;
    static void Describe(Kind& kind);

private:
    bool HasMoved() const;  // since it was last in line with the other one
    void Lead();
    void StopLeading();

    bool m_leads = false, m_dragged = false;
    vec2 m_position{0};
};

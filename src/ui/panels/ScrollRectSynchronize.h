#pragma once

#include "engine/ui/ScrollView.h"

// Takes a second scroll view along while this one moves, by finger, wheel, key or button, so that their rows stay side
// by side. Two can follow each other: the one touched last leads.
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
    bool HasMoved() const { return Get<ScrollView>()->Scrolled(1) != m_scrolled; }  // since they were last in line
    void Lead();
    void StopLeading();

    bool m_leads = false, m_dragged = false;
    float m_scrolled = 0;
};

#pragma once

#include "engine/ui/ScrollView.h"

// Scrolls a second view along with the ScrollView on its object, so that their rows stay side by side. If both views
// have this component, the one that the user moved last leads.
class ScrollRectSynchronize : public Component {
public:
    Ref<ScrollView> ScrollToSynchronize;

    void ResetToOtherScroll();  // takes over the position of the other view

    void OnDragBegin(const Pointer&) override;
    void OnDragEnd(const Pointer&) override { m_dragged = false; }
    void OnFrame() override;
    void OnLateFrame() override;
    static void Describe(Kind& kind);

private:
    // Whether this view has scrolled since the views were last in step.
    bool HasMoved() const { return Get<ScrollView>()->ScrollOffset(1) != m_scrolled; }
    void Lead();
    void StopLeading();

    bool m_leads = false, m_dragged = false;
    float m_scrolled = 0;
};

#pragma once

#include "engine/ui/ScrollView.h"

// Shows an arrow while a scroll view can still be scrolled in its direction, and scrolls it when it is tapped. Templates
// draw the arrow pointing down.
class ScrollIndicator : public Component {
public:
    enum class ScrollDirection { Up, Down };

    float Spare = 0;  // of the content's end, below which buttons float: worth no arrow

    void Reset(Ref<ScrollView> scrollView, Ref<Object> arrow);

    void OnCreate() override;
    void OnStart() override { Refresh(); }
    void OnFixedStep() override { Refresh(); }
    void OnTap(const Pointer&) override;
    static void Describe(Kind& kind);

private:
    void Refresh();

    ScrollDirection m_direction = ScrollDirection::Down;
    Ref<ScrollView> m_scrollView;
    Ref<Object> m_arrow;
};

#pragma once

#include "engine/ui/ScrollView.h"

// Shows an arrow while a scroll view has more content in its direction; a tap scrolls by one page. The template draws
// the arrow pointing down, for both directions.
class ScrollIndicator : public Component {
public:
    enum class ScrollDirection { Up, Down };

    float Spare = 0;  // height of the content's end that lies behind floating buttons and needs no arrow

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

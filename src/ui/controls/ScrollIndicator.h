#pragma once

#include "engine/ui/ScrollView.h"

// Shows an arrow while a scroll view can be scrolled further in its direction:
//     <ScrollIndicator view="../List" direction="down"/>
class ScrollIndicator : public Component {
public:
    enum class ScrollDirection { Up, Down };

    Ref<ScrollView> View;
    ScrollDirection Direction = ScrollDirection::Down;
    Ref<class Object> Arrow;  // what is shown and hidden; its first child, unless told otherwise

    void Reset(Ref<ScrollView> view);  // watches this one from now on, or none

    void OnCreate() override;
    void OnStart() override { Update(); }
    static void Describe(Kind& kind);

private:
    void Update();
};

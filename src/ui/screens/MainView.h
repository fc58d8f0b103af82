#pragma once

#include "engine/ui/ScrollView.h"
#include "ui/controls/ScrollIndicator.h"
#include "ui/screens/ViewController.h"

// The area of a ContainerController that shows the topmost screen of the stack and scrolls it.
class MainView : public Component {
public:
    void ChangeView(Ref<ViewController> screen, float barHeight);
    void FitHeight(ViewController& screen);                     // makes `screen` at least as high as the area
    Ref<Object> Panel() const { return Find("ContentPanel"); }  // parent of all screens of the stack

    void OnRectChange() override;
    static void Describe(Kind& kind) { kind.Requires<ScrollView>(); }

private:
    void LayOut();
    bool IsCovered() const;  // whether the on-screen keyboard covers a part of the canvas
    static void ShowBackground(ViewController& screen);

    Ref<ViewController> m_screen;
    vec2 m_fullSize{0};  // size of the area, including what the on-screen keyboard covers
};

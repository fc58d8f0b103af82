#pragma once

#include "engine/ui/ScrollView.h"
#include "ui/controls/ScrollIndicator.h"
#include "ui/screens/ViewController.h"

// The part of a container in which the screen on top of the stack is shown and scrolled.
class MainView : public Component {
public:
    void ChangeView(Ref<ViewController> screen, float barHeight);
    void FitHeight(ViewController& screen);                     // a screen is at least as high as the room
    Ref<Object> Panel() const { return Find("ContentPanel"); }  // holds all screens of the stack

    void OnRectChange() override;
    static void Describe(Kind& kind) { kind.Brings<ScrollView>(); }

private:
    void LayOut();
    bool IsCovered() const;  // by the on-screen keyboard
    static void ShowGround(ViewController& screen);

    Ref<ViewController> m_screen;
    vec2 m_room{0};  // for the screen, also where the on-screen keyboard covers it
};

#pragma once

#include "ui/screens/NavigationController.h"

// Fills its rect with a stack of screens and their navigation bar. The project screens share one container; room
// capture has three beside each other. The stack is ready as soon as the container has been created.
class ContainerController : public Component {
public:
    Ref<class NavigationController> NavigationController;
    float NavigationBarHeight = 50;
    Ref<Rect> Content;  // parent of bar and screens, and of pop-ups that cover them

    void OnCreate() override;
    static void Describe(Kind& kind);

private:
    void ViewChanged(Ref<ViewController> screen);
};

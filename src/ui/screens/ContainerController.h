#pragma once

#include "ui/screens/NavigationController.h"

// Fills its rect with a stack of screens and their navigation bar. Room capture has three of them beside each other;
// the project screens have one. It is ready as soon as it is created.
class ContainerController : public Component {
public:
    Ref<class NavigationController> NavigationController;
    Ref<Rect> Content;  // holds all of it; what covers the screens is put here too

    void OnCreate() override;
    static void Describe(Kind& kind);

private:
    void ViewChanged(Ref<ViewController> screen);
};

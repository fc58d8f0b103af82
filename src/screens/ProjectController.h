#pragma once

#include "ui/animation/StepAnimation.h"
#include "ui/screens/ContainerController.h"

class Projekt;

// The canvas with the project list and all screens that are opened from there. The app starts here, leaves for room
// capture, and comes back.
class ProjectController : public ContainerController {
public:
    void HideView(std::shared_ptr<Projekt> project);  // opens it in room capture, behind a loading screen
    void ShowView(bool returnToRoot);                 // comes back: to the project list, or where it was left

    void OnCreate() override;
    void OnStart() override;
    static void Describe(Kind& kind);

private:
    Routine Leave(std::shared_ptr<Projekt> project);
    Routine Return(bool returnToRoot);
    Routine Slide(FadeDirection direction);
};

#pragma once

#include "core/GenericSingleton.h"
#include "ui/screens/ContainerController.h"

class Projekt;

// Decides what is on the screen: the projects, with every screen that is opened from there, or a house that is being
// captured, room by room or as a whole. Whoever wants something else on it asks here:
//     GUIController::Instance()->ShowRooms(project);
class GUIController : public GenericSingleton<GUIController> {
public:
    void ShowRooms(std::shared_ptr<Projekt> project);
    void ShowHouse(std::shared_ptr<Projekt> project);
    void ShowProjectView(bool returnToRoot);               // back to the project list, or to where it was left
    static void TellNotOpened(const std::exception& why);  // the house of a project

    // How much of the window's width the house fills, at once or by steps of this share of the way.
    static void SetCameraViewport(float width, bool animated, float share = 0.05f);

    // While it lives, other screens show the projects, from their list on. The present ones come back as they were.
    class Guest {
    public:
        explicit Guest(Ref<ContainerController> screens);
        Guest(const Guest&) = delete;
        ~Guest();

        NavigationController& Navigation() const { return *m_screens->NavigationController; }
        void Leave();  // closes the house that was opened from them

    private:
        Ref<ContainerController> m_screens, m_own;
    };

    void OnCreate() override;
    void OnStart() override;
    void OnDestroy() override;

private:
    struct Capture;  // a way to capture a house
    static const Capture& House();

    void Open(const Capture& capture, std::shared_ptr<Projekt> project);
    Routine Leave(const Capture* capture, std::shared_ptr<Projekt> project);
    Routine Return(bool returnToRoot);

    Ref<ContainerController> m_projects;  // their canvas
    const Capture* m_shown = nullptr;     // none: the projects
    Started m_crossing;                   // from one to the other
};

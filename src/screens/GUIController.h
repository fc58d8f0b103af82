#pragma once

#include "core/GenericSingleton.h"
#include "ui/screens/ContainerController.h"

class Projekt;

// Switches between the project screens and the two scenes in which a house is captured: room by room, or as a whole for
// the energy check. All other code switches the scene here:
//     GUIController::Instance()->ShowRooms(project);
class GUIController : public GenericSingleton<GUIController> {
public:
    void ShowRooms(std::shared_ptr<Projekt> project);
    void ShowHouse(std::shared_ptr<Projekt> project);
    void ShowProjectView(bool returnToRoot);               // false: returns to the screen that opened the house
    static void TellNotOpened(const std::exception& why);  // says why a house could not be opened

    // Guard that replaces the project screens by others, which begin with the project list. The user's own screens come
    // back unchanged when the guard is destroyed.
    class TemporaryScreens {
    public:
        explicit TemporaryScreens(Ref<ContainerController> screens);
        TemporaryScreens(const TemporaryScreens&) = delete;
        ~TemporaryScreens();

        NavigationController& Navigation() const { return *m_screens->NavigationController; }
        void Leave();  // closes the energy check and hides the replacement screens

    private:
        Ref<ContainerController> m_screens, m_own;
    };

    void OnCreate() override;
    void OnStart() override;
    void OnDestroy() override;

private:
    struct CaptureScene;  // one of the two capture scenes, with its settings
    static const CaptureScene& House();

    void Open(const CaptureScene& capture, std::shared_ptr<Projekt> project);
    Routine SwitchTo(const CaptureScene* capture, std::shared_ptr<Projekt> project);
    Routine Return(bool returnToRoot);
    void SetShown(const CaptureScene* scene);  // hides the one shown before; null for the project screens

    Ref<ContainerController> m_projects;    // container of the project screens
    const CaptureScene* m_shown = nullptr;  // null while the project screens are shown
    RoutineHandle m_transition;             // the running transition between project screens and house
};

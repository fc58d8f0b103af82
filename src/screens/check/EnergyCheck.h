#pragma once

#include "core/GenericSingleton.h"
#include "data/Transaction.h"
#include "energy/Energiehaus.h"
#include "engine/base/Lock.h"
#include "house3d/Poses.h"

class DrawnHouse;
class ExtrasPanel;
class HouseCamera;
class Page;
class SideLabels;
class SidePanel;

// The views of SceneMode::Kamera. None shows only the house.
enum class Extras { None, Summary, FreeRide, Presentation };

// The screen of the energy check: the house in 3D, and the pages in which its data are entered. The properties below
// are the state of the screen. Camera, panel, highlights and buttons follow its changes at the end of the frame.
class EnergyCheck : public GenericSingleton<EnergyCheck> {
public:
    Property<SceneMode> Mode{*this, &EnergyCheck::Changed, SceneMode::Geometrie};
    Property<ProgrammKontext> Page{*this, &EnergyCheck::Changed, ProgrammKontext::None};  // None: no page is open
    Property<char> Side{*this, &EnergyCheck::Changed, 'A'};  // the side whose windows in wall or roof are being entered
    Property<Extras> Extra{*this, &EnergyCheck::Changed, Extras::Summary};
    Property<bool> CompassIsOpen{*this, &EnergyCheck::Changed};
    Property<bool> Exploded{*this, &EnergyCheck::Changed};  // parts float apart; reset when mode Anlagen begins or ends

    // Switches to a mode, and opens its page if the mode begins with one.
    void Enter(SceneMode mode);
    // Leaves only the house and the buttons of the modes visible, until the user chooses a mode or taps the house.
    void DeactivateAllModes();
    void Next();
    void Back();

    static bool In3D();           // false: pages fill the screen, and the house is hidden
    void Open(Projekt& project);  // call once; throws if the house cannot be read
    bool HasHouse() const { return bool(m_house); }
    Energiehaus& House() const { return *m_house; }

    void Close();  // closes the open page; without one, or without 3D capture, leaves the screen
    // Returns to the project or, if the house is done, to the project list.
    void Leave(bool isDone);

    void AskDirection();  // opens the compass for the orientation of the house

    void HideGUIObjects(bool hide);  // slides the controls of the mode out of the window, or back

    void HighlightObjects();  // lets the parts of the house glow in turn, and shows which storeys are heated

    // Moves the camera back to the pose that belongs to the current state.
    void ResetCamera() {
        m_pose.reset();
        Changed();
    }

    void OnCreate() override;
    void OnLateFrame() override;
    static void Describe(Kind& kind);

private:
    struct State {
        std::optional<SceneMode> Mode;  // none: see DeactivateAllModes
        ProgrammKontext Page;
        Extras Extra;
        bool operator==(const State&) const = default;
    };

    void Changed() { m_isChanged = true; }
    std::optional<SceneMode> ActiveMode() const { return m_hasMode ? std::optional(*Mode) : std::nullopt; }
    void BindControls();
    void BackKeyPressed();
    Routine Highlighting();
    Routine TakePicture();
    void Step(int offset);
    void UpdateFromState();
    void PageChanged(const State& before);
    void ShowHouse();
    void FollowStoreys();
    void MoveCamera();
    void ShowLabels();
    void TurnCompass();
    void MakeWayForDrag(bool hide);
    void HidePanels(bool hide);
    void ShowControls();
    Pose TargetPose() const;

    std::shared_ptr<Energiehaus> m_house;
    Property<bool> m_hasMode{*this, &EnergyCheck::Changed};
    bool m_isChanged = false;
    std::map<SceneMode, ProgrammKontext> m_pageOf;  // the page that each mode has shown last
    std::optional<State> m_shown;
    std::optional<Pose> m_pose;  // where the camera is, or is moving to
    Pose m_overview = Poses::START;
    int m_storeys = 1;  // the number of storeys that m_overview fits
    bool m_showsHeat = false, m_takesPicture = false;
    RoutineHandle m_ride, m_highlights, m_leaving;
    std::optional<HouseTypes> m_labelled;  // the shape whose sides are labelled, if any
    Ref<SidePanel> m_panel;
    Ref<SideLabels> m_labels;
    Ref<ExtrasPanel> m_extras;
    Ref<DrawnHouse> m_drawn;
    Ref<HouseCamera> m_camera;
};

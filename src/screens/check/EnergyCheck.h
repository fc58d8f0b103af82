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

// What the camera mode shows.
enum class Extras { Summary, FreeRide, Presentation };

// The screen of the energy check: the house, and the pages over it. It has one state, which whoever wants another one
// sets here; camera, panel, highlights and buttons follow from it once a frame.
class EnergyCheck : public GenericSingleton<EnergyCheck> {
public:
    Property<SceneMode> Mode{*this, &EnergyCheck::Changed, SceneMode::Geometrie};
    Property<ProgrammKontext> Page{*this, &EnergyCheck::Changed, ProgrammKontext::None};  // that is open
    Property<char> Side{*this, &EnergyCheck::Changed, 'A'};                               // whose windows are entered
    Property<Extras> Extra{*this, &EnergyCheck::Changed};
    Property<bool> CompassIsOpen{*this, &EnergyCheck::Changed};
    Property<bool> Exploded{*this, &EnergyCheck::Changed};  // the house, until the systems mode begins or ends

    // Another mode, and the page with which it begins.
    void Enter(SceneMode mode);
    void Next();
    void Back();

    static bool In3D();           // else the pages fill the screen, and the house is not shown
    void Open(Projekt& project);  // once; throws when its house cannot be read
    bool HasHouse() const { return bool(m_house); }
    Energiehaus& House() const { return *m_house; }

    void Close();  // the open page or, without one over the house, the screen
    // To the project or, if this house is done, to the start screen.
    void Leave(bool isDone);

    void AskDirection();  // which way the house stands

    void HighlightObjects();  // its parts glow one after the other, in the colours of what is heated

    void ResetCamera() {
        m_place.reset();
        Changed();
    }  // it rides back to where it belongs

    void OnCreate() override;
    void OnLateFrame() override;
    static void Describe(Kind& kind);

private:
    struct State {
        SceneMode Mode;
        ProgrammKontext Page;
        Extras Extra;
        bool operator==(const State&) const = default;
    };

    void Changed() { m_isChanged = true; }
    void BindControls();
    void BackKeyPressed();
    Routine Highlighting();
    Routine TakePicture();
    void Step(int way);
    void Follow();
    void PageChanged(const State& before);
    void ShowHouse();
    void FollowStoreys();
    void MoveCamera();
    void ShowLabels();
    void TurnCompass();
    void MakeRoom(bool room);
    void ShowControls();
    Pose Place() const;

    std::shared_ptr<Energiehaus> m_house;
    bool m_isChanged = false;
    std::map<SceneMode, ProgrammKontext> m_pageOf;  // that each mode has shown last
    std::optional<State> m_shown;
    std::optional<Pose> m_place;  // where the camera is, or rides
    Pose m_overview = Poses::START;
    int m_storeys = 1;  // for which it was chosen
    bool m_showsHeat = false, m_takesPicture = false;
    Started m_ride, m_highlights, m_leaving;
    std::optional<HouseTypes> m_labelled;  // whose sides have their lengths over them
    Ref<SidePanel> m_panel;
    Ref<SideLabels> m_labels;
    Ref<ExtrasPanel> m_extras;
    Ref<DrawnHouse> m_drawn;
    Ref<HouseCamera> m_camera;
};

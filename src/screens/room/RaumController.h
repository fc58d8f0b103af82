#pragma once

#include "core/GenericSingleton.h"
#include "data/Record.h"
#include "screens/room/Drawers.h"
#include "screens/room/PlanHint.h"

class Geschoss;
class Changes;
class CounterPanel;
class DescriptionMove;
class GivesWay;
class Projekt;
class RoomManager;
class RoomWalk;

// The screen for capturing rooms: all controls over the plan and the 3D view. Shows the state of the editor
// (RoomManager), and changes it when the user taps a control.
class RaumController : public GenericSingleton<RaumController> {
public:
    // --- Opening and leaving a house
    // Shows the house of a project, unchanged if it was the last one shown. Throws if the house cannot be read.
    Routine ShowView(std::shared_ptr<Projekt> project);
    void ResetScene();  // reopens the house, but keeps the mode
    Event<> OnOpened;   // a house has been opened or reopened
    // Stores a preview of the plan, and returns to the project or, if `returnToRoot`, to the project list.
    void ReturnToProjectview(bool returnToRoot);
    void ResetToGroundFloor();  // call when the project screens cover the house

    // --- Selection
    // Selects any record of the house, and shows its properties. In the mode RaumGrundriss the properties appear only
    // if their drawer is open already.
    void Select(Record& record);
    Event<Ref<Record>> OnSelect;  // null: the current storey has no rooms
    void ShowProperties(Record& record);
    // Moves the view just as far as the part of the house in the properties needs to be clear of all controls.
    void RevealEdited();

    // The part of the screen, in pixels, that neither bars, buttons nor drawers cover.
    Area FreePart() const;
    void CloseTreeIfNarrow();  // closes the tree if it leaves too little of the plan
    // Sets the viewports of the cameras: what the tree leaves of the screen, or all of it while the controls are
    // hidden.
    void UpdateViewports();

    Ref<PropertyDrawer> Properties;
    Ref<RoomlistDrawer> Roomlist;

    void OnCreate() override;
    void OnStart() override;
    void OnFrame() override;
    void OnLateFrame() override;
    void OnDestroy() override;
    static void Describe(Kind& kind);

private:
    void BindControls();
    void CloseHouse();
    void OpenHouse(Projekt& project);
    void Choose(Record& record);

    void AddStep(const Changes& changes);
    void UpdateFromEditor();
    void ModeChanged(std::optional<SceneMode> before);
    void ShowState();
    bool ShowsControls() const;
    void ReachBelowKeyboard();
    void ShowDescriptions(bool shown, bool animated);
    void RevealAgain();

    void Enter(SceneMode mode);
    void SceneModeButtonClicked(SceneMode mode);
    void ErfassungWeiterClicked();
    void ErfassungZurueckClicked();
    void EtagenCountChanged(int storey);
    void EndEntries();
    Routine Leave(bool returnToRoot);

    std::weak_ptr<Projekt> m_project;  // the project whose house was shown last
    Ref<RoomManager> m_editor;
    Ref<RoomWalk> m_walk;
    std::optional<SceneMode> m_mode;  // mode and tool that the controls show
    std::optional<KonstruktionsModi> m_tool;
    KonstruktionsModi m_toolBefore3D = KonstruktionsModi::Bauen;
    std::optional<Ref<Record>> m_inDrawer;  // the record whose properties were shown last

    Ref<Object> m_content, m_uiPanel;
    std::vector<Ref<GivesWay>> m_givingWay;  // the controls that keep clear of the drawers
    std::vector<Ref<DescriptionMove>> m_descriptions;
    bool m_descriptionsShown = false;
    bool m_helpFollows = false;  // the help opens once the table, which covers it, has closed
    Ref<Geschoss> m_empty;       // the current storey, if it has no rooms
    float m_below = 0;           // height of the on-screen keyboard, as a share of the window's
    float m_planWidth = 0;       // what the tree leaves of the screen, once it stands
    bool m_isResizing = false;
    PlanHint m_roomHint, m_selectionHint;
    RoutineHandle m_leaving;
};

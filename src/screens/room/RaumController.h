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

// The screen on which the rooms of a house are captured: what lies over the plan and the 3D view. It follows the state
// of the editor, and changes it by what the user touches.
class RaumController : public GenericSingleton<RaumController> {
public:
    // --- A project
    // Its house, as it was left if it was shown last. Throws when it cannot be read.
    Routine ShowView(std::shared_ptr<Projekt> project);
    void ResetScene();  // as after opening the house, but in the same mode
    Event<> OnOpened;   // another house, or the same one anew
    // Back to the list of projects, or to the project. Its picture is that of the ground floor.
    void ReturnToProjectview(bool returnToRoot);
    void Rest();  // the projects cover it

    // --- What is chosen
    // Chooses a record, wherever it stands in the house, and shows its properties: while rooms are drawn only where the
    // drawer is open already. The tree follows OnSelect.
    void Select(Record& record);
    Event<Ref<Record>> OnSelect;  // none: the storey that is shown now has no rooms
    void ShowProperties(Record& record);

    // The part of the screen, in pixels, that neither bars, buttons nor drawers cover. The radial menu lies there. On a
    // small screen the tree closes for it, and while elements are placed.
    Area FreePart() const;
    void MakeRoomOnPlan();
    // To the plan what the tree leaves of the screen; all while it is hidden. The properties lie over the plan.
    void GivePlanRoom();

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
    void FollowEditor();
    void ModeChanged(std::optional<SceneMode> before);
    void ShowState();
    bool ShowsControls() const;
    void ReachBelowKeyboard();
    void ShowDescriptions(bool shown, bool animated);

    void Enter(SceneMode mode);
    void SceneModeButtonClicked(SceneMode mode);
    void ErfassungWeiterClicked();
    void ErfassungZurueckClicked();
    void EtagenCountChanged(int storey);
    void EndEntries();
    Routine Leave(bool returnToRoot);

    std::weak_ptr<Projekt> m_project;  // shown last
    Ref<RoomManager> m_editor;
    Ref<RoomWalk> m_walk;
    std::optional<SceneMode> m_mode;  // that is shown, with this tool
    std::optional<KonstruktionsModi> m_tool;
    KonstruktionsModi m_toolBefore3D = KonstruktionsModi::Bauen;
    std::optional<Ref<Record>> m_inDrawer;  // whose properties were shown last

    Ref<Object> m_content, m_uiPanel;
    std::vector<Ref<GivesWay>> m_givingWay;  // to the drawers
    std::vector<Ref<DescriptionMove>> m_descriptions;
    bool m_descriptionsShown = false;
    bool m_helpFollows = false;  // when the table, which covers it, has closed
    Ref<Geschoss> m_empty;       // the storey that is shown, as long as it has no rooms
    float m_below = 0;           // the window, behind the on-screen keyboard: a share of its height
    PlanHint m_roomHint, m_selectionHint;
    Started m_leaving;
};

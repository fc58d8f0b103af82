#pragma once

#include "core/GenericSingleton.h"
#include "data/Record.h"
#include "screens/room/Drawers.h"

class Projekt;
class RoomManager;

// The screen on which the rooms of a house are captured: what lies over the plan and the 3D view. It follows the state
// of the editor, and changes it by what the user touches.
class RaumController : public GenericSingleton<RaumController> {
public:
    // The house of the project, as it was left if it was shown last. Throws when it cannot be read.
    Routine ShowView(std::shared_ptr<Projekt> project);

    // Chooses a record, wherever it stands in the house, and shows its properties. The tree follows OnSelect.
    void Select(Record& record);
    Event<Ref<Record>> OnSelect;

    Ref<PropertyDrawer> Properties;
    Ref<RoomlistDrawer> Roomlist;

    void OnCreate() override;
    void OnDestroy() override;

private:
    void OpenHouse(const Projekt& project);
    void Choose(Record& record);
    void ShowState();

    std::weak_ptr<Projekt> m_project;  // shown last
    Ref<RoomManager> m_editor;
};

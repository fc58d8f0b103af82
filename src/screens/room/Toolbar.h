#pragma once

#include "engine/ui/Toggle.h"

class Button;
class RoomManager;

// The toolbar of the plan: the tools of the editor, undo, and actions for a whole storey. Shows the current tool of the
// editor.
class Toolbar : public Component {
public:
    void OnCreate() override;
    void OnLateFrame() override;
    static void Describe(Kind& kind);

private:
    struct ToolToggle;

    void ToolTapped(const ToolToggle& tool);
    void UpdateFromEditor();
    void ShowVorlage();
    void ShowBauteile(bool shown);
    void CopyFloorButtonClicked();
    void DeleteFloorButtonClicked();
    void ResetButtonClicked();

    static const ToolToggle TOOLS[];

    Ref<RoomManager> m_editor;
    Ref<Button> m_undo;
    std::optional<std::pair<int, int>> m_shown;  // tool and kind of element that were shown last
};

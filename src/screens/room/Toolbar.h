#pragma once

#include "engine/ui/Toggle.h"

class Button;
class RoomManager;

// The tools of the plan, and what can be done with a whole storey. It shows the tool that the editor has in hand.
class Toolbar : public Component {
public:
    void OnCreate() override;
    void OnLateFrame() override;
    static void Describe(Kind& kind);

private:
    struct ToolToggle;

    void ToolTapped(const ToolToggle& tool);
    void Follow();
    void ShowVorlage();
    void ShowBauteile(bool shown);
    void CopyFloorButtonClicked();
    void DeleteFloorButtonClicked();
    void ResetButtonClicked();

    static const ToolToggle TOOLS[];

    Ref<RoomManager> m_editor;
    Ref<Button> m_undo;
    std::optional<std::pair<int, int>> m_shown;  // tool, and kind of element that it places
};

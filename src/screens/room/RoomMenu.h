#pragma once

#include "ui/panels/CircularMenu.h"

class Raum;

// The radial menu of the selected room: its buttons lead to the wall lengths, or to the first window, door or heater.
// The menu closes after a tap on a button, when another room is selected, or when the user presses its ring beside the
// buttons.
class RoomMenu : public Component {
public:
    void OpenCircularMenu(vec2 pixel);
    void CloseCircularMenu();

    void OnCreate() override;
    void OnLateFrame() override;
    void OnPress(const Pointer&) override { CloseCircularMenu(); }
    bool OnStroke(const Stroke& stroke) override;  // the back key closes the menu
    static void Describe(Kind& kind) { kind.Requires<CircularMenu>(); }

private:
    void CircularMenuButtonClicked(Ref<CircularButton> button);

    Ref<CircularMenu> m_menu;
    Ref<Raum> m_room;
    std::optional<vec3> m_at;  // the point of the plan with which the menu moves
};

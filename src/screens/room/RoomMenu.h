#pragma once

#include "ui/radial/CircularMenu.h"

class Raum;

// The radial menu of the chosen room: to its wall lengths, or to the first of its windows, doors and heaters. It closes
// when the room is not chosen any more, and when what shines through its ring is pressed.
class RoomMenu : public Component {
public:
    void OpenCircularMenu(vec2 pixel);
    void CloseCircularMenu();

    void OnCreate() override;
    void OnLateFrame() override;
    void OnPress(const Pointer&) override { CloseCircularMenu(); }
    bool OnStroke(const Stroke& stroke) override;  // the back key closes it
    static void Describe(Kind& kind) { kind.Brings<CircularMenu>(); }

private:
    void CircularMenuButtonClicked(const std::string& tag);

    Ref<CircularMenu> m_menu;
    Ref<Raum> m_room;
    std::optional<vec3> m_at;  // of the plan, with which it goes along
};

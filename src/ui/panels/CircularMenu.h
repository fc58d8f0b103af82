#pragma once

#include "engine/ui/Text.h"
#include "ui/panels/CircularButton.h"

// A disc that grows into a ring of buttons, and shrinks when the user taps a button. A tap on the centre opens and
// closes it too. Each <Item> of the template is a button: the first stands below the centre, the others follow
// anticlockwise at equal angles. The open menu stays inside the window, or the part of it that `Free` returns, and is
// scaled down if it does not fit.
class CircularMenu : public Component {
public:
    bool BlockGrowAndShrink = false;  // true: the menu does not open, and only a tap on a button closes it
    std::function<Area()> Free;       // free part of the window in pixels; null: the whole window

    bool MenuClosed() const { return m_menuClosed; }  // changes at the end of the animation
    void OpenMenu();                                  // if the menu is closing, opens it afterwards
    void CloseMenu();                                 // if the menu is opening, closes it afterwards
    void OpenOrCloseMenu();                           // ignored during the animation
    vec2 Inside(vec2 pixel) const;                    // nearest position where the open menu fits into the window
    Ref<CircularButton> FindButton(std::string_view tag) const;
    void SetTitle(std::string title) { m_title->Text = std::move(title); }

    void OnCreate() override;
    void OnLateFrame() override;
    static void Describe(Kind& kind);

private:
    void AddButtons();
    void RequestOpen(bool open);
    void Fit();
    Area AvailableArea() const;
    void GrowOrShrink();
    void ShowOpen(float share);  // 0: closed, 1: open
    void Moved();

    Ref<Rect> m_outerCircle, m_innerCircle;
    Ref<Object> m_selectionCircle;  // shown in the centre while the menu is open
    Ref<Text> m_title;
    std::vector<ButtonOptions> m_items;
    std::vector<Ref<CircularButton>> m_buttons;
    bool m_menuClosed = true;
    bool m_moving = false;
    bool m_wantsOpen = false;
    glm::ivec2 m_window{0};  // size of the window for which the menu was fitted
};

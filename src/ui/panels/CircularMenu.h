#pragma once

#include "ui/panels/CircularButton.h"

// The buttons of a radial menu, at equal angles. Each <Item> of the template is a button: the first stands below the
// centre, the others follow anticlockwise.
class CircularLayer : public Component {
public:
    const std::vector<Ref<CircularButton>>& Buttons() const { return m_buttons; }
    float ButtonSize() const { return std::max(m_buttonSize.x, m_buttonSize.y); }

    void OnCreate() override;
    static void Describe(Kind& kind);

private:
    std::vector<ButtonOptions> m_circularButtons;
    vec2 m_buttonSize{100};
    std::vector<Ref<CircularButton>> m_buttons;
};

// A disc that grows into a ring of buttons, and shrinks when the user taps a button. A tap on the centre opens and
// closes it too. The open menu stays inside the window, or the part of it that `Free` returns, and is scaled down if it
// does not fit.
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
    void SetMenuValues(std::string title, std::string subtitle, std::shared_ptr<Sprite> icon = nullptr,
                       Colour iconColor = {});

    void OnCreate() override;
    void OnLateFrame() override;
    static void Describe(Kind& kind);

private:
    void RequestOpen(bool open);
    void Fit();
    Area AvailableArea() const;
    float OpenDiameter() const;  // diameter of the open menu with its buttons
    void GrowOrShrink();
    void ShowOpen(float share);  // 0: closed, 1: open
    void Moved();
    void SetAnimationSpeed(float share) { m_animationSpeed = glm::clamp(share, 0.01f, 0.25f); }

    float m_outerActive = 500, m_outerInactive = 100;  // diameters of the ring, open and closed
    float m_innerActive = 500, m_innerInactive = 100;  // diameters of the disc in the centre, open and closed
    float m_animationSpeed = 0.1f;                     // fraction of the distance per fixed step
    Ref<Rect> m_outerCircle, m_innerCircle;
    Ref<Object> m_selectionCircle;       // shown in the centre while the menu is open
    std::vector<Ref<Graphic>> m_centre;  // icon, title and subtitle
    Ref<CircularLayer> m_activeLayer;
    bool m_menuClosed = true;
    bool m_moving = false;
    bool m_wantsOpen = false;
    glm::ivec2 m_window{0};  // size of the window for which the menu was fitted
};

#pragma once

#include "ui/radial/CircularButton.h"

// The buttons of a radial menu, at equal angles. Its items are the buttons: the first stands below the centre, the
// others follow anticlockwise.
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

// A disc that grows into a ring of buttons, and shrinks again when one of them is chosen. A tap on its centre opens and
// closes it too. It stays inside the window, or the part of it that is free, smaller where that has no room for it.
class CircularMenu : public Component {
public:
    bool BlockGrowAndShrink = false;  // only a choice closes it
    std::function<Area()> Free;       // pixels; none: the window

    bool MenuClosed() const { return m_menuClosed; }  // changes when it has opened or closed completely
    void OpenMenu();                                  // or as soon as it has closed
    void CloseMenu();                                 // or as soon as it has opened
    void OpenOrCloseMenu();                           // nothing while it is still moving
    vec2 Inside(vec2 pixel) const;                    // the nearest place where the window has room for all of it
    Ref<CircularButton> FindButton(std::string_view tag) const;
    void SetMenuValues(std::string title, std::string subtitle, std::shared_ptr<Sprite> icon = nullptr,
                       Colour iconColor = {});

    void OnCreate() override;
    void OnLateFrame() override;
    static void Describe(Kind& kind);

private:
    void Want(bool open);
    void Fit();
    Area Place() const;
    float Whole() const;  // diameter with the buttons, open
    void GrowOrShrink();
    void Moved();
    void SetAnimationSpeed(float share) { m_animationSpeed = glm::clamp(share, 0.01f, 0.25f); }

    float m_outerActive = 500, m_outerInactive = 100;  // diameters of the ring, open and closed
    float m_innerActive = 500, m_innerInactive = 100;  // of the disc in the centre
    float m_animationSpeed = 0.1f;                     // share of the way, each fixed step
    Ref<Rect> m_outerCircle, m_innerCircle;
    Ref<Object> m_selectionCircle;       // in the centre, while it is open
    std::vector<Ref<Graphic>> m_centre;  // icon, title and subtitle
    Ref<CircularLayer> m_activeLayer;
    bool m_menuClosed = true;
    bool m_moving = false;
    bool m_wantsOpen = false;
    glm::ivec2 m_window{0};  // for which it was fitted
};

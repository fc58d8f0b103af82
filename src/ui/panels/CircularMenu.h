#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "ui/panels/CircularLayer.h"

// A disc that grows into a ring of buttons, and shrinks again. A tap on the centre opens and closes it. The open menu
// stays inside the window, or the part of it that `Free` returns, and is scaled down if it does not fit.
//     <CircularMenu at="400 300" activated-on-start="true">
//       <CircularLayer> <CircularButton tag="Tuer" icon="tuer" on-click="CircularMenu.CloseMenu"/> </CircularLayer>
//     </CircularMenu>
class CircularMenu : public Component {
public:
    bool BlockGrowAndShrink = false;  // true: the menu neither opens nor closes
    std::function<Area()> Free;       // free part of the window in pixels; null: the whole window

    // --- Attributes of the template
    float OuterActive = 500, OuterInactive = 0;  // diameter of the ring; closed, it has its buttons in the centre
    float InnerActive = 220, InnerInactive = 0;  // diameter of the disc in the centre, open and closed
    float AnimationSpeed = 0.1f;                 // fraction of the growth per fixed step, from 0.01 to 0.25
    bool Rotation = true;                        // whether the ring turns while it grows and shrinks
    bool IconFade = true;                        // false: the icon is also visible in the closed disc
    bool TextFade = true;                        // false: the texts in the centre appear when the menu is open
    bool ActivatedOnStart = false;               // whether the menu is open at first
    bool HideButtonsWhenClosed = true;

    bool MenuClosed() const { return m_menuClosed; }  // changes at the end of the animation
    void OpenMenu();                                  // if the menu is closing, opens it afterwards
    void CloseMenu();                                 // if the menu is opening, closes it afterwards
    void OpenOrCloseMenu();                           // ignored during the animation
    vec2 Inside(vec2 pixel) const;                    // nearest position where the open menu fits into the window

    // Shows the buttons of another layer. At first, the menu has those of the first layer in its template.
    void RegisterLayer(Ref<CircularLayer> layer);
    Ref<CircularButton> FindButton(std::string_view tag) const { return m_layer ? m_layer->FindButton(tag) : nullptr; }
    // Sets what the centre shows.
    void SetMenuValues(std::string title, std::string subtitle = "", std::shared_ptr<Sprite> icon = nullptr,
                       Colour iconColor = {});

    void OnCreate() override;
    void OnLateFrame() override;
    static void Describe(Kind& kind);

private:
    void RequestOpen(bool open);
    void Fit();
    Area AvailableArea() const;
    float OpenDiameter() const;  // of the open menu with its buttons
    void GrowOrShrink();
    void ShowCentre(bool open);
    void ShowOpen(float share);  // 0: closed, 1: open
    void Moved();

    Ref<Rect> m_outerCircle, m_innerCircle;
    Ref<Image> m_icon;
    Ref<Text> m_title, m_subtitle;
    Ref<CircularLayer> m_layer;
    bool m_menuClosed = true;
    bool m_moving = false;
    bool m_wantsOpen = false;
    glm::ivec2 m_window{0};  // size of the window for which the menu was fitted
};

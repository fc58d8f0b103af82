#pragma once

#include "engine/ui/Rect.h"

struct TabButtonProperties {
    std::string name;                        // its object is called "TabButton" and this
    int value = 0;                           // what the tab stands for
    std::string activeImage, inactiveImage;  // icons
    Colour activeImageColor, inactiveImageColor;
    Colour activeLineColor, inactiveLineColor;  // of the line below the icon
};

// A strip of tabs along the lower edge, one of which is current:
//     <TabBarController name="TabBar"/>
class TabBarController : public Component {
public:
    Event<TabButtonProperties> OnCurrentButtonChanged;
    bool BlockClick = false;  // the current tab stays

    void Initialize(const std::vector<TabButtonProperties>& properties);  // the first one becomes current
    void SetValue(int value);
    void SetLineColor(int value, Colour activeColor, Colour inactiveColor);
    void ActivateNextButton();  // after the last one comes the first

    static void Describe(Kind& kind) { kind.Brings<Rect>(); }

private:
    struct Tab {
        TabButtonProperties Properties;
        Ref<Object> Button;
    };
    int IndexOf(int value) const;
    void Select(int index);
    void Paint(int index) const;

    std::vector<Tab> m_tabs;
    int m_current = -1;
};

#pragma once

#include "engine/ui/Rect.h"

struct TabButtonProperties {
    std::string name;                        // the tab's object is named "TabButton" + name
    int value = 0;                           // identifies the tab
    std::string activeImage, inactiveImage;  // names of icons
    Colour activeImageColor, inactiveImageColor;
    Colour activeLineColor, inactiveLineColor;  // colours of the line below the icon
};

// A row of tabs along the lower edge, one of which is selected:
//     <TabBarController name="TabBar"/>
class TabBarController : public Component {
public:
    Event<TabButtonProperties> OnCurrentButtonChanged;
    bool BlockClick = false;  // true: no other tab can be selected

    void Initialize(const std::vector<TabButtonProperties>& properties);  // selects the first tab
    void SetValue(int value);
    void SetLineColor(int value, Colour activeColor, Colour inactiveColor);
    void ActivateNextButton();  // selects the next tab or, after the last one, the first

    static void Describe(Kind& kind) { kind.Requires<Rect>(); }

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

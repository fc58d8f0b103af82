#pragma once

#include "engine/ui/Rect.h"
#include "ui/controls/FieldProperty.h"

struct TabButtonProperties {
    std::string name;                        // the tab's object is named "TabButton" + name
    FieldValue value;                        // identifies the tab, such as an enumerator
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
    void SetValue(const FieldValue& value);
    void SetLineColor(const FieldValue& value, Colour activeColor, Colour inactiveColor);
    void ActivateNextButton();  // selects the next tab or, after the last one, the first

    static void Describe(Kind& kind) { kind.Requires<Rect>(); }

private:
    struct Tab {
        TabButtonProperties Properties;
        Ref<Object> Button;
    };
    int IndexOf(const FieldValue& value) const;
    void Select(int index);
    void Paint(int index) const;

    std::vector<Tab> m_tabs;
    int m_current = -1;
};

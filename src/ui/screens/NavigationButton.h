#pragma once

#include "engine/ui/Button.h"
#include "ui/screens/NavigationItem.h"

// A button of the navigation bar: an icon, a caption, or both.
class NavigationButton : public Component {
public:
    Event<> OnNavigationButtonClicked;
    NavigationItem_Data::ItemPosition Position =
        NavigationItem_Data::ItemPosition::Left;  // side of the button to which icon and caption are aligned
    float Inset = 15;                             // distance of an icon without caption from the edge of the button

    void SetContent(const std::string& icon, vec2 iconSize, const I18n_String& caption);
    void SetBackgroundColor(Colour color);

    void OnCreate() override;
    static void Describe(Kind& kind);

private:
    void Clicked();
};

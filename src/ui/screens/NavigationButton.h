#pragma once

#include "engine/ui/Button.h"
#include "ui/screens/NavigationItem.h"

// A button of the navigation bar: an icon, a caption, or both.
class NavigationButton : public Component {
public:
    Event<> OnNavigationButtonClicked;
    NavigationItem_Data::ItemPosition Position =
        NavigationItem_Data::ItemPosition::Left;  // its icon keeps to this side
    float Inset = 15;                             // of an icon without caption, from that side

    void SetContent(const std::string& icon, vec2 iconSize, const I18n_String& caption);
    void SetBackgroundColor(Colour color);

    void OnCreate() override;
    static void Describe(Kind& kind);

private:
    void Clicked();
};

#pragma once

#include "ui/screens/ViewController.h"

// The strip at the top of a container: title and buttons of the screen that is shown. Viewers that lie over a scene
// have one of their own in their template.
class NavigationBar : public Component {
public:
    Event<> OnBackButtonClicked, OnNextButtonClicked, OnLeftButtonClicked, OnRightButtonClicked;
    Event<std::string> OnCustomButtonClicked;  // with the data of the item

    void SetNavigationItems(const ViewController& screen);
    void SetNavigationTitle(const I18n_String& title);
    float Height() const { return Get<Rect>()->Height(); }

    void OnCreate() override;
    void OnRectChange() override { PlaceTitle(); }
    static void Describe(Kind& kind);

private:
    void ShowCustomItem(const NavigationItem_Data& item, Colour ground);
    void PlaceTitle();

    std::vector<Ref<Object>> m_customItems;
};

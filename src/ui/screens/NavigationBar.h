#pragma once

#include "ui/screens/ViewController.h"

// The bar at the upper edge of a container, with title and buttons of the topmost screen. Viewers that lie over a scene
// have a NavigationBar in their own template.
class NavigationBar : public Component {
public:
    Event<> OnBackButtonClicked, OnNextButtonClicked, OnLeftButtonClicked, OnRightButtonClicked;
    Event<std::string> OnCustomButtonClicked;  // with NavigationItem_Data::Data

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

#pragma once

#include "screens/check/Page.h"
#include "ui/screens/TabBarController.h"

class EnergyCheck;
class ScrollView;

// The pages of the energy check: a column of their buttons at the right edge, and the page that is open beside it. It
// slides towards where the state of the screen wants it, and leaves the house the rest of the window. Without 3D
// capture it covers the whole screen.
class SidePanel : public Component {
public:
    void Follow();  // the state has changed
    void Jump();    // where it belongs, at once

    PageGroup& Group(SceneMode mode) const;
    Ref<Page> Current() const { return m_page; }  // also while it slides away

    void OnCreate() override;
    void OnRectChange() override;
    static void Describe(Kind& kind) { kind.Brings<Rect>(); }

private:
    void AddButton();
    void ShowButtons();
    void ShowPage(Ref<Page> page);
    bool IsOpen() const;   // or on its way there
    float Target() const;  // how far it is shifted to the right when it has arrived
    void Go();
    void Place(float shift);

    Ref<EnergyCheck> m_check;
    Ref<Page> m_page;
    Ref<Rect> m_buttons;
    Ref<TabBarController> m_tabs;
    float m_shift = 0;
};

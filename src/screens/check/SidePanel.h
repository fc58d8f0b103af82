#pragma once

#include "screens/check/Page.h"
#include "ui/screens/TabBarController.h"

class EnergyCheck;
class ScrollView;

// The panel at the right edge of the energy check: a column of page buttons, and the open page beside it. The panel
// slides in and out as EnergyCheck's state demands, and leaves the rest of the window to the house. Without 3D capture
// it covers the whole screen.
class SidePanel : public Component {
public:
    void UpdateFromState();  // call after a change of EnergyCheck's state
    void Jump();             // moves to the resting position without a slide

    PageGroup& Group(SceneMode mode) const;
    Ref<Page> Current() const { return m_page; }  // the open page, also while it slides out

    void OnCreate() override;
    void OnRectChange() override;
    static void Describe(Kind& kind) { kind.Requires<Rect>(); }

private:
    void AddButton();
    void ShowButtons();
    void ShowPage(Ref<Page> page);
    bool IsOpen() const;   // true as soon as the panel begins to open
    float Target() const;  // shift to the right at which the panel comes to rest
    void SlideToTarget();
    void SetShift(float shift);

    Ref<EnergyCheck> m_check;
    Ref<Page> m_page;
    Ref<Rect> m_buttons;
    Ref<TabBarController> m_tabs;
    float m_shift = 0;
};

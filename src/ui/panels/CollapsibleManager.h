#pragma once

#include "ui/panels/CollapsiblePanel.h"

// Stacks panels that open and close: those below one move in step with it. It is as high as all of them.
class CollapsibleManager : public Component {
public:
    float ExtraHeight = 0;  // below the last panel

    void ResetPositions(bool animated);  // after panels were shown, hidden or changed by code
    // Moves a panel to the end of the order, and returns it; none for a wrong index.
    Ref<CollapsiblePanel> RemoveAtIndex(int index);

    void OnCreate() override;
    static void Describe(Kind& kind);

private:
    void PanelChanges(Ref<CollapsiblePanel> panel);
    void Stack(float share);
    void Move(const CollapsiblePanel& panel, float y, float share);
    void PanelMoved();
    void Block(bool blocked);

    std::vector<Ref<CollapsiblePanel>> m_panels;  // from the top
    int m_moving = 0;
};

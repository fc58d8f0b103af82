#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Rect.h"

// A panel that its title button opens and closes. `Collapsed` means folded out: the panel is open.
class CollapsiblePanel : public Component {
public:
    float CollapsedHeight = 160;   // open
    float ClosedHeight = 40;       // the title only
    float AnimationSpeed = 0.05f;  // share of the way, each fixed step
    Ref<Button> TriggerButton;
    bool BlockCollapse = false;   // the owner keeps it as it is
    bool BlockAnimation = false;  // panels are moving

    Event<Ref<CollapsiblePanel>> OnChangeStarted;  // with its new state set

    void SetPanel(bool visible, bool collapsed);  // at once
    bool Visible() const { return m_visible; }
    bool Collapsed() const { return m_collapsed; }
    float Height() const;  // that it has, or will have when it has stopped changing

    void OnCreate() override;
    static void Describe(Kind& kind);

private:
    void TitleClicked();

    bool m_visible = true;
    bool m_collapsed = true;
};

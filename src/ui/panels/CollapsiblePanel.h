#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Rect.h"

// A title button that collapses and expands the rows below. Whatever lies below the panel moves along, if a layout
// places both.
class CollapsiblePanel : public Component {
public:
    float AnimationSpeed = 0.05f;  // fraction of the distance per fixed step
    Ref<Button> TriggerButton;

    void SetOpen(bool open);  // without animation

    void OnCreate() override;
    static void Describe(Kind& kind);

private:
    float Height() const;  // current height or, during an animation, the final one
    void Rest();
    void TitleClicked();
    void TurnArrow();

    bool m_open = true;
};

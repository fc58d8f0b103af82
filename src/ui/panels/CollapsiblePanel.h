#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Rect.h"

// Rows that stand in a layout below a title button, which folds them away and out again. What lies below the panel
// moves in step with it, if a layout places both.
class CollapsiblePanel : public Component {
public:
    float AnimationSpeed = 0.05f;  // share of the way, each fixed step
    Ref<Button> TriggerButton;

    void SetOpen(bool open);  // at once

    void OnCreate() override;
    void OnActivate() override { SetOpen(m_open); }
    void OnChildren() override;  // it stays as high as its rows
    static void Describe(Kind& kind);

private:
    float Height() const;  // that it has, or will have when it has stopped moving
    void TitleClicked();
    void TurnArrow();

    bool m_open = true;
};

#pragma once

#include "engine/ui/Rect.h"
#include "screens/check/EnergyCheck.h"

// The controls of SceneMode::Kamera: a box at the right edge with a button for each view (Extras), and the panel of the
// selected view over the house. The box slides out of the window, except for one button, and back.
class ExtrasPanel : public Component {
public:
    void Show(Extras extra);

    void OnCreate() override;
    void OnActivate() override;
    static void Describe(Kind& kind) { kind.Requires<Rect>(); }

private:
    void SetShift(float shift);
    float SlideDistance() const;  // distance between the open and the closed box

    Ref<Rect> m_box;
};

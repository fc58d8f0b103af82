#pragma once

#include "engine/ui/Rect.h"
#include "screens/check/EnergyCheck.h"

// What the camera mode offers, and what lies over the house for it: the summary, the buttons of free flight, the frame
// rate of the presentation. Its box at the right edge slides away, but for one button, and back.
class ExtrasPanel : public Component {
public:
    void Show(Extras extra);

    void OnCreate() override;
    void OnActivate() override;
    static void Describe(Kind& kind) { kind.Brings<Rect>(); }

private:
    void Place(float shift);
    float Way() const;  // from open to closed

    Ref<Rect> m_box;
};

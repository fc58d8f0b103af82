#pragma once

#include "screens/check/AnimatedPanel.h"
#include "screens/check/EnergyCheck.h"
#include "ui/panels/ButtonPanel.h"

// The controls of SceneMode::Kamera: an AnimatedPanel with a button for each view (Extras), and the panel of the
// selected view over the house.
class ExtrasPanel : public Component {
public:
    void Show(Extras extra);

    void OnCreate() override;
    void OnActivate() override { m_panel->ShowPanel(false); }
    static void Describe(Kind& kind) { kind.Requires<Rect>(); }

private:
    Ref<AnimatedPanel> m_panel;
    Ref<ButtonPanel> m_buttons;
};

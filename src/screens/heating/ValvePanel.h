#pragma once

#include "engine/ui/Rect.h"
#include "model/heating/Heizung.h"

// The valves of a heater: one tab for the supply valve and one for the return valve.
class ValvePanel : public Component {
public:
    void SelectTab(const Heizung& heater);  // opens the tab of the valve that can be preset

    void OnCreate() override;
    static void Describe(Kind& kind) { kind.Requires<Rect>(); }
};

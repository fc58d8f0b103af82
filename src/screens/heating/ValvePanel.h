#pragma once

#include "engine/ui/Rect.h"
#include "model/heating/Heizung.h"

// The valves of a heater: a tab for that of the supply and one for that of the return, each with rows of its own.
class ValvePanel : public Component {
public:
    void Begin(const Heizung& heater);  // with the valve that can be preset

    void OnCreate() override;
    static void Describe(Kind& kind) { kind.Brings<Rect>(); }
};

#pragma once

#include "model/heating/Heizkreis.h"
#include "screens/room/PropertyViewController.h"

// The data of a heating circuit: longest run, flow temperature, mixing valve and pump.
class CircuitDataViewController : public PropertyViewController {
public:
    static constexpr const char* View = "RaumViews/CircuitDataView";
    void Initialize(Heizkreis& circuit);
};

#pragma once

#include "model/heating/Heizkreis.h"
#include "screens/room/PropertyViewController.h"

// The data of a heating circuit: its length, the temperature of its water and its pump.
class CircuitDataViewController : public PropertyViewController {
public:
    static constexpr const char* View = "RaumViews/CircuitDataView";
    void Initialize(Heizkreis& circuit);
};

#pragma once

#include "model/heating/Heizkreis.h"
#include "screens/room/PropertyViewController.h"

// The property page of a heating circuit.
class CircuitDataViewController : public PropertyViewController {
public:
    static constexpr const char* View = "RaumViews/CircuitDataView";
    void Initialize(Heizkreis& circuit);
};

#pragma once

#include "model/heating/Heizkreispumpe.h"
#include "screens/room/PropertyViewController.h"

// The data of a pump, which the user takes from the pump catalogue.
class PumpDataViewController : public PropertyViewController {
public:
    static constexpr const char* View = "RaumViews/PumpDataView";
    void Initialize(Heizkreispumpe& pump);
};

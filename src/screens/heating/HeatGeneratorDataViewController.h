#pragma once

#include "model/heating/Waermeerzeuger.h"
#include "screens/room/PropertyViewController.h"

// The data of the heat generator, and the type of heating system that it supplies.
class HeatGeneratorDataViewController : public PropertyViewController {
public:
    static constexpr const char* View = "RaumViews/HeatGeneratorDataView";
    void Initialize(Waermeerzeuger& generator);
};

#pragma once

#include "model/heating/Heizung.h"
#include "screens/room/PropertyViewController.h"

// The data of a heater: a radiator, or the floor heating of a room.
class HeatingDataViewController : public PropertyViewController {
public:
    static constexpr const char* View = "RaumViews/HeatingDataView";
    void Initialize(Heizung& heater);
};

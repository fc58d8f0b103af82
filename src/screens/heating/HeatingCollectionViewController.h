#pragma once

#include "model/Raum.h"
#include "ui/screens/NavigationController.h"

// Lists the heaters of a room. A tap on a heater opens its data.
class HeatingCollectionViewController : public ViewController {
public:
    static constexpr const char* View = "RaumViews/HeatingCollectionView";
    void Initialize(Raum& room);
};

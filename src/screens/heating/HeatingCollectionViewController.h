#pragma once

#include "model/Raum.h"
#include "ui/screens/NavigationController.h"

// The heaters of a room, each leading to its data.
class HeatingCollectionViewController : public ViewController {
public:
    static constexpr const char* View = "RaumViews/HeatingCollectionView";
    void Initialize(Raum& room);
};

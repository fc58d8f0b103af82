#pragma once

#include "model/Wand.h"
#include "screens/room/PropertyViewController.h"

// The data of a wall. Its length is changed on the plan.
class WallDataViewController : public PropertyViewController {
public:
    static constexpr const char* View = "RaumViews/WallDataView";
    void Initialize(Wand& wall) { Edit(wall, {"Wand", "Wall"}); }
};

#pragma once

#include "model/heating/Verteiler.h"
#include "screens/room/PropertyViewController.h"

// The data of a manifold: number of heaters, inner diameter and length of the feed pipe.
class ManifoldDataViewController : public PropertyViewController {
public:
    static constexpr const char* View = "RaumViews/ManifoldDataView";
    void Initialize(Verteiler& manifold) { Edit(manifold, manifold.Bezeichnung); }
};

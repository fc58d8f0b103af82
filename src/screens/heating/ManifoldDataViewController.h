#pragma once

#include "model/heating/Verteiler.h"
#include "screens/room/PropertyViewController.h"

// The data of a manifold.
class ManifoldDataViewController : public PropertyViewController {
public:
    static constexpr const char* View = "RaumViews/ManifoldDataView";
    void Initialize(Verteiler& manifold) { Edit(manifold, manifold.Bezeichnung); }
};

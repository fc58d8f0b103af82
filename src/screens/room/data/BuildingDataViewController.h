#pragma once

#include "model/Geschoss.h"
#include "screens/room/PropertyViewController.h"

// The typical building that the house is taken for, and its year of construction.
class BuildingDataViewController : public PropertyViewController {
public:
    static constexpr const char* View = "RaumViews/BuildingDataView";
    void Initialize(Haus& house);

protected:
    void Update() override;

private:
    Ref<Haus> m_haus;
};

// A storey has nothing to fill in.
class FloorDataViewController : public PropertyViewController {
public:
    static constexpr const char* View = "RaumViews/FloorDataView";
    void Initialize(Geschoss& storey) { Edit(storey, {"Etage", "Floor"}); }
};

#pragma once

#include "model/Geschoss.h"
#include "screens/room/PropertyViewController.h"

// The data of the building: its year of construction, and the entry of the building typology that fits best.
class BuildingDataViewController : public PropertyViewController {
public:
    static constexpr const char* View = "RaumViews/BuildingDataView";
    void Initialize(Haus& house);

protected:
    void Update() override;

private:
    Ref<Haus> m_haus;
};

// The screen of a storey, which has no values to enter.
class FloorDataViewController : public PropertyViewController {
public:
    static constexpr const char* View = "RaumViews/FloorDataView";
    void Initialize(Geschoss& storey) { Edit(storey, {"Etage", "Floor"}); }
};

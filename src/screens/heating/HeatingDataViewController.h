#pragma once

#include "model/heating/Heizung.h"
#include "screens/shared/PropertyViewController.h"

// The data of a heater: a radiator, or the floor heating of a room.
class HeatingDataViewController : public PropertyViewController {
public:
    static constexpr const char* View = "RaumViews/HeatingDataView";
    void Initialize(Heizung& heater);

protected:
    void Update() override;

private:
    void ChangeArt(Radiatortyp art);

    Ref<Heizung> m_heizung;
};

#pragma once

#include "model/heating/Heizkreispumpe.h"
#include "screens/shared/PropertyViewController.h"

// The data of a pump, which come from the catalogue.
class PumpDataViewController : public PropertyViewController {
public:
    static constexpr const char* View = "RaumViews/PumpDataView";
    void Initialize(Heizkreispumpe& pump);

protected:
    void Update() override;

private:
    Ref<Heizkreispumpe> m_pumpe;
};

#pragma once

#include "model/heating/Heizkreis.h"
#include "screens/shared/PropertyViewController.h"

// The data of a heating circuit: its length, the temperature of its water and its pump.
class CircuitDataViewController : public PropertyViewController {
public:
    static constexpr const char* View = "RaumViews/CircuitDataView";
    void Initialize(Heizkreis& circuit);

protected:
    void Update() override;

private:
    Ref<Heizkreis> m_heizkreis;
};

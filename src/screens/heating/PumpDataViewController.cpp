#include "screens/heating/PumpDataViewController.h"

#include "engine/ui/Button.h"
#include "screens/heating/PumpenFilter.h"
#include "screens/room/PropertyScreens.h"

static const PropertyScreen<PumpDataViewController, Heizkreispumpe> PUMP;

void PumpDataViewController::Initialize(Heizkreispumpe& pump) {
    Find<Button>("ButtonKatalog")->OnClick.Add(this, [this, &pump] { PumpenFilter::Open(*this, pump); });
    Edit(pump, {"Pumpe", "Pump"});
}

#include "screens/heating/HeatingDataViewController.h"

#include "screens/heating/ValvePanel.h"
#include "screens/room/PropertyScreens.h"

static const PropertyScreen<HeatingDataViewController, Heizung> HEATER;

void HeatingDataViewController::Initialize(Heizung& heater) {
    Find<ValvePanel>("Ventile")->SelectTab(heater);
    Edit(heater, heater.Bezeichnung);
}

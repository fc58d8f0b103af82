#include "screens/heating/HeatingDataViewController.h"

#include "screens/heating/ValvePanel.h"
#include "screens/room/PropertyScreens.h"

static const PropertyScreen<HeatingDataViewController, Heizung> HEATER;

void HeatingDataViewController::Initialize(Heizung& heater) {
    Find<ValvePanel>("Ventile")->Begin(heater);
    Edit(heater, heater.Bezeichnung);
}

#pragma once

#include "engine/scene/Object.h"
#include "model/heating/Heizung.h"

// The fields that a heater and the templates of new ones have in common. Each screen has them in panels of the same
// names.
namespace HeaterFields {

void BindMasse(Component& screen, Heizung& heater);      // the sizes of each kind of radiator
void BindFussboden(Component& panel, Heizung& heater);   // what a floor heating is made of
void BindAnschluss(Component& screen, Heizung& heater);  // its circuit, and how far from the pump it is
void ShowArt(Component& screen, const Heizung& heater);  // picture and sizes of its kind

}

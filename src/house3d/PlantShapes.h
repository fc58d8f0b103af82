#pragma once

#include "house3d/HouseShapes.h"

// The corner where the heating stands: boiler, store, meter and pump side by side, seen from the street side.
void DrawPlant(HouseParts& parts);

#pragma once

#include "house3d/HouseShapes.h"

// Draws a corner of the boiler room: boiler, hot water tank, gas meter and pump, side by side as seen from the street.
void DrawPlant(HouseParts& parts);

#pragma once

#include "house3d/HouseShapes.h"

// Draws the roof of a house, with gables, chimney, windows and solar modules; `walls` is the material of the gables.
// Each wing has a roof of its own. Where the roofs intersect, the depth test produces the valleys.
void DrawRoof(const HouseLook& look, const Faces::MaterialPtr& walls, HouseParts& parts);

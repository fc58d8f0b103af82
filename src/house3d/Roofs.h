#pragma once

#include "house3d/HouseShapes.h"

// The roof of a house, with gables, chimney and solar modules. `walls` is what its gables are made of. Each wing has a
// roof of its own, and they run into each other: drawing finds the valleys.
void DrawRoof(const HouseLook& look, const Faces::Coat& walls, HouseParts& parts);

#pragma once

#include "house3d/HouseShapes.h"

// What moves with the ground: terraces down to the lawn, path, letter boxes and pond.
void DrawGarden(const HouseLook& look, HouseParts& parts);

// The buildings at both ends, or the places where they could stand.
void DrawNeighbours(const HouseLook& look, HouseParts& parts);

// How far the lawn lies below the ground at the house.
constexpr float LAWN_BELOW = 2.1f;

// What is the same around every house, on a lawn at height 0.
struct Landscape {
    Faces Near;  // the lawn on which shadows fall
    Faces Far;   // its rest, with trees and street
    Faces Haze;  // lies over it and hides its end
    Faces Sky;

    Landscape();
};

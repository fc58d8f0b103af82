#pragma once

#include "house3d/HouseShapes.h"

// What moves with the ground: terraces down to the lawn, path, letter boxes and pond.
void DrawGarden(const HouseLook& look, HouseParts& parts);

// The buildings at both ends, or the places where they could stand.
void DrawNeighbours(const HouseLook& look, HouseParts& parts);

// The wall that a neighbour covers, from the street on, with the handle at the end of what it covers.
class CoveredSide {
public:
    CoveredSide(const HouseLook& look, NebengebaeudeTyp neighbour);

    float End(float share) const { return m_from + m_length * share; }
    vec3 HandleAt(float share) const { return {End(share), m_height, m_beside}; }
    float ShareAt(const Ray& ray) const;  // where the ray meets the height of the handle; can be more than all

private:
    float m_from, m_length, m_height, m_beside;
};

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

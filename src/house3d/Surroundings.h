#pragma once

#include "house3d/HouseShapes.h"

// Draws what depends on the height of the ground at the house: terraces down to the lawn, path, letter boxes and pond.
void DrawGarden(const HouseLook& look, HouseParts& parts);

// Draws the neighbouring buildings on both sides, or the places where they could stand.
void DrawNeighbours(const HouseLook& look, HouseParts& parts);

// The side of the house that a neighbouring building covers, from the street on. Shares of the side run from 0 to 1;
// the handle lies at the end of the neighbour.
class CoveredSide {
public:
    CoveredSide(const HouseLook& look, NebengebaeudeTyp neighbour);

    float End(float share) const { return m_from + m_length * share; }
    vec3 HandleAt(float share) const { return {End(share), m_height, m_beside}; }
    float ShareAt(const Ray& ray) const;  // where the ray hits the plane of the handle; can be outside 0 to 1

private:
    float m_from, m_length, m_height, m_beside;
};

// How far the lawn lies below the ground at the house.
constexpr float LAWN_BELOW = 2.1f;

// The landscape, which is the same for every house. Its lawn is at height 0.
struct Landscape {
    Faces Near;  // the lawn on which shadows fall
    Faces Far;   // the lawn beyond, with trees and street
    Faces Haze;  // lies over the far lawn and hides its end
    Faces Sky;

    Landscape();
};

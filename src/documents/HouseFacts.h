#pragma once

#include <string>
#include <vector>

#include "plan/Plan.h"

class Haus;

// The key data of a house in printed documents.
struct HouseFacts {
    static HouseFacts Of(const Haus& house);
    void Measure(const std::vector<PlanRoom>& groundFloor);

    std::string Gebaeudetyp, Baualter;
    int Baujahr = 0, Geschosse = 0;
    Decimal Breite, Laenge;  // in metres, between the outer faces of the walls
    Decimal Umfang;          // in metres, the sum of all outer walls without their corners
};

#pragma once

#include <string>
#include <vector>

#include "plan/Plan.h"

class Haus;

// What documents say about a house.
struct HouseFacts {
    static HouseFacts Of(const Haus& house);
    void Measure(const std::vector<PlanRoom>& groundFloor);

    std::string Gebaeudetyp, Baualter;
    int Baujahr = 0, Geschosse = 0;
    Decimal Breite, Laenge;  // from outer face to outer face
    Decimal Umfang;          // the lengths of all outer walls
};

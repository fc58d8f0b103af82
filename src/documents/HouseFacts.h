#pragma once

#include <string>
#include <vector>

#include "plan/Plan.h"

// What documents say about a house.

struct RoomFacts {
    std::string Geschoss, Name;
    int Nummer = 0, Temperatur = 0;  // in °C
    double Luftwechselrate = 0;      // an hour
};

class Haus;

struct HouseFacts {
    static HouseFacts Of(const Haus& house);
    void Measure(const std::vector<PlanRoom>& groundFloor);

    std::string Gebaeudetyp, Baualter;
    int Baujahr = 0, Geschosse = 0;
    Decimal Breite, Laenge;  // from outer face to outer face
    Decimal Umfang;          // the lengths of all outer walls
    std::vector<RoomFacts> Raeume;
};

#pragma once

#include <limits>

#include "base/I18n.h"

// The least or the most that the user can enter. What lies beyond becomes this, or where `KeepsOld` says so the value
// stays as it was, and the user reads why.
struct Limit {
    double Value;
    I18n_String Why{};
    bool KeepsOld = false;
};

struct Limits {
    Limit Least{0, {"Werte kleiner als 0 sind nicht erlaubt!", "Values below 0 are not allowed!"}};
    Limit Most{std::numeric_limits<double>::infinity()};

    const Limit* BrokenBy(double entered) const {
        return entered < Least.Value ? &Least : entered > Most.Value ? &Most : nullptr;
    }
};

// In metres, wherever a house is captured.
inline const Limits WALL_LENGTH{
    {0.01, {"Die Wand muss länger als 0 cm sein!", "The wall must be longer than 0 cm!"}, true}};
inline const I18n_String ROOM_HEIGHTS{"Möglich sind hier Werte von 0,5 bis 50 m.",
                                      "Values from 0,5 to 50 m are possible here."};
inline const Limits ROOM_HEIGHT{{0.5, ROOM_HEIGHTS, true}, {50, ROOM_HEIGHTS, true}};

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

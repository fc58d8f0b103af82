#pragma once

#include <limits>

#include "base/I18n.h"

// Minimum or maximum for a number that the user types. A number beyond it is replaced by the limit, or with KeepsOld by
// the old value. Room capture and the energy check show the reason; the project screens do not.
struct Limit {
    double Value;
    I18n_String Why{};
    bool KeepsOld = false;
};

struct Limits {
    Limit Minimum{0, {"Werte kleiner als 0 sind nicht erlaubt!", "Values below 0 are not allowed!"}};
    Limit Maximum{std::numeric_limits<double>::infinity()};

    const Limit* BrokenBy(double entered) const {
        return entered < Minimum.Value ? &Minimum : entered > Maximum.Value ? &Maximum : nullptr;
    }
};

// For typed lengths of walls, in metres.
inline const Limits WALL_LENGTH{
    {0.01, {"Die Wand muss länger als 0 cm sein!", "The wall must be longer than 0 cm!"}, true}};

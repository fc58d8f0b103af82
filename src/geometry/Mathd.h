#pragma once

#include "geometry/Vector3d.h"

// Exact arithmetic that decimals do not bring along.
namespace Mathd {

// To 15 digits; of a negative number it throws std::overflow_error.
Decimal Sqrt(const Decimal& value);
inline Decimal Clamp(const Decimal& value, const Decimal& min, const Decimal& max) {
    return value < min ? min : value > max ? max : value;
}
inline Decimal Clamp01(const Decimal& value) { return Clamp(value, 0.0_d, 1); }

}

#pragma once

#include "geometry/Vector3d.h"

// Exact arithmetic that decimals do not bring along.
namespace Mathd {

// To 15 digits; of a negative number it throws std::overflow_error.
Decimal Sqrt(const Decimal& value);

}

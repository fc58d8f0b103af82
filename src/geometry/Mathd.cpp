#include "geometry/Mathd.h"

#include <cmath>

Decimal Mathd::Sqrt(const Decimal& value) { return Decimal(std::sqrt(double(value))); }

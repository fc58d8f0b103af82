#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "base/Decimal.h"

// Numbers as texts and back, for the whole app.
namespace Numbers {

// For the database and files: decimal point, the fewest digits that give the same number again.
std::string Stored(double value);
std::string Stored(float value);

// For the user: German, with a decimal comma and without groups. The format says how many digits stand there at least
// (0) and at most (#), and what follows: "0.00", "0.##", "0", "0.00m".
std::string DoubleToString(double value, std::string_view format);

// A stored text as programs of this user expect it: with the decimal mark of their own locale.
std::string ForUser(std::string stored);
inline std::string UserMark;  // overrides that of the system's settings

// Reads what any of the above has written, and typed numbers: the last point or comma is the decimal mark, those of the
// other kind before it separate groups. For double, float, Decimal and int.
template <class T>
std::optional<T> Parse(std::string_view text);

}

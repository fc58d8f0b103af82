#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "base/Decimal.h"

// Converts numbers to texts and back, for the whole app.
namespace Numbers {

// Text for the database and files: with a decimal point, and the fewest digits that are read back as the same number.
std::string Stored(double value);
std::string Stored(float value);

// Text for the user, with a decimal comma and without thousands separators. After the point of the format, 0 stands for
// a decimal place that is always written, # for one that is dropped if it is a trailing zero: "0.00", "0.##", "0". A
// unit may follow: "0.00m".
std::string DoubleToString(double value, std::string_view format);

// Replaces the decimal point of a stored number by the decimal separator of the system locale, as other programs of the
// user expect it.
std::string WithSystemSeparator(std::string stored);
inline std::string SeparatorOverride;  // decimal separator for WithSystemSeparator; empty: the one of the system locale

// Parses stored and typed numbers. The last point or comma is the decimal separator; before it, the other of the two
// signs may separate thousands. T is double, float, Decimal or int.
template <class T>
std::optional<T> Parse(std::string_view text);

}

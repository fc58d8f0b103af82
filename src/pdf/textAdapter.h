#pragma once

#include <string>
#include <string_view>

#include "pdf/Predefined.h"

// Measures, truncates and encodes texts for documents. The standard fonts end at character 255: characters above, such
// as the euro sign, are left out and have no width.
namespace textAdapter {

int wordWeight(std::string_view text, int size, predefinedFont font);  // the width in points
// Truncates a text that is wider than `space`, and replaces the last three letters by dots. The result can be slightly
// wider than `space`.
std::string cropWord(std::string_view text, int size, predefinedFont font, int space);
// Truncates a text that is wider than `space`, and adds three dots. The result fits into `space`, unless the dots alone
// are wider.
std::string fitText(std::string_view text, int size, predefinedFont font, int space);

std::string checkText(std::string_view text);  // escapes a text for a PDF string in parentheses
std::string encodeHEX(std::string_view text);  // hexadecimal digits of the text in Latin-1

}

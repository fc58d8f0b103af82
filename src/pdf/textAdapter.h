#pragma once

#include <string>
#include <string_view>

#include "pdf/Predefined.h"

// Texts as documents need them. The standard fonts end at character 255: what lies above, such as the euro sign, is
// left out and has no width.
namespace textAdapter {

int wordWeight(std::string_view text, int size, predefinedFont font);  // its width in points
// The text, or as much of it as fits, with three dots. The dots are not measured.
std::string cropWord(std::string_view text, int size, predefinedFont font, int space);
// The same where something else stands behind it: nothing passes the space.
std::string fitText(std::string_view text, int size, predefinedFont font, int space);

std::string checkText(std::string_view text);  // to stand between parentheses
std::string encodeHEX(std::string_view text);

}

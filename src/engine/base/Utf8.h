#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Utf8 {

std::optional<char32_t> TakeLetter(std::string_view& text);  // the first one; none for a byte that is no part of any
int CountLetters(std::string_view text);

// Text from outside, such as the clipboard or the name of a file: what is no UTF-8 is read as Latin-1.
std::string Read(std::string text);
std::string FromLatin(std::string_view latin);
std::string ToLatin(std::string_view text, std::string_view unknown = "");  // what stands for letters that it lacks

}

#pragma once

#include <string>
#include <string_view>

namespace Utf8 {

// Text from outside, such as the clipboard or the name of a file: what is no UTF-8 is read as Latin-1.
std::string Read(std::string text);
std::string FromLatin(std::string_view latin);

}

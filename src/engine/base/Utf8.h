#pragma once

#include <optional>
#include <string>
#include <string_view>

// Decodes UTF-8, and converts between UTF-8 and Latin-1.
namespace Utf8 {

// Removes the first code point from a text, which must not be empty, and returns it. If the text begins with invalid
// UTF-8, removes one byte and returns none.
std::optional<char32_t> TakeLetter(std::string_view& text);
int CountLetters(std::string_view text);  // code points; an invalid byte counts as one

// Returns a text of unknown encoding, such as a file name or the clipboard's content, as UTF-8. A text that is not
// valid UTF-8 is taken for Latin-1.
std::string Read(std::string text);
std::string FromLatin(std::string_view latin);
// Letters that Latin-1 lacks are replaced by `unknown`.
std::string ToLatin(std::string_view text, std::string_view unknown = "");

}

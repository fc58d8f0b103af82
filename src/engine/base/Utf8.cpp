#include "engine/base/Utf8.h"

namespace {

// How many bytes the letter at the beginning has; none if there is no whole one.
std::size_t FirstLetter(std::string_view text) {
    constexpr char32_t LEAST[] = {0, 0, 0x80, 0x800, 0x10000}, MOST = 0x10FFFF;  // by the number of bytes
    const unsigned char first = text.front();
    if (first < 0x80) return 1;
    const std::size_t bytes = first >= 0xF0 ? 4 : first >= 0xE0 ? 3 : 2;
    if (first < 0xC0 || first >= 0xF8 || bytes > text.size()) return 0;
    char32_t letter = first & (0x7F >> bytes);
    for (const unsigned char next : text.substr(1, bytes - 1)) {
        if ((next & 0xC0) != 0x80) return 0;
        letter = letter << 6 | (next & 0x3F);
    }
    const bool isHalf = letter >= 0xD800 && letter < 0xE000;  // of one in UTF-16
    return letter >= LEAST[bytes] && letter <= MOST && !isHalf ? bytes : 0;
}

}

std::string Utf8::Read(std::string text) {
    for (std::string_view rest = text; !rest.empty();) {
        const std::size_t bytes = FirstLetter(rest);
        if (bytes == 0) return FromLatin(text);
        rest.remove_prefix(bytes);
    }
    return text;
}

std::string Utf8::FromLatin(std::string_view latin) {
    std::string text;
    for (const unsigned char c : latin) {
        if (c < 0x80)
            text += char(c);
        else
            text.append({char(0xC0 | c >> 6), char(0x80 | (c & 0x3F))});
    }
    return text;
}

#include "engine/base/Utf8.h"

std::optional<char32_t> Utf8::TakeLetter(std::string_view& text) {
    constexpr char32_t LEAST[] = {0, 0, 0x80, 0x800, 0x10000}, MOST = 0x10FFFF;  // LEAST[n] needs n bytes
    const std::string_view all = text;
    const unsigned char first = all.front();
    text.remove_prefix(1);
    if (first < 0x80) return first;
    const std::size_t bytes = first >= 0xF0 ? 4 : first >= 0xE0 ? 3 : 2;
    if (first < 0xC0 || first >= 0xF8 || bytes > all.size()) return std::nullopt;
    char32_t letter = first & (0x7F >> bytes);
    for (const unsigned char next : all.substr(1, bytes - 1)) {
        if ((next & 0xC0) != 0x80) return std::nullopt;
        letter = letter << 6 | (next & 0x3F);
    }
    const bool isHalf = letter >= 0xD800 && letter < 0xE000;  // half of a UTF-16 surrogate pair
    if (letter < LEAST[bytes] || letter > MOST || isHalf) return std::nullopt;
    text = all.substr(bytes);
    return letter;
}

int Utf8::CountLetters(std::string_view text) {
    int count = 0;
    for (; !text.empty(); ++count) TakeLetter(text);
    return count;
}

std::string Utf8::Read(std::string text) {
    for (std::string_view rest = text; !rest.empty();)
        if (!TakeLetter(rest)) return FromLatin(text);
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

std::string Utf8::ToLatin(std::string_view text, std::string_view unknown) {
    std::string latin;
    while (!text.empty())
        if (const char32_t letter = TakeLetter(text).value_or(0xFFFD); letter < 0x100)
            latin += char(letter);
        else
            latin += unknown;
    return latin;
}

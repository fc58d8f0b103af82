#include "pdf/textAdapter.h"

#include <algorithm>
#include <cmath>

#include "engine/base/EnumNames.h"
#include "engine/base/Utf8.h"

extern const unsigned short FONT_WIDTHS[12][256];  // in thousandths of the font size; made by tools/MakeFontWidths.cpp
static_assert(EnumNames::Name(predefinedFont(std::size(FONT_WIDTHS) + 1)).empty(), "a font without its widths");

namespace {

int Width(std::string_view latin, int size, predefinedFont font) {
    int sum = 0;
    for (const unsigned char c : latin) sum += FONT_WIDTHS[int(font) - 1][c];
    return int(std::nearbyint(double(sum) * size / 1000));  // rounds halves to even
}

}

int textAdapter::wordWeight(std::string_view text, int size, predefinedFont font) {
    return Width(Utf8::ToLatin(text), size, font);
}

std::string textAdapter::cropWord(std::string_view text, int size, predefinedFont font, int space) {
    const std::string latin = Utf8::ToLatin(text);
    std::size_t kept = 0;
    while (kept < latin.size() && Width({latin.data(), kept}, size, font) <= space) ++kept;
    const std::string whole = Utf8::FromLatin({latin.data(), kept});
    if (whole == text) return whole;
    return Utf8::FromLatin({latin.data(), kept - std::min<std::size_t>(kept, 3)}) + "...";
}

std::string textAdapter::fitText(std::string_view text, int size, predefinedFont font, int space) {
    const std::string latin = Utf8::ToLatin(text), dots = "...";
    if (Width(latin, size, font) <= space) return std::string(text);
    std::size_t kept = 0;
    while (Width(latin.substr(0, kept + 1) + dots, size, font) <= space) ++kept;
    return Utf8::FromLatin({latin.data(), kept}) + dots;
}

std::string textAdapter::checkText(std::string_view text) {
    std::string checked;
    for (const char c : text) {
        if (c == '\\' || c == '(' || c == ')') checked += '\\';
        checked += c;
    }
    return checked;
}

std::string textAdapter::encodeHEX(std::string_view text) {
    constexpr const char* DIGITS = "0123456789ABCDEF";
    std::string digits;
    for (const unsigned char c : Utf8::ToLatin(text)) digits.append({DIGITS[c >> 4], DIGITS[c & 15]});
    return digits;
}

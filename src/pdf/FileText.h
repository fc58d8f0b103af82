#pragma once

#include <charconv>
#include <concepts>
#include <string>
#include <string_view>

// Creates the parts of a PDF file: lines, which end in CR LF, and numbered objects.
namespace FileText {

template <std::integral T>
std::string AsText(T number) {
    return std::to_string(number);
}
inline std::string AsText(float number) {  // PDF has no exponents
    char digits[64];
    return {digits, std::to_chars(digits, std::end(digits), number, std::chars_format::fixed).ptr};
}
inline std::string_view AsText(std::string_view text) { return text; }

template <class... Parts>
std::string Line(const Parts&... parts) {
    std::string line;
    (line.append(AsText(parts)), ...);
    return line += "\r\n";
}

// An object with its dictionary, whose entries are lines, and an optional stream.
inline std::string Object(int number, std::string_view entries, std::string_view stream = {}) {
    std::string text = Line(number, " 0 obj") + Line("<<");
    text += entries;
    text += Line(">>");
    if (!stream.empty()) text += Line("stream") + Line(stream) + Line("endstream");
    return text += Line("endobj");
}

}

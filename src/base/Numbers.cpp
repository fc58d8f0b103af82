#include "base/Numbers.h"

#include <langinfo.h>
#include <locale.h>

#include <algorithm>
#include <charconv>
#include <cmath>

namespace {

template <class T>
std::string Shortest(T value) {
    const T size = std::abs(value);
    const bool plain = size == 0 || (size >= T(1e-4) && size < T(1e15));
    char text[64];
    const auto end = std::to_chars(text, text + sizeof text, value,
                                   plain ? std::chars_format::fixed : std::chars_format::scientific);
    std::replace(text, end.ptr, 'e', 'E');
    return {text, end.ptr};
}

std::string SystemSeparator() {
    const locale_t locale = newlocale(LC_NUMERIC_MASK, "", nullptr);
    if (!locale) return ".";
    std::string separator = nl_langinfo_l(RADIXCHAR, locale);
    freelocale(locale);
    return separator;
}

// Normalises a number: removes outer blanks, plus sign and thousands separators, and writes the decimal separator as a
// point. Empty if the decimal separator occurs twice.
std::string Plain(std::string_view text) {
    while (!text.empty() && text.front() == ' ') text.remove_prefix(1);
    while (!text.empty() && text.back() == ' ') text.remove_suffix(1);
    if (text.starts_with('+')) text.remove_prefix(1);
    const auto separator = text.find_last_of(".,");
    std::string plain;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const char c = text[i];
        const bool isSeparator = c == '.' || c == ',';
        if (isSeparator && i != separator && c == text[separator]) return {};
        if (!isSeparator)
            plain += c;
        else if (i == separator)
            plain += '.';
    }
    return plain;
}

template <class T>
std::optional<T> Read(const std::string& plain) {
    T value{};
    const char* end = plain.data() + plain.size();
    const auto result = std::from_chars(plain.data(), end, value);
    if (result.ec != std::errc() || result.ptr != end) return std::nullopt;
    return value;
}

}

std::string Numbers::Stored(double value) { return Shortest(value); }
std::string Numbers::Stored(float value) { return Shortest(value); }

std::string Numbers::DoubleToString(double value, std::string_view format) {
    const auto digits = format.find_first_of("0#"), tail = format.find_first_not_of("0#.", digits);
    const std::string_view number = format.substr(digits, tail - digits);
    const std::string_view places = number.substr(std::min(number.size(), number.find('.') + 1));
    const bool fraction = number.find('.') != number.npos;
    const int most = fraction ? int(places.size()) : 0;
    const int least = fraction ? int(places.find_last_of('0') + 1) : 0;

    std::string text;
    if (!std::isfinite(value)) {
        text = std::isnan(value) ? "NaN" : value < 0 ? "-∞" : "∞";
    } else if (std::abs(value) >= 1e15) {
        char whole[320];
        text.assign(whole, std::to_chars(whole, whole + sizeof whole, value, std::chars_format::fixed, 0).ptr);
        if (least) text.append(",").append(least, '0');
    } else {
        const Decimal shown = Decimal(value).Round(most, Decimal::Half::AwayFromZero);
        text = shown.ToString();
        int have = shown.Scale();
        if (!have && least) text += '.';
        for (; have < least; ++have) text += '0';
        for (; have > least && text.back() == '0'; --have) text.pop_back();
        if (text.back() == '.') text.pop_back();
        std::replace(text.begin(), text.end(), '.', ',');
    }
    text.insert(0, format.substr(0, digits));
    if (tail != format.npos) text += format.substr(tail);
    return text;
}

std::string Numbers::WithSystemSeparator(std::string stored) {
    static const std::string systemSeparator = SystemSeparator();
    const auto point = stored.find('.');
    if (point != stored.npos) stored.replace(point, 1, SeparatorOverride.empty() ? systemSeparator : SeparatorOverride);
    return stored;
}

template <>
std::optional<double> Numbers::Parse(std::string_view text) {
    const auto value = Read<double>(Plain(text));
    return value && std::isfinite(*value) ? value : std::nullopt;
}
template <>
std::optional<Decimal> Numbers::Parse(std::string_view text) {
    const std::string plain = Plain(text);
    if (plain.find_first_of("eE") == plain.npos) return Decimal::Parse(plain);
    const auto value = Parse<double>(plain);
    if (!value || std::abs(*value) >= 1e28) return std::nullopt;
    return Decimal(*value);
}
template <>
std::optional<float> Numbers::Parse(std::string_view text) {
    const auto value = Read<float>(Plain(text));
    return value && std::isfinite(*value) ? value : std::nullopt;
}
template <>
std::optional<int> Numbers::Parse(std::string_view text) {
    return Read<int>(Plain(text));
}

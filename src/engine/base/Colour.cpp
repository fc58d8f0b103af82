#include "engine/base/Colour.h"

#include <charconv>

std::optional<Colour> Colour::Parse(std::string_view text) {
    if (!text.starts_with('#') || (text.size() != 7 && text.size() != 9)) return std::nullopt;
    unsigned value = 0;
    const auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), value, 16);
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    if (text.size() == 7) return Of(value);
    return Of(value >> 8, (value & 255) / 255.0f);
}

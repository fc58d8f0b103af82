#pragma once

#include <array>
#include <compare>
#include <cstdint>
#include <cstring>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

// UUID of a record. A default-constructed Guid is the empty identifier, all zeros.
class Guid {
public:
    static Guid New();
    // Accepts upper and lower case, with or without hyphens; with hyphens also in braces or parentheses.
    static std::optional<Guid> Parse(std::string_view text);
    // Returns 36 characters in lower case, such as "f81d4fae-7dec-41d0-a765-00a0c91e6bf6".
    std::string ToString() const;

    bool Empty() const { return *this == Guid(); }
    auto operator<=>(const Guid&) const = default;

private:
    friend struct std::hash<Guid>;
    std::array<std::uint8_t, 16> m_bytes{};
};

template <>
struct std::hash<Guid> {
    std::size_t operator()(const Guid& guid) const {
        std::uint64_t parts[2];
        std::memcpy(parts, guid.m_bytes.data(), sizeof parts);
        return parts[0] ^ parts[1] * 0x9E3779B97F4A7C15u;
    }
};

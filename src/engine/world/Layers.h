#pragma once

#include <cstdint>

#include "engine/scene/FromText.h"

// A set of layers of scene objects, numbered from 0 to 63. Templates write "5 10" for layers 5 and 10, and "-8" for all
// layers but 8.
class Layers {
public:
    static constexpr Layers All() { return Layers(~std::uint64_t(0)); }
    static constexpr Layers None() { return Layers(0); }

    constexpr bool Has(int layer) const { return layer >= 0 && layer < 64 && m_bits >> layer & 1; }
    constexpr Layers With(int layer) const { return Layers(m_bits | Bit(layer)); }
    constexpr Layers Without(int layer) const { return Layers(m_bits & ~Bit(layer)); }
    bool operator==(const Layers&) const = default;

private:
    explicit constexpr Layers(std::uint64_t bits) : m_bits(bits) {}
    static constexpr std::uint64_t Bit(int layer) { return layer >= 0 && layer < 64 ? std::uint64_t(1) << layer : 0; }

    std::uint64_t m_bits;
};

template <class... Numbers>
constexpr Layers AllBut(Numbers... layers) {
    Layers all = Layers::All();
    ((all = all.Without(layers)), ...);
    return all;
}
template <class... Numbers>
constexpr Layers Only(Numbers... layers) {
    Layers none = Layers::None();
    ((none = none.With(layers)), ...);
    return none;
}

template <>
struct FromText<Layers> {
    static bool Read(std::string_view text, Layers& value, const Object*) {
        value = text.starts_with('-') ? Layers::All() : Layers::None();
        bool good = true;
        SplitText(text, ' ', [&](std::string_view part) {
            int layer = 0;
            const bool without = part.starts_with('-');
            good = FromText<int>::Read(part.substr(without), layer) && good;
            value = without ? value.Without(layer) : value.With(layer);
        });
        return good;
    }
};

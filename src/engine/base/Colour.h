#pragma once

#include <optional>
#include <string_view>

#include "engine/base/Vector.h"

// Red, green, blue and alpha, each from 0 to 1. The colour is not premultiplied by alpha.
struct Colour {
    float R = 1, G = 1, B = 1, A = 1;

    static constexpr Colour Of(unsigned rgb, float alpha = 1) {
        return {(rgb >> 16 & 255) / 255.0f, (rgb >> 8 & 255) / 255.0f, (rgb & 255) / 255.0f, alpha};
    }
    // Parses "#RRGGBB" or "#RRGGBBAA".
    static std::optional<Colour> Parse(std::string_view text);

    Colour WithAlpha(float alpha) const { return {R, G, B, alpha}; }
    Colour operator*(const Colour& o) const { return {R * o.R, G * o.G, B * o.B, A * o.A}; }
    operator vec4() const { return {R, G, B, A}; }
    bool operator==(const Colour&) const = default;
};

#pragma once

#include <optional>

#include "geometry/Line.h"

enum class Kante { Oben, Unten, Links, Rechts };

// A rectangle of the plan in single precision: x is its left edge, y the top one (the largest z), from which it reaches
// down by its height.
struct CustomRect {
    float x = 0, y = 0, width = 0, height = 0;

    // Between two parallel lines.
    static CustomRect Between(const Line& line1, const Line& line2);

    float XMin() const { return x; }
    float XMax() const { return x + width; }
    float Bottom() const { return y - height; }
    vec2 Center() const { return {x + width * 0.5f, y - height * 0.5f}; }
    void SetXMin(float value) { width += x - value, x = value; }  // the right edge stays
    void SetXMax(float value) { width = value - x; }              // the left edge stays

    // Horizontal edges run to the right, the others down.
    Line Edge(Kante kante) const;
    // The first edge that lies on the line.
    std::optional<Kante> BorderPartOfLine(const Line& line) const;

    bool operator==(const CustomRect&) const = default;
};

// What two rectangles have in common; nothing when they only touch.
std::optional<CustomRect> Intersects(const CustomRect& a, const CustomRect& b);

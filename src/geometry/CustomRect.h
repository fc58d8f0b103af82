#pragma once

#include <array>
#include <optional>

#include "geometry/Line.h"

// A rectangle of the plan in single precision: x is its left edge, y the top one (the largest z), from which it reaches
// down by its height.
struct PlanRect {
    float x = 0, y = 0, width = 0, height = 0;

    float Right() const { return x + width; }
    float Bottom() const { return y - height; }
    vec2 Center() const { return {x + width * 0.5f, y - height * 0.5f}; }
    bool operator==(const PlanRect&) const = default;
};

// What two rectangles have in common; nothing when they only touch.
std::optional<PlanRect> Intersects(const PlanRect& a, const PlanRect& b);

enum class Kante { Oben, Unten, Links, Rechts };

// A rectangle that remembers which lines its edges lie on.
struct CustomRect : PlanRect {
    std::array<std::optional<Line>, 4> Belegt;  // by Kante

    CustomRect() = default;
    CustomRect(const PlanRect& rect) : PlanRect(rect) {}
    CustomRect(float x, float y, float width, float height) : PlanRect{x, y, width, height} {}
    // Between two parallel lines.
    CustomRect(const Line& line1, const Line& line2);

    void SetXMin(float value) { width += x - value, x = value; }  // the right edge stays
    void SetXMax(float value) { width = value - x; }              // the left edge stays

    // Horizontal edges run to the right, the others down.
    Line Edge(Kante kante) const;
    // Whether an edge lies on the line; the first one that does may remember it.
    bool BorderPartOfLine(const Line& line, bool setBelegt);
};

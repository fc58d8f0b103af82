#include "geometry/CustomRect.h"

#include <algorithm>

CustomRect CustomRect::Between(const Line& line1, const Line& line2) {
    const Vector3d way = line2.Start - line1.Start;
    return {float(std::min({line1.Start.x, line1.Ende.x, line2.Start.x, line2.Ende.x})),
            float(std::max({line1.Start.z, line1.Ende.z, line2.Start.z, line2.Ende.z})), float(line1.Laenge()),
            float((line1.IsHorizontal() ? way.z : way.x).Abs())};
}

Line CustomRect::Edge(Kante kante) const {
    auto corner = [](float x, float z) { return Vector3d(vec3(x, 0, z)); };
    switch (kante) {
        case Kante::Oben: return {corner(x, y), corner(XMax(), y)};
        case Kante::Unten: return {corner(x, Bottom()), corner(XMax(), Bottom())};
        case Kante::Links: return {corner(x, y), corner(x, Bottom())};
        case Kante::Rechts: return {corner(XMax(), y), corner(XMax(), Bottom())};
    }
    return {};
}

std::optional<Kante> CustomRect::BorderPartOfLine(const Line& line) const {
    for (const Kante kante : {Kante::Oben, Kante::Unten, Kante::Links, Kante::Rechts})
        if (Edge(kante).isPartOf(line)) return kante;
    return std::nullopt;
}

std::optional<CustomRect> Intersects(const CustomRect& a, const CustomRect& b) {
    if (!(a.x < b.XMax() && b.x < a.XMax() && b.y > a.Bottom() && b.Bottom() < a.y)) return std::nullopt;
    const float left = std::max(a.x, b.x), top = std::min(a.y, b.y);
    return CustomRect{left, top, std::min(a.XMax(), b.XMax()) - left, top - std::max(a.Bottom(), b.Bottom())};
}

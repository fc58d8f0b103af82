#include "geometry/CustomRect.h"

#include <algorithm>

std::optional<PlanRect> Intersects(const PlanRect& a, const PlanRect& b) {
    if (!(a.x < b.Right() && b.x < a.Right() && b.y > a.Bottom() && b.Bottom() < a.y)) return std::nullopt;
    const float left = std::max(a.x, b.x), top = std::min(a.y, b.y);
    return PlanRect{left, top, std::min(a.Right(), b.Right()) - left, top - std::max(a.Bottom(), b.Bottom())};
}

CustomRect::CustomRect(const Line& line1, const Line& line2) {
    const Vector3d points[] = {line1.Start, line1.Ende, line2.Start, line2.Ende};
    const Vector3d way = line2.Start - line1.Start;
    x = float(std::min({points[0].x, points[1].x, points[2].x, points[3].x}));
    y = float(std::max({points[0].z, points[1].z, points[2].z, points[3].z}));
    width = float(line1.Laenge());
    height = float((line1.IsHorizontal() ? way.z : way.x).Abs());
}

Line CustomRect::Edge(Kante kante) const {
    const Vector3d topLeft(vec3(x, 0, y)), topRight(vec3(Right(), 0, y));
    const Vector3d bottomLeft(vec3(x, 0, Bottom())), bottomRight(vec3(Right(), 0, Bottom()));
    switch (kante) {
        case Kante::Oben: return {topLeft, topRight};
        case Kante::Unten: return {bottomLeft, bottomRight};
        case Kante::Links: return {topLeft, bottomLeft};
        case Kante::Rechts: return {topRight, bottomRight};
    }
    return {};
}

bool CustomRect::BorderPartOfLine(const Line& line, bool setBelegt) {
    for (const Kante kante : {Kante::Oben, Kante::Unten, Kante::Links, Kante::Rechts}) {
        if (!Edge(kante).isPartOf(line)) continue;
        if (setBelegt) Belegt[int(kante)] = line;
        return true;
    }
    return false;
}

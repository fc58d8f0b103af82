#include "engine/world/Line3D.h"

REGISTER_COMPONENT(Line3D)

Box Line3D::WorldBox() const {
    Box box;
    const float half = std::max(*StartWidth, *EndWidth) / 2;
    for (const vec3 point : *Points) box = box.Including({point, vec3(half)});
    return box;
}

Visual::Triangles Line3D::InWorld() const {
    Triangles band;
    const std::vector<vec3>& points = *Points;
    if (points.size() < 2) return band;
    float length = 0;
    for (std::size_t i = 1; i < points.size(); ++i) length += glm::distance(points[i - 1], points[i]);
    auto& triangles = band.Parts.emplace_back();
    float gone = 0;
    for (std::size_t i = 0; i < points.size(); ++i) {
        if (i > 0) gone += glm::distance(points[i - 1], points[i]);
        const float share = length > 0 ? gone / length : 0;
        // At a bend the band's edge goes halfway between both directions.
        const auto way = [&](std::size_t from, std::size_t to) {
            const vec3 whole = points[to] - points[from];
            const float length = glm::length(whole);
            return length > 0 ? whole / length : vec3(0);
        };
        const vec3 before = i > 0 ? way(i - 1, i) : way(i, i + 1),
                   after = i + 1 < points.size() ? way(i, i + 1) : before;
        const float bend = glm::length(before + after);
        if (bend == 0) continue;
        const float width = glm::mix(*StartWidth, *EndWidth, share) / std::max(bend, 0.5f);  // no spikes
        const unsigned first = unsigned(band.Vertices.size());
        for (const float side : {0.0f, 1.0f})
            band.Vertices.push_back({points[i], (before + after) / bend * (side > 0 ? width : -width), {share, side}});
        if (first > 0)
            for (const unsigned corner : {first - 2, first - 1, first + 1, first - 2, first + 1, first})
                triangles.push_back(corner);
    }
    return band;
}

void Line3D::Describe(Kind& kind) {
    kind.Property("points", &Line3D::Points);
    kind.Property("start-width", &Line3D::StartWidth);
    kind.Property("end-width", &Line3D::EndWidth);
    kind.Property("material", &Line3D::m_worn);
}

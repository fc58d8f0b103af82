#include "geometry/Dissection.h"

#include <algorithm>
#include <iterator>
#include <ranges>

#include "plan/PointString.h"

PlanRect CreateRectFromTwoLines(const Line& a, const Line& b) {
    const auto [left, right] = std::ranges::minmax({a.Start.x, a.Ende.x, b.Start.x, b.Ende.x});
    const auto [low, high] = std::ranges::minmax({a.Start.z, a.Ende.z, b.Start.z, b.Ende.z});
    return {left, right, low, high};
}

Line Kante(const PlanRect& rect, WandAusrichtung side) {
    const Vector3d topLeft(rect.Left, 0, rect.High), topRight(rect.Right, 0, rect.High);
    const Vector3d lowLeft(rect.Left, 0, rect.Low), lowRight(rect.Right, 0, rect.Low);
    switch (side) {
        case WandAusrichtung::oben: return {topLeft, topRight};
        case WandAusrichtung::unten: return {lowLeft, lowRight};
        case WandAusrichtung::links: return {topLeft, lowLeft};
        case WandAusrichtung::rechts: return {topRight, lowRight};
        case WandAusrichtung::none: break;
    }
    return {};
}

WandAusrichtung BorderPartOfLine(const PlanRect& rect, const Line& line) {
    using enum WandAusrichtung;
    for (const WandAusrichtung side : {oben, unten, links, rechts})
        if (Kante(rect, side).isPartOf(line)) return side;
    return none;
}

namespace {

Vector3d ToTheLeft(const Vector3d& direction) { return {-direction.z, 0, direction.x}; }

std::vector<Line> Edges(const std::vector<Vector3d>& ring) {
    std::vector<Line> edges;
    for (std::size_t i = 0; i < ring.size(); ++i) edges.push_back({ring[i], ring[(i + 1) % ring.size()]});
    return edges;
}

// Moves each edge to its left by half a wall thickness.
void MoveEdges(std::vector<Vector3d>& ring) {
    const std::vector<Line> edges = Edges(ring);
    for (std::size_t i = 0; i < ring.size(); ++i) {
        const Line &before = edges[(i + ring.size() - 1) % ring.size()], &after = edges[i];
        ring[i] = ring[i] + ToTheLeft(after.RichtungsVektor()) * HALF_WALL_THICKNESS;
        if (Schnittwinkel(before, after)) ring[i] = ring[i] + ToTheLeft(before.RichtungsVektor()) * HALF_WALL_THICKNESS;
    }
}

// The line from a point up to the next of the other lines.
std::optional<Line> UpTo(const std::vector<Line>& lines, const Vector3d& from, const Vector3d& direction) {
    const Line ray{from, from + direction * 10000};  // leaves every house; a power of ten keeps the crossings exact
    std::optional<Line> free;
    for (const Line& line : lines)
        if (const auto end = Intersects2D(ray, line); end && *end != from)
            if (const Line up{from, *end}; !free || up.Laenge() < free->Laenge()) free = up;
    return free;
}

// Continues both walls beyond each outer corner, up to the next of the lines, and adds them to these. Returns where the
// new lines end.
std::vector<Vector3d> ContinueWalls(const std::vector<Line>& ring, std::vector<Line>& lines) {
    std::vector<Vector3d> ends;
    for (std::size_t i = 0; i < ring.size(); ++i) {
        const Line &wall = ring[i], &next = ring[(i + 1) % ring.size()];
        if (Schnittwinkel(wall, next) != 90) continue;
        for (const Vector3d& direction : {wall.RichtungsVektor(), next.RichtungsVektor() * -1})
            if (const auto line = UpTo(lines, wall.Ende, direction)) {
                lines.push_back(*line);
                ends.push_back(line->Ende);
            }
    }
    return ends;
}

// Divides a wall at the points that lie on it.
std::vector<Line> SectionsOf(const Line& wall, const std::vector<Vector3d>& points) {
    std::vector<Vector3d> ends{wall.Start, wall.Ende};
    std::ranges::copy_if(points, std::back_inserter(ends), [&](const Vector3d& end) { return PointOnEdge(end, wall); });
    std::ranges::sort(ends, {}, [&](const Vector3d& end) { return Vector3d::Distance(wall.Start, end); });
    std::vector<Line> sections;
    for (std::size_t i = 1; i < ends.size(); ++i) sections.push_back({ends[i - 1], ends[i]});
    return sections;
}

}

std::vector<PlanRect> MinimumDissectionIntoRectanglesOfARectilinearPolygon(std::string_view outline) {
    std::vector<Line> lines;  // all that a rectangle may not cross
    std::vector<std::vector<Line>> rings;
    for (std::vector<Vector3d>& ring : PointString::Rings(outline)) {
        if (!lines.empty()) MoveEdges(ring);
        rings.push_back(Edges(ring));
        lines.insert(lines.end(), rings.back().begin(), rings.back().end());
    }
    if (!rings.empty()) rings.erase(rings.begin());
    std::vector<Vector3d> ends;
    for (const std::vector<Line>& ring : rings) std::ranges::copy(ContinueWalls(ring, lines), std::back_inserter(ends));

    std::vector<PlanRect> rects;
    for (const Line& wall : rings | std::views::join)
        for (const Line& section : SectionsOf(wall, ends)) {
            const auto adjoins = [&](const PlanRect& rect) {
                return BorderPartOfLine(rect, section) != WandAusrichtung::none;
            };
            if (section.Laenge() <= WALL_THICKNESS || std::ranges::any_of(rects, adjoins)) continue;
            if (const auto depth = UpTo(lines, section.Center(), ToTheLeft(wall.RichtungsVektor())))
                rects.push_back(CreateRectFromTwoLines(section, *depth));
        }
    return rects;
}

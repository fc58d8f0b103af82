#include "geometry/Algorithms.h"

#include <algorithm>

#include "core/Numbers.h"
#include "geometry/MathHelper.h"

using MathHelper::Schnittwinkel;

namespace {

constexpr Decimal HALF_WALL = 0.05_d;
constexpr Decimal RAY_LENGTH = 10000;
constexpr Decimal LEAST_STRETCH = 0.1_d;  // shorter ones are not worth a rectangle

// An edge of the outline, with those before and after it in its ring.
struct Edge : Line {
    std::size_t Previous, Next;
};

class Dissection {
public:
    explicit Dissection(std::string_view text);
    std::vector<CustomRect> Run();

private:
    void AddRing(const std::vector<Vector3d>& points);
    void MoveToWallFace();
    void AddCornerRect(const Edge& edge);
    std::optional<Line> RayToHull(const Vector3d& corner, const Vector3d& direction) const;
    Line UpToOtherRays(Line ray) const;
    void FillFreeStretches(const Edge& edge);
    void FillByRay(const Edge& edge);

    std::vector<Line> m_hull;
    std::vector<Edge> m_outline;
    std::vector<Line> m_rays;
    std::vector<CustomRect> m_rects;
};

std::string_view CutOff(std::string_view& text, std::string_view separators) {
    const auto end = std::min(text.find_first_of(separators), text.size());
    const std::string_view piece = text.substr(0, end);
    text.remove_prefix(std::min(end + 1, text.size()));
    return piece;
}

Vector3d PointOf(std::string_view line) {
    Decimal numbers[3];  // x, z and sometimes y
    for (Decimal& number : numbers) number = Numbers::Parse<Decimal>(CutOff(line, " ;\t")).value_or(0);
    return {numbers[0], numbers[2], numbers[1]};
}

Dissection::Dissection(std::string_view text) {
    std::vector<Vector3d> ring;
    bool hull = true;
    while (!text.empty()) {
        const std::string_view line = CutOff(text, "\n");
        if (!line.empty()) {
            ring.push_back(PointOf(line));
        } else if (hull) {
            for (std::size_t i = 1; i < ring.size(); ++i) m_hull.push_back({ring[i - 1], ring[i]});
            ring.clear();
            hull = false;
        } else if (ring.size() > 1 && ring.front() == ring.back()) {
            AddRing(ring);
            ring.clear();
        }
    }
    if (!hull) AddRing(ring);
}

void Dissection::AddRing(const std::vector<Vector3d>& points) {
    if (points.size() < 4) return;
    const std::size_t first = m_outline.size(), count = points.size() - 1;  // the last point closes the ring
    for (std::size_t i = 0; i < count; ++i)
        m_outline.push_back(
            {{points[i], points[(i + 1) % count]}, first + (i + count - 1) % count, first + (i + 1) % count});
}

std::vector<CustomRect> Dissection::Run() {
    MoveToWallFace();
    for (const Edge& edge : m_outline) AddCornerRect(edge);
    for (const Edge& edge : m_outline) FillFreeStretches(edge);
    return std::move(m_rects);
}

// Every edge moves by half a wall to its left.
void Dissection::MoveToWallFace() {
    for (Edge& edge : m_outline) {
        if (!edge.IsHorizontal()) continue;
        const Vector3d before = m_outline[edge.Previous].RichtungsVektor(), along = edge.RichtungsVektor();
        if (before != Vector3d::back && before != Vector3d::forward) continue;
        const int start = Schnittwinkel(m_outline[edge.Previous], edge).Angle;
        const int end = Schnittwinkel(edge, m_outline[edge.Next]).Angle;
        const int side = before == Vector3d::back ? 1 : -1;
        const int outwards = along == Vector3d::right ? 1 : along == Vector3d::left ? -1 : 0;
        const Decimal z = HALF_WALL * (start == 90 ? -side : side);
        edge.Start = edge.Start + Vector3d(HALF_WALL * side, 0, z);
        edge.Ende = edge.Ende + Vector3d(HALF_WALL * (end == 90 ? outwards : end == 270 ? -outwards : 0), 0, z);
    }
    for (Edge& edge : m_outline) {
        if (edge.IsHorizontal()) continue;
        edge.Start = m_outline[edge.Previous].Ende;
        edge.Ende = m_outline[edge.Next].Start;
    }
}

// The nearest of the lines that a ray meets.
struct Ray {
    Vector3d Origin, Direction;
    std::optional<Vector3d> Point;
    Decimal Distance = RAY_LENGTH;

    void Try(const Line& line, bool alsoAtOrigin = false) {
        const auto point =
            MathHelper::LineSegementsIntersect(Origin, Origin + Direction * RAY_LENGTH, line.Start, line.Ende);
        if (!point || (!alsoAtOrigin && *point == Origin)) return;
        const Decimal distance = Vector3d::Distance(Origin, *point);
        if (distance >= Distance) return;
        Point = point;
        Distance = distance;
    }
};

// The rectangle with these two sides.
CustomRect RectOf(const Line& a, const Line& b) {
    const Line &across = a.IsHorizontal() ? a : b, &down = a.IsHorizontal() ? b : a;
    return {float(std::min({a.Start.x, a.Ende.x, b.Start.x, b.Ende.x})),
            float(std::max({a.Start.z, a.Ende.z, b.Start.z, b.Ende.z})), float(across.Laenge()), float(down.Laenge())};
}

// Where the outline turns clockwise, both walls are drawn on; what lies between the two rays becomes a rectangle if it
// has an edge on the outline.
void Dissection::AddCornerRect(const Edge& edge) {
    const Edge& next = m_outline[edge.Next];
    const auto [angle, corner] = Schnittwinkel(edge, next);
    if (angle != 90) return;
    const auto first = RayToHull(corner, edge.RichtungsVektor());
    const auto second = RayToHull(corner, next.RichtungsVektor() * -1);
    if (!first || !second) return;
    const Line a = UpToOtherRays(*first), b = UpToOtherRays(*second);
    m_rays.insert(m_rays.end(), {a, b});
    CustomRect rect = RectOf(a, b);
    auto bounds = [&](const Line& line) { return rect.BorderPartOfLine(line, false); };
    if (std::any_of(m_outline.begin(), m_outline.end(), bounds)) m_rects.push_back(rect);
}

// Up to the outline or, where it is free, to the hull.
std::optional<Line> Dissection::RayToHull(const Vector3d& corner, const Vector3d& direction) const {
    for (const Line& hull : m_hull) {
        Ray ray{corner, direction};
        ray.Try(hull, true);
        if (!ray.Point) continue;
        const Line free{corner, *ray.Point};
        Ray toOutline{corner, free.RichtungsVektor()};
        for (const Line& line : m_outline) toOutline.Try(line);
        return toOutline.Point ? Line{corner, *toOutline.Point} : free;
    }
    return std::nullopt;
}

Line Dissection::UpToOtherRays(Line ray) const {
    auto flat = [](const Vector3d& point) { return vec2(float(point.x), float(point.z)); };
    const bool horizontal = ray.IsHorizontal();
    const Vector3d direction = ray.RichtungsVektor();
    const vec2 start = flat(ray.Start), end = flat(ray.Ende);
    Decimal nearest = ray.Laenge();
    for (const Line& other : m_rays) {
        if (other.IsHorizontal() == horizontal || other.Start == ray.Start || other.Ende == ray.Start) continue;
        if (!MathHelper::LineIntersectsLine(start, end, flat(other.Start), flat(other.Ende))) continue;
        const auto point = MathHelper::LineLineIntersection(ray.Start, direction, other.Start, other.RichtungsVektor());
        if (!point) continue;
        const Decimal distance = Vector3d::Distance(ray.Start, *point);
        if (distance >= nearest) continue;
        nearest = distance;
        ray.Ende = *point;
    }
    return ray;
}

// Stretches of an edge without a rectangle get one as deep as its neighbour's, or as deep as there is room.
void Dissection::FillFreeStretches(const Edge& edge) {
    const bool horizontal = edge.IsHorizontal();
    std::vector<Decimal> ends =
        horizontal ? std::vector{edge.Start.x, edge.Ende.x} : std::vector{edge.Start.z, edge.Ende.z};
    std::optional<CustomRect> neighbour;
    for (CustomRect& rect : m_rects) {
        if (!rect.BorderPartOfLine(edge, true)) continue;
        if (!neighbour) neighbour = rect;
        if (!horizontal)
            ends.insert(ends.end(), {Decimal(rect.y), Decimal(rect.Bottom())});
        else if (Decimal(rect.width) > LEAST_STRETCH)
            ends.insert(ends.end(), {Decimal(rect.x), Decimal(rect.Right())});
    }
    std::sort(ends.begin(), ends.end());
    for (std::size_t i = 1; i < ends.size(); i += 2) {
        const Decimal length = ends[i] - ends[i - 1];
        if (length <= LEAST_STRETCH) continue;
        if (!neighbour)
            FillByRay(edge);
        else if (horizontal)
            m_rects.emplace_back(float(ends[i - 1]), neighbour->y, float(length), neighbour->height);
        else
            m_rects.emplace_back(neighbour->x, float(ends[i]), neighbour->width, float(length));
    }
}

void Dissection::FillByRay(const Edge& edge) {
    const Edge &previous = m_outline[edge.Previous], &next = m_outline[edge.Next];
    const int start = Schnittwinkel(previous, edge).Angle, end = Schnittwinkel(edge, next).Angle;
    if (!end) return;
    Ray ray{edge.Start, end == 90 ? next.RichtungsVektor() * -1 : next.RichtungsVektor()};
    const bool horizontal = edge.IsHorizontal();
    if (horizontal && end == 90 && start == 270) ray.Origin.x += 0.1_d;
    for (const Line& line : m_outline) ray.Try(line);
    for (const Line& line : m_rays) ray.Try(line);
    for (const Line& line : m_hull) ray.Try(line, true);
    if (!ray.Point || ray.Distance == 0) return;

    Line side{edge.Start, edge.Ende};
    auto meets = [&](const Line& line) {
        return MathHelper::LineSegementsIntersect(edge.Start, edge.Ende, line.Start, line.Ende);
    };
    if (horizontal) {
        side.Start = start == 270 ? meets(previous).value_or(ray.Origin) : ray.Origin;
        if (end == 270) side.Ende = meets(next).value_or(edge.Ende);
    }
    m_rects.push_back(RectOf(side, {ray.Origin, *ray.Point}));
}

}

std::vector<CustomRect> Algorithms::MinimumDissectionIntoRectanglesOfARectilinearPolygon(std::string_view points) {
    return Dissection(points).Run();
}

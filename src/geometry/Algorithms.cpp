#include "geometry/Algorithms.h"

#include <algorithm>

#include "geometry/MathHelper.h"
#include "geometry/PointString.h"

using MathHelper::Schnittwinkel;

namespace {

constexpr Decimal HALF_WALL = 0.05_d;
constexpr Decimal RAY_LENGTH = 10000;
constexpr Decimal LEAST_STRETCH = 0.1_d;  // shorter ones are not worth a rectangle
constexpr float LEAST_SIDE = 0.11f;

// An edge of the outline, with those before and after it in its ring.
struct Edge : Line {
    std::size_t Previous, Next;
};

// The part of the plan that something reaches, and a centimetre more.
struct Reach {
    vec2 Low, High;

    explicit Reach(const Line& line) {
        const vec2 a(float(line.Start.x), float(line.Start.z)), b(float(line.Ende.x), float(line.Ende.z));
        Low = glm::min(a, b) - 0.01f, High = glm::max(a, b) + 0.01f;
    }
    explicit Reach(const CustomRect& rect) : Low(rect.x, rect.Bottom()), High(rect.XMax(), rect.y) {}
    bool Touches(const Reach& other) const {
        return Low.x <= other.High.x && other.Low.x <= High.x && Low.y <= other.High.y && other.Low.y <= High.y;
    }
    float DistanceTo(vec2 point) const { return glm::distance(point, glm::clamp(point, Low, High)); }
};

// Lines, and quickly those of them that can matter: exact arithmetic on all of them would take long in a large house.
class Lines {
public:
    void Add(const Line& line) {
        m_lines.push_back(line);
        m_reaches.emplace_back(line);
    }
    template <class Check>
    bool Any(const Reach& reach, Check check) const {
        for (std::size_t i = 0; i < m_lines.size(); ++i)
            if (reach.Touches(m_reaches[i]) && check(m_lines[i])) return true;
        return false;
    }
    // Calls visit with those that may touch the ray, the nearest first, until none can be nearer than the distance that
    // it gives back.
    template <class Visit>
    void Along(const Line& ray, Visit visit) const {
        const Reach reach(ray);
        const vec2 origin(float(ray.Start.x), float(ray.Start.z));
        std::vector<std::pair<float, const Line*>> near;
        for (std::size_t i = 0; i < m_lines.size(); ++i)
            if (reach.Touches(m_reaches[i])) near.emplace_back(m_reaches[i].DistanceTo(origin), &m_lines[i]);
        std::sort(near.begin(), near.end());
        float nearest = INFINITY;
        for (const auto& [distance, line] : near) {
            if (distance > nearest) break;
            nearest = visit(*line);
        }
    }

private:
    std::vector<Line> m_lines;
    std::vector<Reach> m_reaches;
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
    Line UpToOtherRays(const Line& ray) const;
    void FillFreeStretches(const Edge& edge);
    void FillByRay(const Edge& edge);
    CustomRect UpToOutline(const Edge& edge, CustomRect rect) const;
    bool HoldsWall(const CustomRect& rect) const;
    void AddRect(const CustomRect& rect);

    std::vector<Line> m_hull;
    std::vector<Edge> m_outline;
    Lines m_walls;  // the edges of the outline once more
    Lines m_rays;
    std::vector<CustomRect> m_rects;
};

Dissection::Dissection(std::string_view text) {
    std::vector<Vector3d> ring;
    bool hull = true;
    for (const std::optional<Vector3d>& point : PointString::Read(text)) {
        if (point) {
            ring.push_back(*point);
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
    for (const Edge& edge : m_outline) m_walls.Add(edge);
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

    Vector3d End() const { return Origin + Direction * RAY_LENGTH; }
    void Try(const Lines& lines) {
        lines.Along({Origin, End()}, [&](const Line& line) {
            Try(line);
            return float(Distance);
        });
    }
    void Try(const Line& line, bool alsoAtOrigin = false) {
        const auto point = MathHelper::LineSegementsIntersect(Origin, End(), line.Start, line.Ende);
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
    m_rays.Add(a);
    m_rays.Add(b);
    const CustomRect rect = RectOf(a, b);
    auto bounds = [&](const Line& wall) { return rect.BorderPartOfLine(wall).has_value(); };
    if (m_walls.Any(Reach(rect), bounds) && !HoldsWall(rect)) AddRect(rect);
}

// A wall that ends between two rays crosses neither of them.
bool Dissection::HoldsWall(const CustomRect& rect) const {
    constexpr float WALL = 0.1f;
    const CustomRect inside{rect.x + WALL, rect.y - WALL, rect.width - 2 * WALL, rect.height - 2 * WALL};
    return m_walls.Any(Reach(inside), [](const Line&) { return true; });
}

// Up to the outline or, where it is free, to the hull.
std::optional<Line> Dissection::RayToHull(const Vector3d& corner, const Vector3d& direction) const {
    for (const Line& hull : m_hull) {
        Ray ray{corner, direction};
        ray.Try(hull, true);
        if (!ray.Point) continue;
        const Line free{corner, *ray.Point};
        Ray toOutline{corner, free.RichtungsVektor()};
        toOutline.Try(m_walls);
        return toOutline.Point ? Line{corner, *toOutline.Point} : free;
    }
    return std::nullopt;
}

Line Dissection::UpToOtherRays(const Line& ray) const {
    auto flat = [](const Vector3d& point) { return vec2(float(point.x), float(point.z)); };
    const bool horizontal = ray.IsHorizontal();
    const Vector3d direction = ray.RichtungsVektor();
    const vec2 start = flat(ray.Start), end = flat(ray.Ende);
    Line free = ray;
    Decimal nearest = ray.Laenge();
    m_rays.Along(ray, [&](const Line& other) {
        const bool crosses = other.IsHorizontal() != horizontal && other.Start != ray.Start &&
                             other.Ende != ray.Start &&
                             MathHelper::LineIntersectsLine(start, end, flat(other.Start), flat(other.Ende));
        if (!crosses) return float(nearest);
        const auto point = MathHelper::LineLineIntersection(ray.Start, direction, other.Start, other.RichtungsVektor());
        if (!point) return float(nearest);
        const Decimal distance = Vector3d::Distance(ray.Start, *point);
        if (distance < nearest) {
            nearest = distance;
            free.Ende = *point;
        }
        return float(nearest);
    });
    return free;
}

// Stretches of an edge without a rectangle get one as deep as its neighbour's, or as deep as there is room.
void Dissection::FillFreeStretches(const Edge& edge) {
    const bool horizontal = edge.IsHorizontal();
    std::vector<Decimal> ends =
        horizontal ? std::vector{edge.Start.x, edge.Ende.x} : std::vector{edge.Start.z, edge.Ende.z};
    std::optional<CustomRect> neighbour;
    const Reach reach(edge);
    for (const CustomRect& rect : m_rects) {
        if (!reach.Touches(Reach(rect)) || !rect.BorderPartOfLine(edge)) continue;
        if (!neighbour) neighbour = rect;
        if (!horizontal)
            ends.insert(ends.end(), {Decimal(rect.y), Decimal(rect.Bottom())});
        else if (Decimal(rect.width) > LEAST_STRETCH)
            ends.insert(ends.end(), {Decimal(rect.x), Decimal(rect.XMax())});
    }
    std::sort(ends.begin(), ends.end());
    for (std::size_t i = 1; i < ends.size(); i += 2) {
        const Decimal length = ends[i] - ends[i - 1];
        if (length <= LEAST_STRETCH) continue;
        if (!neighbour)
            FillByRay(edge);
        else if (horizontal)
            AddRect(UpToOutline(edge, {float(ends[i - 1]), neighbour->y, float(length), neighbour->height}));
        else
            AddRect(UpToOutline(edge, {neighbour->x, float(ends[i]), neighbour->width, float(length)}));
    }
}

// A neighbour's depth may be more than there is room.
CustomRect Dissection::UpToOutline(const Edge& edge, CustomRect rect) const {
    const Vector3d along = edge.RichtungsVektor(), free(-along.z, 0, along.x);
    Vector3d middle(vec3(rect.Center().x, 0, rect.Center().y));
    const bool horizontal = edge.IsHorizontal();
    (horizontal ? middle.z : middle.x) = horizontal ? edge.Start.z : edge.Start.x;
    Ray ray{middle, free};
    ray.Try(m_walls);
    const float room = float(ray.Distance);
    if (horizontal && room < rect.height) {
        if (free == Vector3d::forward) rect.y = rect.Bottom() + room;
        rect.height = room;
    } else if (!horizontal && room < rect.width) {
        if (free == Vector3d::left) rect.x = rect.XMax() - room;
        rect.width = room;
    }
    return rect;
}

void Dissection::FillByRay(const Edge& edge) {
    const Edge &previous = m_outline[edge.Previous], &next = m_outline[edge.Next];
    const int start = Schnittwinkel(previous, edge).Angle, end = Schnittwinkel(edge, next).Angle;
    if (!end) return;
    Ray ray{edge.Start, end == 90 ? next.RichtungsVektor() * -1 : next.RichtungsVektor()};
    const bool horizontal = edge.IsHorizontal();
    if (horizontal && end == 90 && start == 270) ray.Origin = ray.Origin + edge.RichtungsVektor() * 0.1_d;
    ray.Try(m_walls);
    ray.Try(m_rays);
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
    AddRect(RectOf(side, {ray.Origin, *ray.Point}));
}

// What other rectangles cover already is left out. Overlaps come about where an edge has a rectangle that reaches
// beyond its ends, or that ends a hair's breadth beside it, as single precision has it.
void Dissection::AddRect(const CustomRect& rect) {
    std::vector<CustomRect> parts{rect};
    for (const CustomRect& other : m_rects) {
        std::vector<CustomRect> rest;
        for (const CustomRect& part : parts) {
            const auto common = Intersects(part, other);
            if (!common || common->width < LEAST_SIDE || common->height < LEAST_SIDE) {
                rest.push_back(part);
                continue;
            }
            const CustomRect around[] = {
                {part.x, part.y, part.width, part.y - common->y},
                {part.x, common->Bottom(), part.width, common->Bottom() - part.Bottom()},
                {part.x, common->y, common->x - part.x, common->height},
                {common->XMax(), common->y, part.XMax() - common->XMax(), common->height},
            };
            std::copy_if(std::begin(around), std::end(around), std::back_inserter(rest),
                         [](const CustomRect& r) { return r.width >= LEAST_SIDE && r.height >= LEAST_SIDE; });
        }
        parts = std::move(rest);
    }
    m_rects.insert(m_rects.end(), parts.begin(), parts.end());
}

}

std::vector<CustomRect> Algorithms::MinimumDissectionIntoRectanglesOfARectilinearPolygon(std::string_view points) {
    return Dissection(points).Run();
}

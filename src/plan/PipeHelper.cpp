#include "plan/PipeHelper.h"

#include <algorithm>
#include <map>
#include <ranges>
#include <span>

#include "plan/Join.h"
#include "plan/Outline.h"

namespace {

constexpr Decimal BELOW_HEATER = 0.5_d, BELOW_BOILER = 0.4_d;
constexpr Decimal AT_WALL = 0.25_d;  // a heater that is nearer stands on its wall

Vector3d WithHeight(Vector3d point, const Decimal& height) {
    point.y = height;
    return point;
}
Vector3d Lower(const Vector3d& point, const Decimal& by) { return WithHeight(point, point.y - by); }

// Of the pipes along the walls of a storey.
Decimal HeightOf(const PipeStorey& storey) { return (storey.Number - 1) * STOREY_HEIGHT + FLOOR_HEIGHT; }

// How far the point is from the outer face of the wall; none when it lies beside neither part of it.
std::optional<Decimal> Beside(const PlanWall& wall, const Vector3d& point) {
    const Decimal &along = wall.AlongX() ? point.x : point.z, &across = wall.AlongX() ? point.z : point.x;
    if (along <= wall.Low || along >= wall.High) return std::nullopt;
    return (wall.Outer() - across).Abs();
}

// An outer wall on the way around a storey.
struct OuterWall {
    PlanWall Wall;
    Vector3d Start, Ende;  // on its outer face
};

// Where the pipes of a heater leave those along the walls.
struct Connection {
    std::size_t Wall = 0;
    Decimal Along;  // from the start of that wall
    Vector3d Point;

    auto Place() const { return std::pair(Wall, Along); }
};

class StoreyPipes {
public:
    explicit StoreyPipes(const PipeStorey& storey) : m_storey(storey), m_height(HeightOf(storey)) {
        const PlanOutline outline = Trace(Join(storey.Rooms).Walls);
        m_rings = outline.Rings;
        for (const PlanWall& wall : outline.Walls) {
            const Vector3d low = WithHeight(wall.At(wall.Low, wall.Outer()), m_height);
            const Vector3d high = WithHeight(wall.At(wall.High, wall.Outer()), m_height);
            m_walls.push_back({wall, wall.Forwards() ? low : high, wall.Forwards() ? high : low});
        }
    }

    // The inner corner nearest to the boiler, at its height.
    Vector3d NearestWallPoint(const Vector3d& boiler) const {
        std::optional<Vector3d> nearest;
        for (const OuterWall& each : m_walls)
            for (const Decimal& end : {each.Wall.Low, each.Wall.High}) {
                const Vector3d point = WithHeight(each.Wall.At(end, each.Wall.Inner()), boiler.y);
                if (!nearest || Vector3d::Distance(point, boiler) < Vector3d::Distance(*nearest, boiler))
                    nearest = point;
            }
        return *nearest;
    }

    // Lays the pipes from the riser along the walls, up to where the last heater is connected, and from there to each
    // heater; around a shaft or a courtyard they go by themselves. A heater is as far from the boiler as the nearest
    // corner of the way around, or its end. `way` is how long the pipes are that lead here.
    void Lay(const Vector3d& riser, double way, PipePlan& plan) {
        const Vector3d from = WithHeight(riser, m_height);
        for (std::size_t i = 0; i < m_rings.size(); ++i) {
            const std::span ring(m_walls.begin() + std::ptrdiff_t(m_rings[i]),
                                 i + 1 < m_rings.size() ? m_rings[i + 1] - m_rings[i] : m_walls.size() - m_rings[i]);
            std::ranges::rotate(ring, std::ranges::min_element(ring, {}, [&](const OuterWall& wall) {
                                    return Vector3d::Distance(from, wall.Start);
                                }));
        }
        std::vector<Connection> connections;
        for (const PipeHeater& heater : m_storey.Heaters) connections.push_back(Connect(heater, plan));
        std::map<std::size_t, Connection> lasts;  // by the first wall of their ring
        for (const Connection& each : connections) {
            Connection& last = lasts.try_emplace(FirstOf(each.Wall), each).first->second;
            if (last.Place() < each.Place()) last = each;
        }

        std::vector<std::pair<Vector3d, double>> points;  // with the way up to them
        for (const auto& [first, last] : lasts) {
            DoublePipeList loop(true);
            const auto add = [&](const Vector3d& point) {
                loop.AddPipePoint(point);
                points.emplace_back(point, way + loop.Distance());
            };
            add(from);
            for (std::size_t i = first; i <= last.Wall; ++i) {
                add(m_walls[i].Start);
                add(i < last.Wall ? m_walls[i].Ende : last.Point);
            }
            plan.Pipes.insert(plan.Pipes.end(), loop.Pipes().begin(), loop.Pipes().end());
        }
        for (const PipeHeater& heater : m_storey.Heaters) {
            const auto nearest = std::ranges::min_element(
                points, {}, [&](const auto& point) { return Vector3d::Distance(point.first, heater.Position); });
            plan.DistanzZumKessel[heater.Id] = float(nearest->second);
        }
    }

private:
    // Of the ring to which the wall belongs.
    std::size_t FirstOf(std::size_t wall) const { return *std::prev(std::ranges::upper_bound(m_rings, wall)); }

    // Finds the outer wall that serves the heater: the nearest one beside which it stands, or that of the heater before
    // in the same room. One that stands on it is connected there, others from the nearer corner.
    Connection Connect(const PipeHeater& heater, PipePlan& plan) {
        const Vector3d& place = heater.Position;
        if (heater.Room != m_room) m_current = 0;
        m_room = heater.Room;
        std::optional<Decimal> best;
        for (std::size_t i = 0; i < m_walls.size(); ++i) {
            const std::optional<Decimal> distance = Beside(m_walls[i].Wall, place);
            if (!distance || (best && *distance >= *best)) continue;
            best = distance;
            m_current = i;
        }
        const OuterWall& wall = m_walls[m_current];
        Connection made{m_current};
        DoublePipeList branch(true);
        if (best && *best < AT_WALL) {
            made.Point = WithHeight(
                wall.Wall.AlongX() ? Vector3d(place.x, 0, wall.Start.z) : Vector3d(wall.Start.x, 0, place.z), m_height);
        } else {
            const bool atStart = Vector3d::Distance(place, wall.Start) < Vector3d::Distance(place, wall.Ende);
            made.Point = atStart ? wall.Start : wall.Ende;
            const std::size_t first = FirstOf(m_current);  // the way around ends where it begins
            if (made.Point == m_walls[first].Start) made.Wall = first;
            branch.AddPipePoint(made.Point);
        }
        made.Along = Vector3d::Distance(m_walls[made.Wall].Start, made.Point);
        branch.AddPipePoint(Lower(place, BELOW_HEATER));
        branch.AddPipePoint(place);
        plan.Pipes.insert(plan.Pipes.end(), branch.Pipes().begin(), branch.Pipes().end());
        return made;
    }

    const PipeStorey& m_storey;
    Decimal m_height;
    std::vector<OuterWall> m_walls;    // the ways around the storey, each from the riser on
    std::vector<std::size_t> m_rings;  // the first wall of each
    Guid m_room;
    std::size_t m_current = 0;
};

}

void DoublePipeList::AddPipePoint(const Vector3d& point) {
    auto lay = [&](const Vector3d& to) {
        m_pipes.push_back({*m_last, to});
        m_distance += m_pipes.back().Length();
        m_last = to;
    };
    if (!m_last) m_last = point;
    if (*m_last == point) return;
    if (m_straight && m_last->x != point.x && m_last->z != point.z) lay({m_last->x, point.y, point.z});
    lay(point);
}

PipePlan VerlegeLeitungen(const std::vector<PipeStorey>& house, const Vector3d& boiler) {
    auto heated = [](const PipeStorey& storey) { return !storey.Heaters.empty() && !storey.Rooms.empty(); };
    const auto lowest = std::ranges::find_if(house, heated);
    PipePlan plan;
    if (lowest == house.end()) return plan;
    const PipeStorey& highest = *std::ranges::find_if(house | std::views::reverse, heated);

    // One riser serves all storeys. It stands where the highest one has a wall.
    const Vector3d out = Lower(boiler, BELOW_BOILER), base = StoreyPipes(highest).NearestWallPoint(out);
    DoublePipeList toRiser(false);
    for (const Vector3d& point : {out, Vector3d(base.x, out.y, out.z), base}) toRiser.AddPipePoint(point);
    plan.Pipes = toRiser.Pipes();
    if (HeightOf(highest) > base.y) plan.Pipes.push_back({base, WithHeight(base, HeightOf(highest))});
    if (HeightOf(*lowest) < base.y) plan.Pipes.push_back({base, WithHeight(base, HeightOf(*lowest))});
    for (const PipeStorey& storey : house)  // up from the ground or down into a cellar: a pipe has a length either way
        if (heated(storey)) StoreyPipes(storey).Lay(base, toRiser.Distance() + double(HeightOf(storey).Abs()), plan);
    return plan;
}

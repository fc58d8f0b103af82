#include "plan/PipeHelper.h"

#include <algorithm>
#include <cmath>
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

// How far the point is from the outer face of the wall; none when it lies beside neither part of it.
std::optional<Decimal> Beside(const PlanWall& wall, const Vector3d& point) {
    const Decimal &along = wall.AlongX() ? point.x : point.z, &across = wall.AlongX() ? point.z : point.x;
    if (along <= wall.Low || along >= wall.High) return std::nullopt;
    return (wall.Outer() - across).Abs();
}

// An outer wall on the way around a storey, with the heaters that it serves.
struct OuterWall {
    PlanWall Wall;
    Vector3d Start, Ende;  // of the pipes along it, on its outer face
    std::vector<const PipeHeater*> Heaters = {};

    bool Carries(const PipeHeater& heater) const { return Beside(Wall, heater.Position).value_or(AT_WALL) < AT_WALL; }
};

// The inner corner nearest to the point, at its height.
Vector3d NearestCorner(std::span<const OuterWall> walls, const Vector3d& to) {
    std::optional<Vector3d> nearest;
    for (const OuterWall& each : walls)
        for (const Decimal& end : {each.Wall.Low, each.Wall.High}) {
            const Vector3d point = WithHeight(each.Wall.At(end, each.Wall.Inner()), to.y);
            if (!nearest || Vector3d::Distance(point, to) < Vector3d::Distance(*nearest, to)) nearest = point;
        }
    return *nearest;
}

class StoreyPipes {
public:
    explicit StoreyPipes(const PipeStorey& storey)
        : m_storey(storey), m_height((storey.Number - 1) * STOREY_HEIGHT + FLOOR_HEIGHT) {
        const PlanOutline outline = Trace(Join(storey.Rooms).Walls);
        for (const PlanWall& wall : outline.Walls) {
            const Vector3d low = WithHeight(wall.At(wall.Low, wall.Outer()), m_height);
            const Vector3d high = WithHeight(wall.At(wall.High, wall.Outer()), m_height);
            m_walls.push_back({wall, wall.Forwards() ? low : high, wall.Forwards() ? high : low});
        }
        for (std::size_t end = m_walls.size(); const std::size_t first : outline.Rings | std::views::reverse) {
            m_rings.emplace_back(m_walls.begin() + std::ptrdiff_t(first), end - first);
            end = first;
        }
    }

    // Lays the pipes from the boiler to a riser at the nearest wall, along the walls up to the last heater, and a
    // branch to each; around a shaft or a courtyard they go by themselves. A heater is as far from the boiler as the
    // nearest corner of the way around, or its end.
    void Lay(const Vector3d& boiler, PipePlan& plan) {
        AssignHeaters();
        const Vector3d riser = NearestCorner(m_walls, boiler), from = WithHeight(riser, m_height);
        DoublePipeList toStorey(false);
        for (const Vector3d& point : {boiler, Vector3d(riser.x, boiler.y, boiler.z), riser})
            toStorey.AddPipePoint(point);
        // Up and down it counts from the floor on which the boiler stands.
        const Decimal floor = int(std::floor(double(boiler.y / STOREY_HEIGHT))) * STOREY_HEIGHT;
        const double way = toStorey.Distance() + double((m_height - floor).Abs());
        toStorey.AddPipePoint(from);
        plan.Pipes.insert(plan.Pipes.end(), toStorey.Pipes().begin(), toStorey.Pipes().end());

        std::vector<std::pair<Vector3d, double>> points;  // with the way up to them
        for (std::span<OuterWall> ring : m_rings) {
            const Vector3d begin = NearestCorner(ring, from);
            const auto nearest = std::ranges::min_element(
                ring, {}, [&](const OuterWall& wall) { return Vector3d::Distance(begin, wall.Start); });
            const auto lowest = std::size_t(ring.end() - nearest);  // then the outline begins anew
            std::ranges::rotate(ring, nearest);
            while (!ring.empty() && ring.back().Heaters.empty()) ring = ring.first(ring.size() - 1);
            if (ring.empty()) continue;
            const bool atHeater = EndAtHeater(ring.back());

            DoublePipeList loop(true);
            const auto add = [&](const Vector3d& point) {
                loop.AddPipePoint(point);
                points.emplace_back(point, way + loop.Distance());
            };
            add(from);
            add(begin);
            for (std::size_t i = 0; i < ring.size(); ++i) {
                const bool isLast = i == ring.size() - 1;
                // They begin beside the first corner, and lead straight to the next one.
                if (i > 0 || (isLast && atHeater)) add(ring[i].Start);
                // From the lowest wall on they lead from start to start: an inward corner has two points.
                if (i < lowest || isLast) add(ring[i].Ende);
            }
            plan.Pipes.insert(plan.Pipes.end(), loop.Pipes().begin(), loop.Pipes().end());
            for (const OuterWall& wall : ring)
                for (const PipeHeater* heater : wall.Heaters) LayBranch(wall, *heater, plan);
        }
        for (const PipeHeater& heater : m_storey.Heaters) {
            const auto nearest = std::ranges::min_element(
                points, {}, [&](const auto& point) { return Vector3d::Distance(point.first, heater.Position); });
            plan.DistanzZumKessel[heater.Id] = float(nearest->second);
        }
    }

private:
    // A heater is served by the nearest outer wall beside which it stands, or by that of the one before in its room.
    void AssignHeaters() {
        Guid room;
        std::size_t found = 0;
        for (const PipeHeater& heater : m_storey.Heaters) {
            if (heater.Room != room) found = 0;
            room = heater.Room;
            std::optional<Decimal> best;
            for (std::size_t i = 0; i < m_walls.size(); ++i) {
                const std::optional<Decimal> distance = Beside(m_walls[i].Wall, heater.Position);
                if (!distance || (best && *distance >= *best)) continue;
                best = distance;
                found = i;
            }
            m_walls[found].Heaters.push_back(&heater);
        }
    }

    // If the heater that is farthest along the wall stands on it, the pipes end there; else the whole wall has them.
    static bool EndAtHeater(OuterWall& wall) {
        const PipeHeater& last = **std::ranges::max_element(wall.Heaters, {}, [&](const PipeHeater* heater) {
            return Vector3d::Distance(wall.Start, heater->Position);
        });
        if (!wall.Carries(last)) return false;
        wall.Ende = Lower(last.Position, BELOW_HEATER);
        (wall.Wall.AlongX() ? wall.Ende.z : wall.Ende.x) = wall.Wall.Outer();
        return true;
    }

    // Heaters that do not stand on their wall are reached from the nearer end of its pipes.
    static void LayBranch(const OuterWall& wall, const PipeHeater& heater, PipePlan& plan) {
        const Vector3d& place = heater.Position;
        DoublePipeList branch(true);
        if (!wall.Carries(heater))
            branch.AddPipePoint(
                Vector3d::Distance(place, wall.Start) < Vector3d::Distance(place, wall.Ende) ? wall.Start : wall.Ende);
        branch.AddPipePoint(Lower(place, BELOW_HEATER));
        branch.AddPipePoint(place);
        plan.Pipes.insert(plan.Pipes.end(), branch.Pipes().begin(), branch.Pipes().end());
    }

    const PipeStorey& m_storey;
    Decimal m_height;
    std::vector<OuterWall> m_walls;
    std::vector<std::span<OuterWall>> m_rings;  // the ways around the storey, which these walls make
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
    PipePlan plan;
    for (const PipeStorey& storey : house)
        if (!storey.Heaters.empty() && !storey.Rooms.empty())
            StoreyPipes(storey).Lay(Lower(boiler, BELOW_BOILER), plan);
    return plan;
}

#include "plan/PipeHelper.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <ranges>
#include <span>

#include "plan/Join.h"
#include "plan/Outline.h"

namespace {

constexpr Decimal BELOW_HEATER = 0.5_d, BELOW_BOILER = 0.4_d;
constexpr Decimal AT_WALL = 0.25_d;  // greatest distance of a heater on a wall from the wall's outer face

Vector3d WithHeight(Vector3d point, const Decimal& height) {
    point.y = height;
    return point;
}
void Add(PipePlan& plan, const DoublePipeList& run) {
    const std::vector<DoublePipe> pipes = run.Pipes();
    plan.Pipes.insert(plan.Pipes.end(), pipes.begin(), pipes.end());
}
Vector3d Lower(const Vector3d& point, const Decimal& by) { return WithHeight(point, point.y - by); }

// Distance of the point from the outer face of the wall; empty if the point is beyond an end of the wall.
std::optional<Decimal> Beside(const PlanWall& wall, const Vector3d& point) {
    const Decimal &along = wall.AlongX() ? point.x : point.z, &across = wall.AlongX() ? point.z : point.x;
    if (along <= wall.Low || along >= wall.High) return std::nullopt;
    return (wall.Outer() - across).Abs();
}

// An outer wall of the storey, with the pipes along it and the heaters that they supply.
struct OuterWall {
    PlanWall Wall;
    Vector3d Start, Ende;  // ends of the pipes along the wall, on its outer face
    std::vector<const PipeHeater*> Heaters = {};

    bool Carries(const PipeHeater& heater) const { return Beside(Wall, heater.Position).value_or(AT_WALL) < AT_WALL; }
};

// The end of an inner wall face that is nearest to `to`, at the height of `to`.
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

    // Lays the pipes from the boiler to a riser at the nearest corner, along the outer walls to the last heater, and a
    // branch to each heater. Shafts and courtyards have pipes of their own along their walls. The distance of a heater
    // is that of the nearest corner or end of the pipes along the walls.
    void Lay(const Vector3d& boiler, PipePlan& plan) {
        AssignHeaters();
        const Vector3d riser = NearestCorner(m_walls, boiler), from = WithHeight(riser, m_height);
        DoublePipeList toStorey{false};
        for (const Vector3d& point : {boiler, Vector3d(riser.x, boiler.y, boiler.z), riser})
            toStorey.AddPipePoint(point);
        // The vertical distance counts from the floor on which the boiler stands, not from the boiler itself.
        const Decimal floor = int(std::floor(double(boiler.y / STOREY_HEIGHT))) * STOREY_HEIGHT;
        const double lengthToStorey = toStorey.Distance() + double((m_height - floor).Abs());
        plan.Connections.push_back({PipeConnection::At::Boiler, riser, toStorey.Distance()});
        plan.Connections.push_back({PipeConnection::At::Storey, from, lengthToStorey});
        toStorey.AddPipePoint(from);
        Add(plan, toStorey);

        std::vector<std::pair<Vector3d, double>> points;  // ends of the pipes, with their distance from the boiler
        for (std::span<OuterWall> ring : m_rings) {
            const Vector3d begin = NearestCorner(ring, from);
            const auto nearest = std::ranges::min_element(
                ring, {}, [&](const OuterWall& wall) { return Vector3d::Distance(begin, wall.Start); });
            const auto lowest = std::size_t(ring.end() - nearest);  // index of the wall with which the outline begins
            std::ranges::rotate(ring, nearest);
            while (!ring.empty() && ring.back().Heaters.empty()) ring = ring.first(ring.size() - 1);
            if (ring.empty()) continue;
            const bool atHeater = EndAtHeater(ring.back());

            DoublePipeList loop{true};
            const auto add = [&](const Vector3d& point) {
                loop.AddPipePoint(point);
                points.emplace_back(point, lengthToStorey + loop.Distance());
            };
            add(from);
            add(begin);
            for (std::size_t i = 0; i < ring.size(); ++i) {
                const bool isLast = i == ring.size() - 1;
                // The pipes start near the first corner and lead straight to the second.
                if (i > 0 || (isLast && atHeater)) add(ring[i].Start);
                // An inward corner has two points: the end of one wall and the start of the next. From the first wall
                // of the outline on, the pipes only touch the starts.
                if (i < lowest || isLast) add(ring[i].Ende);
            }
            Add(plan, loop);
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
    // A heater is supplied along the nearest outer wall beside which it stands. If it stands beside none, it shares the
    // wall of the previous heater in its room, or the first wall.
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

    // Ends the pipes at the heater farthest along the wall, if it is mounted there; false: they cover the whole wall.
    static bool EndAtHeater(OuterWall& wall) {
        const PipeHeater& last = **std::ranges::max_element(wall.Heaters, {}, [&](const PipeHeater* heater) {
            return Vector3d::Distance(wall.Start, heater->Position);
        });
        if (!wall.Carries(last)) return false;
        wall.Ende = Lower(last.Position, BELOW_HEATER);
        (wall.Wall.AlongX() ? wall.Ende.z : wall.Ende.x) = wall.Wall.Outer();
        return true;
    }

    // A heater on its wall is supplied from directly below, any other from the nearer end of the pipes along the wall.
    static void LayBranch(const OuterWall& wall, const PipeHeater& heater, PipePlan& plan) {
        const Vector3d& place = heater.Position;
        DoublePipeList branch{true};
        if (!wall.Carries(heater))
            branch.AddPipePoint(
                Vector3d::Distance(place, wall.Start) < Vector3d::Distance(place, wall.Ende) ? wall.Start : wall.Ende);
        branch.AddPipePoint(Lower(place, BELOW_HEATER));
        branch.AddPipePoint(place);
        Add(plan, branch);
    }

    const PipeStorey& m_storey;
    Decimal m_height;
    std::vector<OuterWall> m_walls;
    std::vector<std::span<OuterWall>> m_rings;  // closed rings of `m_walls`: outer shell, courtyards, shafts
};

}

void DoublePipeList::AddPipePoint(const Vector3d& point) {
    if (!PointList.empty()) {
        const Vector3d last = PointList.back();
        if (Straight && last.x != point.x && last.z != point.z) PointList.emplace_back(last.x, point.y, point.z);
    }
    PointList.push_back(point);
}

std::vector<DoublePipe> DoublePipeList::Pipes() const {
    std::vector<DoublePipe> pipes;
    for (std::size_t i = 1; i < PointList.size(); ++i) pipes.push_back({PointList[i - 1], PointList[i]});
    return pipes;
}

double DoublePipeList::DistanceUntilPoint(std::size_t index) const {
    double distance = 0;
    if (index < PointList.size())
        for (std::size_t i = 0; i < index; ++i) distance += DoublePipe{PointList[i], PointList[i + 1]}.Length();
    return distance;
}

PipePlan VerlegeLeitungen(const std::vector<PipeStorey>& house, const Vector3d& boilerCentre) {
    PipePlan plan;
    for (const PipeStorey& storey : house)
        if (!storey.Heaters.empty() && !storey.Rooms.empty())
            StoreyPipes(storey).Lay(Lower(boilerCentre, BELOW_BOILER), plan);
    return plan;
}

#include "plan/PipeHelper.h"

#include <algorithm>
#include <ranges>

#include "plan/Join.h"
#include "plan/Outline.h"

namespace {

constexpr Decimal ABOVE_FLOOR = 0.1_d;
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
    Vector3d Start, Ende;  // on its outer face
    std::vector<const PipeHeater*> Heaters = {};
};

class StoreyPipes {
public:
    explicit StoreyPipes(const PipeStorey& storey)
        : m_storey(storey), m_height((storey.Number - 1) * STOREY_HEIGHT + FLOOR_HEIGHT) {
        for (const PlanWall& wall : Trace(Join(storey.Rooms).Walls).Walls) {
            const Vector3d low = WithHeight(wall.At(wall.Low, wall.Outer()), m_height);
            const Vector3d high = WithHeight(wall.At(wall.High, wall.Outer()), m_height);
            m_walls.push_back({wall, wall.Forwards() ? low : high, wall.Forwards() ? high : low});
        }
    }

    // Where the storey's pipes begin: the inner corner nearest to the boiler.
    Vector3d NearestWallPoint(const Vector3d& boiler) const {
        std::optional<Vector3d> nearest;
        for (const OuterWall& each : m_walls)
            for (const Decimal& end : {each.Wall.Low, each.Wall.High}) {
                const Vector3d point = WithHeight(each.Wall.At(end, each.Wall.Inner()), m_height + ABOVE_FLOOR);
                if (!nearest || Vector3d::Distance(point, boiler) < Vector3d::Distance(*nearest, boiler))
                    nearest = point;
            }
        return *nearest;
    }

    // Lays the pipes along the walls and to the heaters. `way` is how long those are that lead to the riser.
    void Lay(const Vector3d& from, double way, PipePlan& plan) {
        for (const PipeHeater& heater : m_storey.Heaters) Branch(heater, plan);

        DoublePipeList loop(true);
        std::vector<std::pair<Vector3d, double>> points;  // with the way up to them
        for (const Vector3d& point : Points(m_storey.Number > 0 ? WithHeight(from, m_height) : from)) {
            loop.AddPipePoint(point);
            points.emplace_back(point, loop.Distance());
        }
        plan.Pipes.insert(plan.Pipes.end(), loop.Pipes().begin(), loop.Pipes().end());
        for (const PipeHeater& heater : m_storey.Heaters) {
            const auto nearest = std::ranges::min_element(
                points, {}, [&](const auto& point) { return Vector3d::Distance(point.first, heater.Position); });
            // Up from the ground or down into a cellar: a pipe has a length either way.
            plan.DistanzZumKessel[heater.Id] = float(nearest->second + double(m_height.Abs()) + way);
        }
    }

private:
    // Finds the outer wall that serves the heater: the nearest one beside which it stands, or that of the heater before
    // in the same room.
    void Branch(const PipeHeater& heater, PipePlan& plan) {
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
        OuterWall& wall = m_walls[m_current];
        wall.Heaters.push_back(&heater);

        DoublePipeList branch(true);
        if (best && *best >= AT_WALL)
            branch.AddPipePoint(
                Vector3d::Distance(place, wall.Start) < Vector3d::Distance(place, wall.Ende) ? wall.Start : wall.Ende);
        branch.AddPipePoint(Lower(place, BELOW_HEATER));
        branch.AddPipePoint(place);
        plan.Pipes.insert(plan.Pipes.end(), branch.Pipes().begin(), branch.Pipes().end());
    }

    // The way along the walls up to the last heater, beginning with the wall whose start is nearest.
    std::vector<Vector3d> Points(const Vector3d& from) const {
        std::vector<Vector3d> points{from};
        const auto nearest = std::ranges::min_element(
            m_walls, {}, [&](const OuterWall& wall) { return Vector3d::Distance(from, wall.Start); });
        std::vector<const OuterWall*> way;
        for (auto wall = nearest; wall != m_walls.end(); ++wall) way.push_back(&*wall);
        for (auto wall = m_walls.begin(); wall != nearest; ++wall) way.push_back(&*wall);
        while (way.back()->Heaters.empty()) way.pop_back();

        const OuterWall& last = *way.back();
        way.pop_back();
        for (const OuterWall* wall : way) {
            if (wall != &*nearest) points.push_back(wall->Start);
            if (wall >= &*nearest) points.push_back(wall->Ende);
        }
        points.push_back(last.Start);
        const PipeHeater& heater = **std::ranges::max_element(
            last.Heaters, {}, [&](const PipeHeater* each) { return Vector3d::Distance(last.Start, each->Position); });
        Vector3d end = Lower(heater.Position, BELOW_HEATER);
        const bool atWall = Beside(last.Wall, end).value_or(AT_WALL) < AT_WALL;
        (last.Wall.AlongX() ? end.z : end.x) = last.Wall.Outer();
        points.push_back(atWall ? end : last.Ende);
        return points;
    }

    const PipeStorey& m_storey;
    Decimal m_height;  // of the pipes along the walls
    std::vector<OuterWall> m_walls;
    Guid m_room;
    std::size_t m_current = 0;
};

}

void DoublePipeList::AddPipePoint(const Vector3d& point, bool degrees) {
    auto lay = [&](const Vector3d& to) {
        m_pipes.push_back({*m_last, to, degrees});
        m_distance += m_pipes.back().Length();
        m_last = to;
    };
    if (!m_last) {
        m_last = point;
        return;
    }
    if (m_straight && m_last->x != point.x && m_last->z != point.z) lay({m_last->x, point.y, point.z});
    lay(point);
}

PipePlan VerlegeLeitungen(const std::vector<PipeStorey>& house, const Vector3d& boiler) {
    auto heated = [](const PipeStorey& storey) { return !storey.Heaters.empty() && !storey.Rooms.empty(); };
    const auto lowest = std::ranges::find_if(house, heated);
    PipePlan plan;
    if (lowest == house.end()) return plan;
    const PipeStorey& highest = *std::ranges::find_if(house | std::views::reverse, heated);

    DoublePipeList toRiser(false);
    Vector3d base;  // of the riser
    for (const PipeStorey& storey : house) {
        if (!heated(storey)) continue;
        StoreyPipes pipes(storey);
        const Vector3d start = pipes.NearestWallPoint(boiler);
        // Each storey counts its own way to the riser; that of the highest one is shown.
        toRiser = DoublePipeList(false);
        const Vector3d out = Lower(boiler, BELOW_BOILER);
        base = WithHeight(start, out.y);
        for (const Vector3d& point : {out, Vector3d(base.x, out.y, out.z), base}) toRiser.AddPipePoint(point, true);
        pipes.Lay(start, toRiser.Distance(), plan);
    }
    plan.Pipes.insert(plan.Pipes.end(), toRiser.Pipes().begin(), toRiser.Pipes().end());

    auto rise = [&](int storey) {
        plan.Pipes.push_back({base, Lower(base, BELOW_BOILER - (storey - 1) * STOREY_HEIGHT)});
    };
    auto built = [&](auto which) {
        return std::ranges::count_if(
            house, [&](const PipeStorey& storey) { return !storey.Rooms.empty() && which(storey.Number); });
    };
    if (built([&](int number) { return number > 0 && number <= highest.Number; }) > 1) rise(highest.Number);
    if (built([](int number) { return number < 1; }) > 0) rise(lowest->Number);
    return plan;
}

#include "plan/Mend.h"

#include <algorithm>
#include <optional>

#include "plan/Move.h"
#include "plan/Outline.h"

namespace {

constexpr Decimal FARTHEST = 100'000;  // from the middle of the plan
constexpr Decimal LONGEST = 5000;      // users type up to 999 m

// Whether it has some size, and not too much.
bool IsPossible(const PlanRoom& room) {
    Decimal low[2] = {FARTHEST, FARTHEST}, high[2] = {-FARTHEST, -FARTHEST};
    for (const PlanWall& wall : room.Walls) {
        if (wall.Length() <= 0 || wall.Length() > LONGEST) return false;
        for (const Decimal& place : {wall.Line, wall.Low, wall.High})
            if (place.Abs() > FARTHEST) return false;
        Decimal &least = low[wall.AlongX()], &most = high[wall.AlongX()];
        least = Decimal::Min(least, wall.Line);
        most = Decimal::Max(most, wall.Line);
    }
    return low[0] + THICK < high[0] && low[1] + THICK < high[1];
}

// Each wall leads from the one before to the next one, which tells its place a second time.
std::optional<PlanRoom> FromNeighbours(PlanRoom room) {
    const std::vector<PlanWall> stored = room.Walls;
    const auto before = [&](std::size_t i) { return i ? i - 1 : stored.size() - 1; };
    const auto after = [&](std::size_t i) { return i + 1 < stored.size() ? i + 1 : 0; };
    for (std::size_t i = 0; i < stored.size(); ++i) {
        const PlanWall &from = stored[before(i)], &to = stored[after(i)];
        const Decimal end = from.Forwards() ? from.High - HALF_THICK : from.Low + HALF_THICK;
        const Decimal start = to.Forwards() ? to.Low + HALF_THICK : to.High - HALF_THICK;
        if (end == start && from.Length() > THICK && to.Length() > THICK) room.Walls[i].Line = end;
    }
    for (std::size_t i = 0; i < stored.size(); ++i) {
        const Decimal &from = room.Walls[before(i)].Line, &to = room.Walls[after(i)].Line;
        room.Walls[i].Low = Decimal::Min(from, to) - HALF_THICK;
        room.Walls[i].High = Decimal::Max(from, to) + HALF_THICK;
    }
    if (!IsPossible(room) || !Trace(room.Walls).Valid()) return std::nullopt;
    return room;
}

// Their lengths tell the shape, one wall after the other.
std::optional<PlanRoom> FromLengths(PlanRoom room) {
    Vector3d corner;
    for (PlanWall& wall : room.Walls) {
        Decimal &along = wall.AlongX() ? corner.x : corner.z, &across = wall.AlongX() ? corner.z : corner.x;
        const Decimal begin = along, length = wall.Length() - THICK;
        along += wall.Forwards() ? length : -length;
        wall.Line = across;
        wall.Low = Decimal::Min(begin, along) - HALF_THICK;
        wall.High = Decimal::Max(begin, along) + HALF_THICK;
    }
    if (!IsPossible(room) || !Trace(room.Walls).Valid()) return std::nullopt;
    return room;
}

// A small one.
PlanRoom Plain(const PlanRoom& room) {
    PlanRoom plain = Cell({0, 3, 0, 3});
    plain.Id = room.Id;
    for (PlanWall& wall : plain.Walls)
        if (const auto old = std::ranges::find(room.Walls, wall.Side, &PlanWall::Side); old != room.Walls.end())
            wall.Id = old->Id;
    return plain;
}

// Of walls in one place the first one stays, with what stands on the others.
std::optional<PlanRoom> WithoutTwins(const PlanRoom& room) {
    PlanRoom single{room.Id, {}};
    for (const PlanWall& wall : room.Walls) {
        const auto twin = std::ranges::find_if(single.Walls, [&](const PlanWall& other) {
            return other.Side == wall.Side && other.Line == wall.Line && other.Low == wall.Low &&
                   other.High == wall.High;
        });
        if (twin == single.Walls.end())
            single.Walls.push_back(wall);
        else
            twin->From.push_back(wall.Id);
    }
    if (single.Walls.size() == room.Walls.size() || !Trace(single.Walls).Valid()) return std::nullopt;
    return single;
}

Decimal RightOf(const PlanRoom& room) {
    Decimal right = -FARTHEST;
    for (const PlanWall& wall : room.Walls)
        if (wall.AlongX()) right = Decimal::Max(right, wall.High);
    return right;
}

void MoveTo(PlanRoom& room, const Decimal& left) {
    Decimal low = FARTHEST;
    for (const PlanWall& wall : room.Walls)
        if (wall.AlongX()) low = Decimal::Min(low, wall.Low);
    Shift(room, left - low, 0);
}

}

bool Mend(std::vector<PlanRoom>& storey) {
    bool wasWrong = false;
    std::vector<PlanRoom*> lost;  // nothing tells where they stood
    Decimal right = 0;
    for (PlanRoom& room : storey) {
        if (room.Walls.empty()) continue;
        const bool isPossible = IsPossible(room);
        if (!isPossible || !Trace(room.Walls).Closed) {
            const auto mended = FromNeighbours(room);
            if (mended || !isPossible) {
                int moved = 0;
                for (std::size_t i = 0; mended && i < room.Walls.size(); ++i)
                    moved += mended->Walls[i].Line != room.Walls[i].Line;
                room = mended ? *mended : FromLengths(room).value_or(Plain(room));
                wasWrong = true;
                if (!mended || moved > 1) {
                    lost.push_back(&room);
                    continue;
                }
            }
        }
        if (auto single = WithoutTwins(room)) {
            room = std::move(*single);
            wasWrong = true;
        }
        right = Decimal::Max(right, RightOf(room));
    }
    for (PlanRoom* room : lost) {
        MoveTo(*room, right + 1);
        right = RightOf(*room);
    }
    return wasWrong;
}

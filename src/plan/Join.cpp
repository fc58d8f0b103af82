#include "plan/Join.h"

#include <algorithm>
#include <span>

#include "plan/Outline.h"

namespace {

// Joins the walls on one line, sorted by `Low`: removes sections with a room on both sides, and merges the rest.
void JoinLine(std::span<const PlanWall> line, std::vector<PlanWall>& result) {
    struct End {
        Decimal at;  // corner, on the centre line of the crossing wall
        bool upwards;
        int change;
    };
    std::vector<End> ends;
    ends.reserve(2 * line.size());
    for (const PlanWall& wall : line) {
        const auto [low, high] = wall.CentreLine();
        ends.push_back({low, wall.FacesUpOrRight(), 1});
        ends.push_back({high, wall.FacesUpOrRight(), -1});
    }
    std::ranges::sort(ends, {}, &End::at);

    auto add = [&](bool upwards, const Decimal& from, const Decimal& to) {
        PlanWall wall = *std::ranges::find(line, upwards, &PlanWall::FacesUpOrRight);
        wall.Low = from - HALF_WALL_THICKNESS;
        wall.High = to + HALF_WALL_THICKNESS;
        wall.Id = {};
        wall.ReplacedWalls.clear();
        for (const PlanWall& old : line) {
            if (old.Low + WALL_THICKNESS >= wall.High) break;
            if (old.FacesUpOrRight() != upwards || old.High - WALL_THICKNESS <= wall.Low) continue;
            if (old.Low == wall.Low && old.High == wall.High) {
                wall = old;
                break;
            }
            if (old.Id.Empty())
                wall.ReplacedWalls.insert(wall.ReplacedWalls.end(), old.ReplacedWalls.begin(), old.ReplacedWalls.end());
            else
                wall.ReplacedWalls.push_back(old.Id);
        }
        result.push_back(std::move(wall));
    };
    int count[2] = {};  // number of walls at the current position, by `FacesUpOrRight`
    int side = -1;      // `FacesUpOrRight` of the wall that remains at the current position; -1: none
    Decimal begin;
    for (std::size_t i = 0; i < ends.size(); ++i) {
        count[ends[i].upwards] += ends[i].change;
        if (i + 1 < ends.size() && ends[i + 1].at == ends[i].at) continue;
        const int now = (count[0] > 0) == (count[1] > 0) ? -1 : count[1] > 0;
        if (now == side) continue;
        if (side >= 0) add(side, begin, ends[i].at);
        side = now;
        begin = ends[i].at;
    }
}

void JoinWalls(std::vector<PlanWall>& walls) {
    std::ranges::sort(walls, [](const PlanWall& a, const PlanWall& b) {
        if (a.AlongX() != b.AlongX()) return a.AlongX();
        if (a.Line != b.Line) return a.Line < b.Line;
        return a.Low < b.Low;
    });
    std::vector<PlanWall> result;
    result.reserve(walls.size());
    for (auto begin = walls.begin(); begin != walls.end();) {
        const auto end = std::find_if(begin, walls.end(), [&](const PlanWall& wall) {
            return wall.AlongX() != begin->AlongX() || wall.Line != begin->Line;
        });
        if (end - begin == 1)
            result.push_back(std::move(*begin));
        else
            JoinLine({begin, end}, result);
        begin = end;
    }
    walls = std::move(result);
}

// The gaps between walls of the room that stand back to back. Walls whose ends differ by no more than `tolerance` count
// as equally long.
std::vector<PlanRect> Gaps(const PlanRoom& room, const Decimal& tolerance = 0) {
    std::vector<PlanRect> gaps;
    for (const auto& [wall, next] : FacingWalls({&room, 1})) {
        const Interval a = wall->CentreLine(), b = next->CentreLine(), common = Common(a, b);
        const Interval whole{Decimal::Min(a.Low, b.Low), Decimal::Max(a.High, b.High)};
        const auto& [low, high] = whole.Length() - common.Length() <= tolerance ? whole : common;
        gaps.push_back(wall->AlongX() ? PlanRect{low, high, wall->Line, next->Line}
                                      : PlanRect{wall->Line, next->Line, low, high});
    }
    return gaps;
}

// Joins the walls, and fills the gaps between them, except those to keep, which may have grown by some centimetres.
void JoinWalls(PlanRoom& room, const std::vector<PlanRect>& kept) {
    const auto isKept = [&](const PlanRect& gap) {
        return std::ranges::any_of(kept, [&](const PlanRect& end) {
            return gap.Left >= end.Left - WALL_THICKNESS && gap.Right <= end.Right + WALL_THICKNESS &&
                   gap.Low >= end.Low - WALL_THICKNESS && gap.High <= end.High + WALL_THICKNESS;
        });
    };
    std::vector<PlanRect> done;
    do {
        JoinWalls(room.Walls);
        done.clear();
        for (const PlanRect& gap : Gaps(room)) {
            if (isKept(gap)) continue;
            // Where three rooms meet, two gaps contain the same corner: one cell fills it, the next pass does the rest.
            if (std::ranges::any_of(done, [&](const PlanRect& other) { return Overlap(gap, other); })) continue;
            std::ranges::copy(Cell(gap).Walls, std::back_inserter(room.Walls));
            done.push_back(gap);
        }
    } while (!done.empty());
}

// Takes out of the room what lies in one of the rectangles.
void Cut(PlanRoom& room, const std::vector<PlanRect>& rects) {
    for (const PlanRect& rect : rects)
        for (const PlanRect& floor : Floor(room)) {
            if (!Overlap(floor, rect)) continue;
            const PlanRoom hole = Cell({Decimal::Max(floor.Left, rect.Left), Decimal::Min(floor.Right, rect.Right),
                                        Decimal::Max(floor.Low, rect.Low), Decimal::Min(floor.High, rect.High)});
            for (PlanWall wall : hole.Walls) {
                wall.Side = invertWandausrichtung(wall.Side);
                room.Walls.push_back(wall);
            }
            JoinWalls(room.Walls);
        }
}

}

void Join(PlanRoom& room, const PlanRoom& other) {
    // Ends of walls that reach into one of the rooms. The other room may cover some centimetres of them.
    std::vector<PlanRect> ends = Gaps(room, WALL_THICKNESS);
    std::ranges::copy(Gaps(other, WALL_THICKNESS), std::back_inserter(ends));
    room.Walls.insert(room.Walls.end(), other.Walls.begin(), other.Walls.end());
    JoinWalls(room.Walls);
    Cut(room, ends);
    JoinWalls(room, ends);
    // An end that has lost its hold would make the room a ring: it goes.
    PlanOutline outline = Trace(room.Walls);
    if (outline.Rings.size() == 1 || !Trace(Join({room}).Walls).Valid()) return;
    outline.Walls.resize(outline.Rings[1]);
    room.Walls = std::move(outline.Walls);
}

PlanRoom Join(const std::vector<PlanRoom>& rooms) {
    PlanRoom all;
    for (const PlanRoom& room : rooms) all.Walls.insert(all.Walls.end(), room.Walls.begin(), room.Walls.end());
    JoinWalls(all, {});
    return all;
}

#include "plan/Join.h"

#include <algorithm>
#include <span>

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

// Adds cells that fill the gaps between walls standing back to back; false if there are none.
bool FillBetween(PlanRoom& room) {
    std::vector<PlanRect> cells;
    for (const auto& [wall, next] : FacingWalls({&room, 1})) {
        const auto [low, high] = Common(wall->CentreLine(), next->CentreLine());
        const PlanRect cell =
            wall->AlongX() ? PlanRect{low, high, wall->Line, next->Line} : PlanRect{wall->Line, next->Line, low, high};
        // Where three rooms meet, two gaps contain the same corner: one cell fills it, the next pass does the rest.
        if (std::ranges::none_of(cells, [&](const PlanRect& other) { return Overlap(cell, other); }))
            cells.push_back(cell);
    }
    for (const PlanRect& cell : cells) {
        const PlanRoom walls = Cell(cell);
        room.Walls.insert(room.Walls.end(), walls.Walls.begin(), walls.Walls.end());
    }
    return !cells.empty();
}

void JoinWalls(PlanRoom& room) {
    do JoinWalls(room.Walls);
    while (FillBetween(room));
}

}

void Join(PlanRoom& room, const PlanRoom& other) {
    room.Walls.insert(room.Walls.end(), other.Walls.begin(), other.Walls.end());
    JoinWalls(room);
}

PlanRoom Join(const std::vector<PlanRoom>& rooms) {
    PlanRoom all;
    for (const PlanRoom& room : rooms) all.Walls.insert(all.Walls.end(), room.Walls.begin(), room.Walls.end());
    JoinWalls(all);
    return all;
}

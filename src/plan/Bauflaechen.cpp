#include "plan/Bauflaechen.h"

#include <algorithm>
#include <map>
#include <ranges>
#include <span>

#include "plan/Join.h"

namespace {

// Least distance between the lines of two walls with free space between them: a narrower gap is part of the wall.
const Decimal MIN_GAP = BACK_TO_BACK + 0.001_d;

struct Axis {
    Decimal PlanRect::*From, PlanRect::*To;
};
constexpr Axis X{&PlanRect::Left, &PlanRect::Right}, Z{&PlanRect::Low, &PlanRect::High};

// The walls around free space, ordered by side and line.
class Surroundings {
public:
    struct Facing : Interval {
        Decimal Away;
    };

    void Add(const PlanWall& wall) { m_walls[{wall.Side, wall.Line}].push_back(wall.CentreLine()); }
    // The walls less than `most` away that face the outer side of `wall`.
    std::vector<Facing> WallsFacing(const PlanWall& wall, const Decimal& most) const {
        const WandAusrichtung facing = invertWandausrichtung(wall.Side);
        const Decimal end = wall.FacesUpOrRight() ? wall.Line + most : wall.Line - most;
        const auto [low, high] = wall.CentreLine();
        std::vector<Facing> found;
        for (auto line = m_walls.lower_bound({facing, Decimal::Min(wall.Line, end)});
             line != m_walls.end() && line->first <= std::pair(facing, Decimal::Max(wall.Line, end)); ++line)
            for (const Interval& each : line->second)
                if (line->first.second != end && each.Low < high && low < each.High)
                    found.push_back({each, (line->first.second - wall.Line).Abs()});
        return found;
    }

private:
    std::map<std::pair<WandAusrichtung, Decimal>, std::vector<Interval>> m_walls;
};

class Tiles {
public:
    Tiles(const std::vector<PlanWall>& outline, const Decimal& cell, const std::vector<PlanRect>& given)
        : m_cell(cell) {
        for (const PlanWall& wall : outline) m_rooms.Add(wall);
        m_around = m_rooms;
        for (const PlanRect& tile : given) Add(tile);
    }

    // Lays tiles outside of a wall, from its left or upper end, where at least `least` is free in width and depth.
    void Lay(const PlanWall& wall, const Decimal& least) {
        for (Interval free : Free(wall, least))
            while (free.Length() >= least) {
                Interval part = free;
                if (wall.AlongX())
                    part.High = Decimal::Min(free.High, free.Low + m_cell);
                else
                    part.Low = Decimal::Max(free.Low, free.High - m_cell);
                PlanRect tile = wall.AlongX() ? PlanRect{part.Low, part.High, wall.Line, wall.Line}
                                              : PlanRect{wall.Line, wall.Line, part.Low, part.High};
                Extend(tile, wall.Side, m_cell);
                // Covering a remainder on one side can bring the tile to a remainder on another side.
                for (PlanRect before{}; tile != before;) {
                    before = tile;
                    for (const PlanWall& edge : Cell(tile).Walls) Extend(tile, edge.Side, 0);
                }
                PassSteps(tile, wall);
                if (wall.AlongX())
                    free.Low = tile.Right;
                else
                    free.High = tile.Low;
                // Skip a narrow but deep space: it lies beside a step in the outline, whose longer walls get tiles.
                const Decimal depth = wall.AlongX() ? tile.High - tile.Low : tile.Right - tile.Left;
                if (part.Length() >= MIN_ROOM_WIDTH || depth < MIN_ROOM_WIDTH) Add(tile);
            }
    }

    std::vector<PlanRect> All;

private:
    void Add(const PlanRect& tile) {
        for (const PlanWall& wall : Cell(tile).Walls) m_around.Add(wall);
        All.push_back(tile);
    }
    std::vector<Interval> Free(const PlanWall& wall, const Decimal& least) const {
        std::vector<Surroundings::Facing> taken = m_around.WallsFacing(wall, least);
        auto [low, high] = wall.CentreLine();
        taken.push_back({{high, high}});
        std::ranges::sort(taken, {}, &Interval::Low);
        std::vector<Interval> free;
        for (const Interval& each : taken) {
            if (each.Low - low >= least) free.push_back({low, each.Low});
            low = Decimal::Max(low, each.High);
        }
        return free;
    }
    // Moves a side of the tile outwards by `far`, but not beyond the next wall. If less than 0.8 m would remain before
    // the next wall, or of a wall beside the tile, the tile covers the remainder as well.
    void Extend(PlanRect& tile, WandAusrichtung side, const Decimal& far) const {
        const PlanRoom cell = Cell(tile);
        const PlanWall& edge = *std::ranges::find(cell.Walls, side, &PlanWall::Side);
        const Axis& axis = edge.AlongX() ? Z : X;
        Decimal& line = tile.*(edge.FacesUpOrRight() ? axis.To : axis.From);
        const auto move = [&](const Decimal& distance) { line += edge.FacesUpOrRight() ? distance : -distance; };
        const auto inTheWay = m_around.WallsFacing(edge, far + MIN_ROOM_WIDTH);
        if (!inTheWay.empty()) return move(std::ranges::min(inTheWay, {}, &Surroundings::Facing::Away).Away);
        move(far);
        Decimal rest;
        for (const PlanWall& flank : Cell(tile).Walls) {
            if (flank.AlongX() == edge.AlongX()) continue;
            for (const Interval& wall : m_rooms.WallsFacing(flank, MIN_GAP)) {
                const Decimal left = edge.FacesUpOrRight() ? wall.High - line : line - wall.Low;
                if (left < MIN_ROOM_WIDTH) rest = Decimal::Max(rest, left);
            }
        }
        move(rest);
    }
    // Measured rooms differ by centimetres: here, room a reaches a little further than `wall`, the upper wall of b. The
    // tile begins beyond such a step if it can then also cover a narrow remainder, here r, that is wider than the step.
    //
    //     +-----+---+--------+
    //     |  c  | r :  tile  :
    //     +-----+---+        :
    //     |    a    +--------+
    //     |         |   b    |
    void PassSteps(PlanRect& tile, const PlanWall& wall) const {
        const Axis &along = wall.AlongX() ? X : Z, &across = wall.AlongX() ? Z : X;
        const auto width = [&](const PlanRect& rect) { return rect.*along.To - rect.*along.From; };
        for (const PlanWall& edge : Cell(tile).Walls) {
            if (edge.AlongX() == wall.AlongX()) continue;
            for (const Surroundings::Facing& each : m_rooms.WallsFacing(edge, MIN_GAP)) {
                PlanRect past = tile;
                Decimal& base = past.*(wall.FacesUpOrRight() ? across.From : across.To);
                // Nothing is left to pass if the tile already begins beyond a longer step on its other side.
                const Decimal step = Decimal::Max(0, wall.FacesUpOrRight() ? each.High - base : base - each.Low);
                if (each.Away != 0 || step > BACK_TO_BACK) continue;
                base += wall.FacesUpOrRight() ? step : -step;
                Extend(past, wall.Side, step);  // keeps the depth
                Extend(past, edge.Side, 0);
                if (width(past) > width(tile) + step) tile = past;
            }
        }
    }

    Decimal m_cell;
    Surroundings m_rooms, m_around;  // `m_around` includes the edges of the tiles
};

}

std::vector<PlanRect> Bauflaechen(const std::vector<PlanRoom>& plan, const Decimal& grid, std::vector<PlanRect> tiles) {
    const Decimal cell = grid + WALL_THICKNESS;
    const std::vector<PlanWall> outline = Join(plan).Walls;
    if (outline.empty() && tiles.empty()) return {{-cell / 2, cell / 2, -cell / 2, cell / 2}};
    Tiles all(outline, cell, tiles);
    for (const Decimal& least : {MIN_ROOM_WIDTH, MIN_GAP})  // narrow gaps last, as wider tiles may cover them
        for (const PlanWall& wall : outline) all.Lay(wall, least);
    return std::move(all.All);
}

int AnzahlBauflaechenAnWand(const Decimal& length, const Decimal& grid, Decimal& rest) {
    const Decimal cell = grid + WALL_THICKNESS;  // adjacent tiles share a wall
    const int count = std::max(0, int((length - WALL_THICKNESS) / cell));
    rest = count ? length - cell * count - WALL_THICKNESS : length;
    return count;
}

namespace {

// Extends a row of adjacent cells to a common edge, if the space is free.
void Align(std::span<PlanRect> row, const Axis& across, bool upwards, const std::vector<PlanRect>& taken) {
    const auto edge = upwards ? across.To : across.From, back = upwards ? across.From : across.To;
    const auto [least, most] = std::ranges::minmax(row | std::views::transform(edge));
    if (most - least >= MIN_ROOM_WIDTH) return;
    const Decimal farthest = upwards ? most : least;
    for (PlanRect more : row) {
        more.*back = more.*edge;
        more.*edge = farthest;
        if (std::ranges::any_of(taken, [&](const PlanRect& other) { return Overlap(more, other); })) return;
    }
    for (PlanRect& cell : row) cell.*edge = farthest;
}

}

std::vector<PlanRect> Straighten(std::vector<PlanRect> cells, const std::vector<PlanRoom>& plan) {
    std::vector<PlanRect> taken = cells;
    for (const PlanRoom& room : plan)
        for (const PlanRect& rect : Floor(room)) taken.push_back(rect);
    for (const auto& [along, across] : {std::pair(X, Z), std::pair(Z, X)}) {
        const auto beside = [&](const PlanRect& a, const PlanRect& b) {
            return (a.*along.To == b.*along.From || b.*along.To == a.*along.From) && a.*across.From < b.*across.To &&
                   b.*across.From < a.*across.To;
        };
        for (auto begin = cells.begin(); begin != cells.end();) {
            auto end = begin + 1;
            while (end != cells.end() && beside(end[-1], *end)) ++end;
            for (const bool upwards : {false, true}) Align({begin, end}, across, upwards, taken);
            begin = end;
        }
    }
    return cells;
}

#include "plan/Bauflaechen.h"

#include <algorithm>
#include <map>
#include <ranges>
#include <span>

#include "plan/Join.h"

namespace {

constexpr Decimal FLOOR = 0.101_d;  // is between two walls that stand so far apart: their own thickness and more

struct Axis {
    Decimal PlanRect::*From, PlanRect::*To;
};
constexpr Axis X{&PlanRect::Left, &PlanRect::Right}, Z{&PlanRect::Low, &PlanRect::High};

// The walls that stand around free space.
class Surroundings {
public:
    struct Facing : Stretch {
        Decimal Away;
    };

    void Add(const PlanWall& wall) {
        m_walls[{wall.Side, wall.Line}].push_back({wall.Low + HALF_THICK, wall.High - HALF_THICK});
    }
    // What one meets outside of a wall, nearer than `most`.
    std::vector<Facing> Before(const PlanWall& wall, const Decimal& most) const {
        const WandAusrichtung facing = invertWandausrichtung(wall.Side);
        const Decimal end = wall.Upwards() ? wall.Line + most : wall.Line - most;
        std::vector<Facing> found;
        for (auto line = m_walls.lower_bound({facing, Decimal::Min(wall.Line, end)});
             line != m_walls.end() && line->first <= std::pair(facing, Decimal::Max(wall.Line, end)); ++line)
            for (const Stretch& each : line->second)
                if (line->first.second != end && each.Low < wall.High - HALF_THICK && wall.Low + HALF_THICK < each.High)
                    found.push_back({each, (line->first.second - wall.Line).Abs()});
        return found;
    }

private:
    std::map<std::pair<WandAusrichtung, Decimal>, std::vector<Stretch>> m_walls;
};

class Tiles {
public:
    Tiles(const std::vector<PlanWall>& outline, const Decimal& cell, const std::vector<PlanRect>& given)
        : m_cell(cell) {
        for (const PlanWall& wall : outline) m_rooms.Add(wall);
        m_around = m_rooms;
        for (const PlanRect& tile : given) Add(tile);
    }

    // Along a wall, from the left or from the top, where at least so much is free in both directions.
    void Lay(const PlanWall& wall, const Decimal& least) {
        for (Stretch free : Free(wall, least))
            while (free.Length() >= least) {
                Stretch part = free;
                if (wall.AlongX())
                    part.High = Decimal::Min(free.High, free.Low + m_cell);
                else
                    part.Low = Decimal::Max(free.Low, free.High - m_cell);
                PlanRect tile = wall.AlongX() ? PlanRect{part.Low, part.High, wall.Line, wall.Line}
                                              : PlanRect{wall.Line, wall.Line, part.Low, part.High};
                Extend(tile, wall.Side, m_cell);
                for (PlanRect before{}; tile != before;) {
                    before = tile;
                    for (const PlanWall& edge : Cell(tile).Walls) Extend(tile, edge.Side, 0);
                }
                PassSteps(tile, wall);
                if (wall.AlongX())
                    free.Low = tile.Right;
                else
                    free.High = tile.Low;
                // What is short but open lies beside a step, where the longer walls have theirs.
                const Decimal depth = wall.AlongX() ? tile.High - tile.Low : tile.Right - tile.Left;
                if (part.Length() >= NARROWEST || depth < NARROWEST) Add(tile);
            }
    }

    std::vector<PlanRect> All;

private:
    void Add(const PlanRect& tile) {
        for (const PlanWall& wall : Cell(tile).Walls) m_around.Add(wall);
        All.push_back(tile);
    }
    std::vector<Stretch> Free(const PlanWall& wall, const Decimal& least) const {
        std::vector<Surroundings::Facing> taken = m_around.Before(wall, least);
        taken.push_back({{wall.High - HALF_THICK, wall.High}});
        std::ranges::sort(taken, {}, &Stretch::Low);
        std::vector<Stretch> free;
        Decimal low = wall.Low + HALF_THICK;
        for (const Stretch& each : taken) {
            if (each.Low - low >= least) free.push_back({low, each.Low});
            low = Decimal::Max(low, each.High);
        }
        return free;
    }
    // Moves a side of the tile outwards: so far, but not beyond the next wall. If less than 0.8 m would be left up to
    // that one, or of a wall beside the tile, it takes that in.
    void Extend(PlanRect& tile, WandAusrichtung side, const Decimal& far) const {
        const PlanRoom cell = Cell(tile);
        const PlanWall& edge = *std::ranges::find(cell.Walls, side, &PlanWall::Side);
        const Axis& axis = edge.AlongX() ? Z : X;
        Decimal& line = tile.*(edge.Upwards() ? axis.To : axis.From);
        const auto move = [&](const Decimal& way) { line += edge.Upwards() ? way : -way; };
        const auto before = m_around.Before(edge, far + NARROWEST);
        if (!before.empty()) return move(std::ranges::min(before, {}, &Surroundings::Facing::Away).Away);
        move(far);
        Decimal rest;
        for (const PlanWall& flank : Cell(tile).Walls) {
            if (flank.AlongX() == edge.AlongX()) continue;
            for (const Stretch& wall : m_rooms.Before(flank, FLOOR)) {
                const Decimal left = edge.Upwards() ? wall.High - line : line - wall.Low;
                if (left < NARROWEST) rest = Decimal::Max(rest, left);
            }
        }
        move(rest);
    }
    // Measured rooms differ by centimetres: beside a wall that stands out so little the tile begins in line with that
    // one, if it takes in what would be left there.
    void PassSteps(PlanRect& tile, const PlanWall& wall) const {
        const Axis& axis = wall.AlongX() ? Z : X;
        for (const PlanWall& edge : Cell(tile).Walls) {
            if (edge.AlongX() == wall.AlongX()) continue;
            for (const Surroundings::Facing& step : m_rooms.Before(edge, FLOOR)) {
                PlanRect past = tile;
                Decimal& base = past.*(wall.Upwards() ? axis.From : axis.To);
                const Decimal& end = wall.Upwards() ? step.High : step.Low;
                if (step.Away != 0 || (end - base).Abs() > THICK) continue;
                base = end;
                const PlanRect narrow = past;
                Extend(past, edge.Side, 0);
                if (past != narrow) tile = past;
            }
        }
    }

    Decimal m_cell;
    Surroundings m_rooms, m_around;  // these with the tiles
};

}

std::vector<PlanRect> Bauflaechen(const std::vector<PlanRoom>& plan, const Decimal& grid, std::vector<PlanRect> tiles) {
    const Decimal cell = grid + THICK;
    const std::vector<PlanWall> outline = Join(plan).Walls;
    if (outline.empty() && tiles.empty()) return {{-cell / 2, cell / 2, -cell / 2, cell / 2}};
    Tiles all(outline, cell, tiles);
    for (const Decimal& least : {NARROWEST, FLOOR})  // narrow gaps last, when it is clear that nothing else is there
        for (const PlanWall& wall : outline) all.Lay(wall, least);
    return std::move(all.All);
}

namespace {

// Gives cells side by side one edge, if nothing stands there.
void Align(std::span<PlanRect> row, const Axis& across, bool upwards, const std::vector<PlanRect>& taken) {
    const auto edge = upwards ? across.To : across.From, back = upwards ? across.From : across.To;
    const auto [least, most] = std::ranges::minmax(row | std::views::transform(edge));
    if (most - least >= NARROWEST) return;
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

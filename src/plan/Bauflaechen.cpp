#include "plan/Bauflaechen.h"

#include <algorithm>
#include <map>
#include <ranges>
#include <span>

#include "plan/Join.h"

namespace {

// Everything that stands around free space.
class Surroundings {
public:
    void Add(const PlanWall& wall) {
        m_walls[{wall.Side, wall.Line}].push_back({wall.Low + HALF_THICK, wall.High - HALF_THICK});
    }
    void Add(const PlanRect& tile) {
        for (const PlanWall& wall : Cell(tile).Walls) Add(wall);
    }

    // What is free directly outside of a wall.
    std::vector<Stretch> Beside(const PlanWall& wall) const {
        std::vector<Stretch> taken;
        if (const auto line = m_walls.find({invertWandausrichtung(wall.Side), wall.Line}); line != m_walls.end())
            taken = line->second;
        std::ranges::sort(taken, {}, &Stretch::Low);
        std::vector<Stretch> free;
        Stretch rest{wall.Low + HALF_THICK, wall.High - HALF_THICK};
        for (const Stretch& each : taken) {
            if (each.High <= rest.Low) continue;
            if (each.Low >= rest.High) break;
            if (each.Low > rest.Low) free.push_back({rest.Low, each.Low});
            rest.Low = each.High;
        }
        if (rest.Low < rest.High) free.push_back(rest);
        return free;
    }

    // How far it is from there to what faces the wall, if that is nearer than `most`.
    Decimal Depth(const PlanWall& wall, const Stretch& stretch, const Decimal& most) const {
        const WandAusrichtung facing = invertWandausrichtung(wall.Side);
        const Decimal end = wall.Upwards() ? wall.Line + most : wall.Line - most;
        Decimal depth = most;
        auto line = m_walls.upper_bound({facing, Decimal::Min(wall.Line, end)});
        for (; line != m_walls.end() && line->first.first == facing; ++line) {
            if (line->first.second >= Decimal::Max(wall.Line, end)) break;
            for (const Stretch& each : line->second)
                if (each.Low < stretch.High && stretch.Low < each.High)
                    depth = Decimal::Min(depth, (line->first.second - wall.Line).Abs());
        }
        return depth;
    }

private:
    std::map<std::pair<WandAusrichtung, Decimal>, std::vector<Stretch>> m_walls;
};

}

std::vector<PlanRect> Bauflaechen(const std::vector<PlanRoom>& plan, const Decimal& grid, std::vector<PlanRect> tiles) {
    const Decimal cell = grid + THICK;
    std::vector<PlanWall> outline = Join(plan).Walls;
    // What lies beside a step between two rooms belongs to the longer walls there.
    std::ranges::stable_partition(outline, [](const PlanWall& wall) { return wall.Length() - THICK >= NARROWEST; });
    if (outline.empty() && tiles.empty()) tiles.push_back({-cell / 2, cell / 2, -cell / 2, cell / 2});

    Surroundings around;
    for (const PlanWall& wall : outline) around.Add(wall);
    for (const PlanRect& tile : tiles) around.Add(tile);
    for (const PlanWall& wall : outline)
        for (Stretch free : around.Beside(wall)) {
            if (free.Length() <= THICK) continue;  // between walls so close there is no floor
            if (free.Length() < NARROWEST && free.Length() < wall.Length() - THICK) continue;
            while (free.Length() > 0) {
                Stretch part = free;
                if (free.Length() >= cell + NARROWEST) {
                    if (wall.AlongX())
                        part.High = free.Low + cell;
                    else
                        part.Low = free.High - cell;
                }
                const Decimal space = around.Depth(wall, part, cell + NARROWEST);
                if (space > THICK) {
                    const Decimal depth = space < cell + NARROWEST ? space : cell;
                    const Decimal low = wall.Upwards() ? wall.Line : wall.Line - depth, high = low + depth;
                    tiles.push_back(wall.AlongX() ? PlanRect{part.Low, part.High, low, high}
                                                  : PlanRect{low, high, part.Low, part.High});
                    around.Add(tiles.back());
                }
                if (wall.AlongX())
                    free.Low = part.High;
                else
                    free.High = part.Low;
            }
        }
    return tiles;
}

namespace {

struct Axis {
    Decimal PlanRect::*From, PlanRect::*To;
};
constexpr Axis X{&PlanRect::Left, &PlanRect::Right}, Z{&PlanRect::Low, &PlanRect::High};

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

#pragma once

#include <gtest/gtest.h>

#include <random>

#include "plan/Bauflaechen.h"
#include "plan/Drawing.h"
#include "plan/Move.h"
#include "plan/Refusal.h"

// A storey whose rooms are drawn, joined, lengthened and shortened at random. Call Name(Plan) after each Change(),
// because the next one needs the identifiers of all walls.
class RandomStorey {
public:
    explicit RandomStorey(unsigned seed) : m_random(seed), m_grid(seed % 2 + 1) {}

    void Change() {
        const int what = Any(10);
        if (what < 3 || Plan.size() < 2)
            Draw();
        else if (what < 4)
            JoinTwo();
        else
            Lengthen();
    }

    std::vector<PlanRoom> Plan;
    int Lengthened = 0;

private:
    int Any(std::size_t count) { return int(m_random() % count); }

    void Draw() {
        const std::vector<PlanRect> tiles = Bauflaechen(Plan, m_grid);
        const PlanRect& tile = tiles[std::size_t(Any(tiles.size()))];
        const PlanRoom cell = Cell(tile);
        const std::size_t room = std::size_t(Any(Plan.size() + 2));
        if (room >= Plan.size())
            Plan.push_back(cell);
        else if (AreAdjacent(Plan[room], cell))
            Replace(room, cell);
    }
    void JoinTwo() {
        const std::size_t a = std::size_t(Any(Plan.size())), b = std::size_t(Any(Plan.size()));
        if (a != b && AreAdjacent(Plan[a], Plan[b]) && Replace(a, Plan[b]))
            Plan.erase(Plan.begin() + std::ptrdiff_t(b));
    }
    bool Replace(std::size_t room, const PlanRoom& other) {
        PlanRoom joined = Plan[room];
        std::vector<PlanRoom> others = Plan;
        others.erase(others.begin() + std::ptrdiff_t(room));
        std::erase(others, other);
        Join(joined, other);
        Smooth(joined, others);
        const bool valid = Trace(joined.Walls).Valid();
        if (valid) Plan[room] = joined;
        return valid;
    }
    void Lengthen() {
        const std::size_t room = std::size_t(Any(Plan.size()));
        const PlanWall wall = Plan[room].Walls[std::size_t(Any(Plan[room].Walls.size()))];
        const bool up = Any(2);
        const WandAusrichtung towards = wall.AlongX() ? (up ? WandAusrichtung::rechts : WandAusrichtung::links)
                                                      : (up ? WandAusrichtung::oben : WandAusrichtung::unten);
        // Half of the time, the wall grows by a whole cell, and so often ends exactly at the line of another wall.
        const Decimal more = Any(2) ? Decimal(Any(300) - 150) / 100 : m_grid + WALL_THICKNESS;
        const Decimal length = Decimal::Max(0, wall.Length() - 0.2_d + more);
        const std::vector<PlanRoom> before = Plan;
        try {
            Resize(Plan, wall.Id, length, towards);
            ++Lengthened;
            EXPECT_TRUE(HasWall(Plan[room], wall.Side, length));
        } catch (const Refusal&) {
            EXPECT_EQ(Plan, before);
        }
    }

    static bool HasWall(const PlanRoom& room, WandAusrichtung side, const Decimal& length) {
        const PlanRoom outline{{}, Trace(room.Walls).Walls};
        for (std::size_t i = 0; i < outline.Walls.size(); ++i)
            if (outline.Walls[i].Side == side && Inside(outline, i).Length() == length) return true;
        return false;
    }

    std::mt19937 m_random;
    Decimal m_grid;
};

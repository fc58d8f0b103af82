#include "plan/Move.h"

#include <gtest/gtest.h>

#include <map>
#include <random>

#include "plan/Drawing.h"
#include "plan/Refusal.h"

namespace {

using enum WandAusrichtung;

// Rooms as rectangles and what they are after the top wall of the first one lies at `line`: none if it may not.
struct Case {
    const char* what;
    std::vector<std::vector<PlanRect>> rooms;
    Decimal line;
    std::vector<std::vector<PlanRect>> result;
};

std::vector<PlanRoom> Build(const std::vector<std::vector<PlanRect>>& rooms) {
    std::vector<PlanRoom> plan;
    for (const auto& rects : rooms) {
        PlanRoom& room = plan.emplace_back();
        for (const PlanRect& rect : rects) Join(room, Cell(rect));
    }
    Name(plan);
    return plan;
}

// The wall above the first rectangle of the first room.
const PlanWall& Above(const std::vector<PlanRoom>& plan, const PlanRect& rect) {
    return *std::ranges::find_if(plan[0].Walls, [&](const PlanWall& wall) {
        return wall.Side == oben && wall.Line == rect.High && wall.Low < rect.Right && rect.Left < wall.High;
    });
}

TEST(Move, TakesRoomsBehindAlong) {
    const Case CASES[] = {
        {"alone", {{{0, 4, 0, 3}}}, 5, {{{0, 4, 0, 5}}}},
        {"with the room behind", {{{0, 4, 0, 3}}, {{0, 4, 3, 6}}}, 4, {{{0, 4, 0, 4}}, {{0, 4, 4, 6}}}},
        {"back again", {{{0, 4, 0, 3}}, {{0, 4, 3, 6}}}, 2, {{{0, 4, 0, 2}}, {{0, 4, 2, 6}}}},
        {"two rooms behind",
         {{{0, 4, 0, 3}}, {{0, 2, 3, 6}}, {{2, 4, 3, 5}}},
         4,
         {{{0, 4, 0, 4}}, {{0, 2, 4, 6}}, {{2, 4, 4, 5}}}},
        {"and what lies between them",
         {{{0, 4, 0, 3}}, {{0, 2, 3.05_d, 6}}, {{2, 4, 3.09_d, 6}}},
         4,
         {{{0, 4, 0, 4}}, {{0, 2, 4.05_d, 6}}, {{2, 4, 4.09_d, 6}}}},
        {"in steps of 0.1 m", {{{0, 4, 0, 3}}, {{0, 4, 3, 6}}}, 3.92_d, {{{0, 4, 0, 3.92_d}}, {{0, 4, 4, 6}}}},
        {"up to 0.8 m", {{{0, 4, 0, 3}}, {{0, 4, 3.09_d, 6}}}, 5.2_d, {}},
        {"a little: other rooms keep their lengths, and step aside as a whole",
         {{{0, 4, 0, 3}}, {{-2, 5, 3, 6}}, {{4, 5, 1, 3}}},
         3.08_d,
         {{{0, 4, 0, 3.08_d}}, {{-2, 5, 3.08_d, 6.08_d}}, {{4, 5, 1, 3}}}},
        {"or stay, as far as it remains one wall",
         {{{0, 4, 0, 3}}, {{0, 5, 3.04_d, 6}}, {{4, 5, 1, 3.04_d}}},
         2.92_d,
         {{{0, 4, 0, 2.92_d}}, {{0, 5, 3.02_d, 5.98_d}}, {{4, 5, 0.98_d, 3.02_d}}}},
        {"where the room itself is in their way, their wall goes along",
         {{{0, 4, 0, 3}, {0, 1, 3, 6}, {0, 4, 6, 7}}, {{1, 4, 3, 6}}},
         3.08_d,
         {{{0, 4, 0, 3.08_d}, {0, 1, 3.08_d, 6}, {0, 4, 6, 7}}, {{1, 4, 3.1_d, 6}}}},
        {"no step shorter than a wall: that of another room",
         {{{0, 4, 0, 3}}, {{0, 4, 3, 6}, {4, 6, 4, 6}}},
         3.95_d,
         {{{0, 4, 0, 3.95_d}}, {{0, 6, 4, 6}}}},
        {"and its own", {{{0, 2, 0, 3}, {2, 4, 0, 4}}}, 4.06_d, {{{0, 4, 0, 4.06_d}}}},
        {"back again, of a wider room only what lies behind",
         {{{2, 5, 0, 3}}, {{1.5_d, 5, 3, 6}}, {{0, 2, 0, 3}}},
         2.7_d,
         {{{2, 5, 0, 2.7_d}}, {{1.5_d, 2, 3, 6}, {2, 5, 2.7_d, 6}}, {{0, 2, 0, 3}}}},
        {"and a little more of a wider room",
         {{{0, 4, 0, 3}}, {{-2, 4.05_d, 3, 6}}},
         4,
         {{{0, 4, 0, 4}}, {{-2, 0, 3, 4}, {-2, 4.05_d, 4, 6}}}},
        {"a wider room is cut",
         {{{0, 4, 0, 3}}, {{-2, 5, 3, 6}}},
         4,
         {{{0, 4, 0, 4}}, {{-2, 5, 4, 6}, {-2, 0, 3, 4}, {4, 5, 3, 4}}}},
        {"or gets a bay", {{{0, 4, 0, 3}}, {{-2, 3, 3, 6}}}, 2, {{{0, 4, 0, 2}}, {{-2, 3, 3, 6}, {0, 3, 2, 3}}}},
        {"a room that meets it at a corner stays",
         {{{0, 4, 0, 3}}, {{4, 6, 3, 6}}},
         4,
         {{{0, 4, 0, 4}}, {{4, 6, 3, 6}}}},
        {"past a step of its own", {{{0, 2, 0, 3}, {2, 4, 0, 4}}}, 5, {{{0, 2, 0, 5}, {2, 4, 0, 4}}}},
        {"up to it", {{{0, 2, 0, 3}, {2, 4, 0, 4}}}, 4, {{{0, 4, 0, 4}}}},
        {"past a step of the room behind",
         {{{0, 2, 0, 3}}, {{0, 2, 3, 6}, {2, 4, 4, 6}}},
         4.5_d,
         {{{0, 2, 0, 4.5_d}}, {{0, 2, 4.5_d, 6}, {2, 4, 4, 6}}}},
        {"0.8 m are enough for the room behind",
         {{{0, 4, 0, 3}}, {{0, 4, 3, 6}}},
         5.2_d,
         {{{0, 4, 0, 5.2_d}}, {{0, 4, 5.2_d, 6}}}},
        {"less is not", {{{0, 4, 0, 3}}, {{0, 4, 3, 6}}}, 5.21_d, {}},
        {"for the room itself", {{{0, 4, 0, 3}}}, 0.8_d, {{{0, 4, 0, 0.8_d}}}},
        {"either", {{{0, 4, 0, 3}}}, 0.79_d, {}},
        {"up to a room across a yard", {{{0, 4, 0, 3}}, {{1, 5, 4, 6}}}, 4, {{{0, 4, 0, 4}}, {{1, 5, 4, 6}}}},
        {"a little further: it steps aside, too",
         {{{0, 4, 0, 3}}, {{1, 5, 4, 6}}},
         4.1_d,
         {{{0, 4, 0, 4.1_d}}, {{1, 5, 4.1_d, 6.1_d}}}},
        {"but not into it", {{{0, 4, 0, 3}}, {{1, 5, 4, 6}}}, 4.11_d, {}},
        {"nor up to itself", {{{0, 1, 0, 1}, {1, 2, 0, 4}, {0, 1, 3, 4}}}, 3, {}},
    };
    for (const Case& each : CASES) {
        std::vector<PlanRoom> plan = Build(each.rooms), result = Build(each.result);
        Decimal line = each.line;
        const PlanWall wall = Above(plan, each.rooms[0][0]);
        for (int turn = 0; turn < 4; ++turn) {
            SCOPED_TRACE(std::string(each.what) + ", turned " + std::to_string(turn));
            std::vector<PlanRoom> moved = plan;
            if (each.result.empty()) {
                EXPECT_THROW(Move(moved, wall.Id, line), Refusal);
                EXPECT_EQ(moved, plan);
            } else {
                EXPECT_NO_THROW(Move(moved, wall.Id, line));
                EXPECT_EQ(Text(moved), Text(result));
            }
            if (turn % 2 == 0) line = -line;
            Turn(plan);
            Turn(result);
        }
    }
}

TEST(Move, LeavesNoTraceOfAWrongLengthThatIsCorrectedLater) {
    for (const Decimal wrong : {1.43_d, 3.43_d, 4.03_d})
        for (const Decimal right : {2.08_d, 2.93_d, 3.0_d, 3.48_d, 4.08_d}) {
            std::vector<PlanRoom> plan = Build({{{0, 4, 0, 3}}, {{-2, 3, 3, 6}}, {{3, 6, 3, 6}}}), straight = plan;
            const Guid wall = Above(plan, {0, 4, 0, 3}).Id;
            for (const Decimal& line : {wrong, right}) {
                Name(plan);
                Move(plan, wall, line);
            }
            Move(straight, wall, right);
            EXPECT_EQ(Text(plan), Text(straight)) << wrong << ", then " << right;
        }
}

TEST(Move, KeepsWallsAndTellsWhatNewOnesStandFor) {
    std::vector<PlanRoom> plan = Build({{{0, 4, 0, 3}}, {{0, 5, 3, 6}}});
    const std::vector<PlanRoom> old = plan;
    const PlanWall& wall = Above(plan, {0, 4, 0, 3});
    Move(plan, Guid(wall.Id), 4);
    auto ids = [](const PlanRoom& room) {
        std::vector<Guid> ids;
        for (const PlanWall& each : Trace(room.Walls).Walls) ids.push_back(each.Id);
        return ids;
    };
    EXPECT_EQ(ids(plan[0]), ids(old[0]));
    const std::vector<PlanWall> before = Trace(old[1].Walls).Walls, after = Trace(plan[1].Walls).Walls;
    ASSERT_EQ(after.size(), 6u);  // what stayed of the lower wall, right, above, left, what has moved, the step
    EXPECT_EQ(after[0].From, std::vector{before[0].Id});
    EXPECT_EQ(after[1].Id, before[1].Id);
    EXPECT_EQ(after[3].Id, before[3].Id);
    EXPECT_EQ(after[4].From, std::vector{before[0].Id});
    EXPECT_TRUE(after[5].Id.Empty() && after[5].From.empty());
}

// Between rooms that differ by centimetres a drawn cell can be that narrow.
TEST(Smooth, LeavesNoPartWithoutWidth) {
    for (const PlanRect& narrow : {PlanRect{-1, 0, 1, 1.05_d}, PlanRect{-1, 0, 0, 0.1_d}, PlanRect{1, 1.1_d, 3, 4}}) {
        std::vector<PlanRoom> plan = Build({{{0, 4, 0, 3}, narrow}});
        Smooth(plan[0]);
        EXPECT_EQ(Text(plan), Text(Build({{{0, 4, 0, 3}}})));
    }
}

TEST(Smooth, KeepsMeasuredLengthsWhereThereIsSpace) {
    const PlanRect measured{0, 4.2_d, 0, 2.1_d}, beside{2.02_d, 4.12_d, -2.1_d, 0};
    const PlanRoom neighbour = Cell({4.12_d, 6, -2.1_d, 0});
    const auto widthWith = [&](const std::vector<PlanRoom>& others) {
        PlanRoom room = Build({{measured}})[0];
        Join(room, Cell(beside));
        Smooth(room, others);
        const std::vector<PlanWall> walls = Trace(room.Walls).Walls;
        return std::ranges::find(walls, oben, &PlanWall::Side)->Length() - THICK;
    };
    EXPECT_EQ(widthWith({}), 4.2_d);
    EXPECT_EQ(widthWith({neighbour}), 4.12_d);
}

// Rooms are measured with a folding rule, one after the other, and differ by some centimetres from those beside them.
TEST(Resize, KeepsWhatWasTypedBefore) {
    struct Typed {
        char room;
        WandAusrichtung towards;
        Decimal length;
    };
    const std::vector<std::string> square{"cd", "ab"}, corridor{"ddd", "abc"};
    const struct {
        std::vector<std::string> rooms;
        std::vector<Typed> typed;
    } CASES[] = {
        {square, {{'a', oben, 2.43_d}, {'b', oben, 2.39_d}, {'a', rechts, 1.76_d}}},
        {square, {{'a', oben, 2.43_d}, {'b', oben, 2.39_d}, {'a', rechts, 2.46_d}}},
        {square, {{'c', rechts, 2.76_d}, {'a', rechts, 2.71_d}, {'b', oben, 2.5_d}, {'a', oben, 2.5_d}}},
        {square, {{'c', rechts, 2.76_d}, {'a', rechts, 2.71_d}, {'c', unten, 2.5_d}, {'d', unten, 2.5_d}}},
        {square, {{'c', rechts, 2.04_d}, {'d', unten, 2}, {'b', oben, 2}, {'a', rechts, 2.05_d}, {'b', oben, 2.06_d}}},
        {corridor, {{'d', oben, 1.5_d}, {'a', oben, 2.1_d}, {'a', oben, 2.05_d}, {'b', oben, 2}, {'c', oben, 1.96_d}}},
        {corridor, {{'a', oben, 2.06_d}, {'b', oben, 2.12_d}, {'c', oben, 2.12_d}}},
        {square, {{'b', rechts, 1.66_d}, {'b', oben, 2.3_d}, {'d', rechts, 1.7_d}}},
        {square, {{'b', rechts, 1.66_d}, {'b', oben, 2.3_d}, {'d', rechts, 1.62_d}, {'d', oben, 2.3_d}}},
        {{"cc ", "abd"}, {{'b', rechts, 1.85_d}, {'a', oben, 2.3_d}, {'b', oben, 2.3_d}, {'d', oben, 2.3_d}}},
        {corridor, {{'a', oben, 2.52_d}, {'b', oben, 2.47_d}, {'c', oben, 2.55_d}, {'b', oben, 2.52_d}}},
    };
    for (const auto& [rows, typed] : CASES) {
        std::vector<PlanRoom> plan;
        for (char letter = 'a'; letter <= 'd'; ++letter) plan.push_back(Draw(rows, letter));
        std::map<std::pair<char, bool>, Decimal> known;
        for (const auto& [room, towards, length] : typed) {
            Name(plan);
            const auto wall =
                std::ranges::find(plan[std::size_t(room - 'a')].Walls, AlongX(towards) ? links : oben, &PlanWall::Side);
            ASSERT_NO_THROW(Resize(plan, Guid(wall->Id), length, towards));
            known[{room, AlongX(towards)}] = length;
        }
        for (const auto& [what, length] : known) {
            PlanRoom room = plan[std::size_t(what.first - 'a')];
            room.Walls = Trace(room.Walls).Walls;
            EXPECT_EQ(room.Walls.size(), 4);
            EXPECT_EQ(Inside(room, what.second ? 1 : 0).Length(), length) << what.first;
        }
    }
}

TEST(Resize, LeavesNoStripsOfAFewCentimetresInOtherRooms) {
    const struct {
        std::vector<std::string> rooms;
        char first, then;
        WandAusrichtung firstTowards, thenTowards;
        Decimal firstLength, thenLength;
    } CASES[] = {{{" c", "ab"}, 'a', 'a', rechts, oben, 2.25_d, 1.6_d},
                 {{"c ", "ab"}, 'b', 'c', oben, rechts, 2.25_d, 1.75_d},
                 {{"ab"}, 'b', 'a', unten, rechts, 2.35_d, 2.3_d}};
    for (const auto& [rows, first, then, firstTowards, thenTowards, firstLength, thenLength] : CASES) {
        std::vector<PlanRoom> plan;
        for (char letter = 'a'; letter <= (rows.size() > 1 ? 'c' : 'b'); ++letter) plan.push_back(Draw(rows, letter));
        for (const auto& [room, towards, length] :
             {std::tuple(first, firstTowards, firstLength), {then, thenTowards, thenLength}}) {
            Name(plan);
            const WandAusrichtung along = AlongX(towards) ? links : oben;
            Resize(plan, std::ranges::find(plan[room - 'a'].Walls, along, &PlanWall::Side)->Id, length, towards);
        }
        for (const PlanRoom& room : plan) EXPECT_EQ(Trace(room.Walls).Walls.size(), 4) << rows.front();
    }
}

// Else two rooms get an outer wall each, and the door between them leads nowhere.
TEST(Resize, LeavesNoGapBetweenRoomsWhenSmallCorrectionsAddUp) {
    const std::vector<std::vector<std::string>> houses{{"cc  ", "ccbb", "eabb", "eddd"},
                                                       {"aabb", "ceeb", "cfeb", "ddee"}};
    for (unsigned seed = 0; seed < 60; ++seed) {
        SCOPED_TRACE(seed);
        std::mt19937 any(seed);
        std::vector<PlanRoom> plan;
        for (const char letter : std::string("abcdef"))
            if (PlanRoom room = Draw(houses[seed % 2], letter); !room.Walls.empty()) plan.push_back(std::move(room));
        for (int step = 0; step < 30; ++step) {
            Name(plan);
            const PlanRoom& room = plan[any() % plan.size()];
            const std::size_t number = any() % room.Walls.size();
            const PlanWall wall = room.Walls[number];
            const Decimal length = Inside(room, number).Length() + Decimal(int(any() % 23) - 11) / 100;
            const bool up = any() % 2;
            try {
                Resize(plan, wall.Id, length, wall.AlongX() ? (up ? rechts : links) : (up ? oben : unten));
            } catch (const Refusal&) {
            }
        }
        for (const PlanRoom& one : plan)
            for (const PlanRoom& other : plan)
                for (const PlanWall& a : one.Walls)
                    for (const PlanWall& b : other.Walls) {
                        const Decimal beside = Decimal::Min(a.High, b.High) - Decimal::Max(a.Low, b.Low);
                        if (&one == &other || a.AlongX() != b.AlongX() || !a.Upwards() || b.Upwards()) continue;
                        EXPECT_FALSE(beside > 0.5_d && b.Line - a.Line > THICK && b.Line - a.Line < 0.5_d);
                    }
    }
}

// The step beside the wall would lie beyond the other side of the room.
TEST(Resize, RefusesALengthThatTheWallCannotGet) {
    std::vector<PlanRoom> plan = Build({{{0, 5, 0, 2}, {0, 0.5_d, 2, 4}}});
    const std::vector<PlanRoom> before = plan;
    const PlanWall step = Above(plan, {0.5_d, 5, 0, 2});
    EXPECT_THROW(Resize(plan, step.Id, 6, links), Refusal);
    EXPECT_EQ(plan, before);
}

TEST(Resize, MovesTheWallAtThatEnd) {
    // An L: below, right, the step's top, its side, the top, left.
    const std::vector<PlanRect> room{{0, 5, 0, 2}, {0, 3, 2, 4}};
    const struct {
        int wall;
        Decimal length;
        WandAusrichtung towards;
        std::vector<PlanRect> result;
    } CASES[] = {
        {0, 5.9_d, rechts, {{0, 6, 0, 2}, {0, 3, 2, 4}}}, {0, 3.9_d, links, {{1, 5, 0, 2}, {1, 3, 2, 4}}},
        {2, 1, links, {{0, 5, 0, 2}, {0, 4, 2, 4}}},  // the other walls of this direction become longer
        {3, 3, oben, {{0, 5, 0, 2}, {0, 3, 2, 5}}},       {3, 1, unten, {{0, 5, 0, 3}, {0, 3, 3, 4}}},
        {5, 4.9_d, unten, {{0, 5, -1, 2}, {0, 3, 2, 4}}},
    };
    for (const auto& [index, length, towards, result] : CASES) {
        std::vector<PlanRoom> plan = Build({room});
        const Guid id = Trace(plan[0].Walls).Walls[std::size_t(index)].Id;
        SCOPED_TRACE(std::to_string(index) + ' ' + length.ToString());
        Resize(plan, id, length, towards);
        EXPECT_EQ(Text(plan), Text(Build({result})));
        const auto wall = std::ranges::find(plan[0].Walls, id, &PlanWall::Id);
        ASSERT_NE(wall, plan[0].Walls.end());
        EXPECT_EQ(Inside(plan[0], std::size_t(wall - plan[0].Walls.begin())).Length(), length);
    }
}

}

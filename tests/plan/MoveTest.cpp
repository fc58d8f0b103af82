#include "plan/Move.h"

#include <gtest/gtest.h>

#include <map>
#include <random>

#include "plan/Drawing.h"
#include "plan/Refusal.h"

namespace {

using enum WandAusrichtung;

// Rooms as lists of rectangles, before and after the top wall of the first room has moved to `Line`. `Result` is empty
// if Move() refuses.
struct Case {
    const char* What;
    std::vector<std::vector<PlanRect>> Rooms;
    Decimal Line;
    std::vector<std::vector<PlanRect>> Result;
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

// The wall above a rectangle of the first room.
const PlanWall& Above(const std::vector<PlanRoom>& plan, const PlanRect& rect) {
    return *std::ranges::find_if(plan[0].Walls, [&](const PlanWall& wall) {
        return wall.Side == oben && wall.Line == rect.High && wall.Low < rect.Right && rect.Left < wall.High;
    });
}

TEST(Move, KeepsOtherRoomsAsTheyAreAndTogether) {
    const Case CASES[] = {
        {"a room alone", {{{0, 4, 0, 3}}}, 5, {{{0, 4, 0, 5}}}},
        {"rooms behind the wall move along, even if they overlap by centimetres as in older files",
         {{{0, 4, 0, 3}}, {{0, 4, 2.98_d, 6}}, {{0, 4, 5.97_d, 9}}},
         4,
         {{{0, 4, 0, 4}}, {{0, 4, 3.98_d, 7}}, {{0, 4, 6.97_d, 10}}}},
        {"rooms behind the wall move along",
         {{{0, 4, 0, 3}}, {{0, 2, 3, 6}}, {{2, 6, 3.05_d, 5}}, {{4, 6, 5.05_d, 7}}},
         4.2_d,
         {{{0, 4, 0, 4.2_d}}, {{0, 2, 4.2_d, 7.2_d}}, {{2, 6, 4.2_d, 6.15_d}}, {{4, 6, 6.15_d, 8.1_d}}}},
        {"a room behind the wall follows it back",
         {{{0, 4, 0, 3}}, {{-2, 5, 3, 6}}},
         2,
         {{{0, 4, 0, 2}}, {{-2, 5, 2, 5}}}},
        {"a corridor follows a room to which it leaves a gap",
         {{{0, 4, 0, 3}}, {{-2, 5, 3.16_d, 6}}},
         2.95_d,
         {{{0, 4, 0, 2.95_d}}, {{-2, 5, 3.11_d, 5.95_d}}}},
        {"a corridor stays while a room fills the gap to it",
         {{{0, 2, 0, 3}}, {{0, 5, 3.16_d, 6}}, {{2, 5, 0, 3.16_d}}},
         3.16_d,
         {{{0, 2, 0, 3.16_d}}, {{0, 5, 3.16_d, 6}}, {{2, 5, 0, 3.16_d}}}},
        {"a room attached to a pushed one moves along",
         {{{0, 2, 0, 3}}, {{0, 5, 3, 5}}, {{2, 5, 0, 3}}},
         3.5_d,
         {{{0, 2, 0, 3.5_d}}, {{0, 5, 3.5_d, 5.5_d}}, {{2, 5, 0.5_d, 3.5_d}}}},
        {"a room beside a pushed one moves along despite a gap, and pushes a third one",
         {{{0, 4, 0, 3}}, {{0, 4, 3, 6}}, {{4.16_d, 8, 4, 6}}, {{4.16_d, 8, 6.5_d, 9}}},
         4,
         {{{0, 4, 0, 4}}, {{0, 4, 4, 7}}, {{4.16_d, 8, 5, 7}}, {{4.16_d, 8, 7, 9.5_d}}}},
        {"rooms attached to the rest of the room do not follow the wall back",
         {{{0, 2, 0, 3}}, {{0, 5, 3, 5}}, {{2, 5, 0, 3}}, {{0, 5, -2, 0}}},
         2.5_d,
         {{{0, 2, 0, 2.5_d}}, {{0, 5, 3, 5}}, {{2, 5, 0, 3}}, {{0, 5, -2, 0}}}},
        {"of the rooms attached to the rest of the room, only the one in the way moves",
         {{{0, 2, 0, 3}}, {{0, 5, 3, 5}}, {{2, 5, 0, 3}}, {{0, 5, -2, 0}}},
         3.5_d,
         {{{0, 2, 0, 3.5_d}}, {{0, 5, 3.5_d, 5.5_d}}, {{2, 5, 0, 3}}, {{0, 5, -2, 0}}}},
        {"rooms that would push the room itself do not move along",
         {{{0, 2, 0, 3}}, {{0, 5, 3, 5}}, {{2, 5, -0.2_d, 3}}, {{0, 5, -2, -0.2_d}}},
         3.3_d,
         {{{0, 2, 0, 3.3_d}}, {{0, 5, 3.3_d, 5.3_d}}, {{2, 5, -0.2_d, 3}}, {{0, 5, -2, -0.2_d}}}},
        {"the example that is drawn in Move.cpp",
         {{{1, 3, 1, 4}},
          {{1, 5, 4, 5}},
          {{3, 4, 3, 4}},
          {{5, 6, 4, 5}},
          {{0, 1, 1, 5}},
          {{4, 5, 1, 4}},
          {{1, 5, 0, 1}}},
         4.5_d,
         {{{1, 3, 1, 4.5_d}},
          {{1, 5, 4.5_d, 5.5_d}},
          {{3, 4, 3.5_d, 4.5_d}},
          {{5, 6, 4.5_d, 5.5_d}},
          {{0, 1, 1, 5}},
          {{4, 5, 1, 4}},
          {{1, 5, 0, 1}}}},
        {"a room that touches only at a corner stays",
         {{{0, 4, 0, 3}}, {{4, 6, 3, 6}}},
         4,
         {{{0, 4, 0, 4}}, {{4, 6, 3, 6}}}},
        {"a room across a yard stays while the wall only reaches it",
         {{{0, 4, 0, 3}}, {{1, 5, 4, 6}}},
         4,
         {{{0, 4, 0, 4}}, {{1, 5, 4, 6}}}},
        {"a room across a yard is pushed when the wall goes further",
         {{{0, 4, 0, 3}}, {{1, 5, 4, 6}}},
         4.5_d,
         {{{0, 4, 0, 4.5_d}}, {{1, 5, 4.5_d, 6.5_d}}}},
        {"a room across a yard stays when the wall moves away",
         {{{0, 4, 0, 3}}, {{1, 5, 4, 6}}},
         2,
         {{{0, 4, 0, 2}}, {{1, 5, 4, 6}}}},
        {"refused: the pushed room would push the room itself",
         {{{0, 4, 0, 3}, {0, 1, 3, 6}, {0, 4, 6, 7}}, {{1, 4, 3, 6}}},
         3.5_d,
         {}},
        {"refused: the pushed room already overlaps the room itself by centimetres",
         {{{0, 4, 0, 3}, {0, 1, 3, 6}, {0, 4, 6, 7}}, {{1, 4, 3, 6.02_d}}},
         3.5_d,
         {}},
        {"refused: the wall would pass the opposite wall of a narrow part",
         {{{0, 5, 0, 3}, {5, 7, 2.4_d, 3}}},
         2.2_d,
         {}},
        {"refused: the wall would touch another wall of its room", {{{0, 1, 0, 1}, {1, 2, 0, 4}, {0, 1, 3, 4}}}, 3, {}},
        {"a step disappears when the wall reaches its other end", {{{0, 2, 0, 3}, {2, 4, 0, 4}}}, 4, {{{0, 4, 0, 4}}}},
        {"refused: a step shorter than a wall thickness would remain", {{{0, 2, 0, 3}, {2, 4, 0, 4}}}, 3.94_d, {}},
        {"refused: a step would turn over", {{{0, 2, 0, 3}, {2, 4, 0, 4}}}, 5, {}},
        {"a room may become as narrow as 0.8 m", {{{0, 4, 0, 3}}}, 0.8_d, {{{0, 4, 0, 0.8_d}}}},
        {"refused: the room would become narrower than 0.8 m", {{{0, 4, 0, 3}}}, 0.79_d, {}},
    };
    for (const Case& each : CASES) {
        std::vector<PlanRoom> plan = Build(each.Rooms), result = Build(each.Result);
        Decimal line = each.Line;
        const PlanWall wall = Above(plan, each.Rooms[0][0]);
        for (int turn = 0; turn < 4; ++turn) {
            SCOPED_TRACE(std::string(each.What) + ", turned " + std::to_string(turn));
            std::vector<PlanRoom> moved = plan;
            if (each.Result.empty()) {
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

// Between rooms whose sizes differ by centimetres, a drawn cell can be narrower than a wall.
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
        return std::ranges::find(walls, oben, &PlanWall::Side)->Length() - WALL_THICKNESS;
    };
    EXPECT_EQ(widthWith({}), 4.2_d);
    EXPECT_EQ(widthWith({neighbour}), 4.12_d);
}

TEST(Smooth, KeepsTheEndOfAWallBesideANewPart) {
    for (const Decimal& beyond : {0_d, 0.01_d, 0.08_d}) {  // how much deeper the room is on the other side of the end
        PlanRoom drawn = DrawWallEnd();
        if (beyond > 0) Join(drawn, Cell({4.2_d, 6.3_d, 4.2_d, 4.2_d + beyond}));
        PlanRoom expected = drawn;
        Join(expected, Cell({2.1_d, 4.06_d, 4.2_d, 6.3_d}));
        for (const Decimal& right : {4.18_d, 4.2_d}) {  // covers the end almost, or up to the corner
            const PlanRoom part = Cell({2.1_d, right, 4.2_d, 6.3_d});
            for (auto [room, other] : {std::pair(drawn, part), std::pair(part, drawn)}) {
                Join(room, other);
                Smooth(room);
                EXPECT_EQ(Text({room}), Text({expected})) << beyond << ' ' << right;
            }
        }
    }
}

TEST(Smooth, KeepsMeasuredStepsBesideTheEndOfAWall) {
    std::vector<PlanRoom> plan{DrawWallEnd()};
    Join(plan[0], Cell({2.1_d, 4.18_d, 4.2_d, 6.3_d}));  // leaves a step of 12 cm
    Name(plan);
    PlanRoom room = plan[0];
    Join(room, Cell(At(3, 0)));
    const std::string before = Text({room});
    Smooth(room);
    EXPECT_EQ(Text({room}), before);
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

TEST(Resize, KeepsWallsInLineWhenRoomsAreResizedOneByOne) {
    const std::vector<std::string> rows{"ecc", "dab"};
    std::vector<PlanRoom> plan;
    for (const char letter : std::string("abcde")) plan.push_back(Draw(rows, letter));
    Name(plan);
    for (const char letter : std::string("bad"))
        Resize(plan, std::ranges::find(plan[letter - 'a'].Walls, links, &PlanWall::Side)->Id, 2.6_d, oben);
    const auto lineOf = [&](char letter, WandAusrichtung side) {
        return std::ranges::find(plan[letter - 'a'].Walls, side, &PlanWall::Side)->Line;
    };
    for (const char letter : std::string("abd")) {
        EXPECT_EQ(lineOf(letter, unten), lineOf('a', unten)) << letter;
        EXPECT_EQ(lineOf(letter, oben), lineOf('c', unten)) << letter;
    }
    EXPECT_EQ(lineOf('e', unten), lineOf('c', unten));
}

TEST(Resize, SaysWhichLengthToChangeFirst) {
    std::vector<PlanRoom> plan = Build({{{0, 2, 0, 4.4_d}, {2, 4, 0, 3}}});
    const Guid right = Trace(plan[0].Walls).Walls[1].Id, left = Trace(plan[0].Walls).Walls[5].Id;
    try {
        Resize(plan, right, 4.2_d, oben);
        FAIL() << "the room has lost its step";
    } catch (const Refusal& refusal) {
        EXPECT_NE(refusal.Text.de.find("F-Seite (4,30 m)"), std::string::npos) << refusal.Text.de;
    }
    Resize(plan, left, 5, oben);
    Resize(plan, right, 4.2_d, oben);
    EXPECT_EQ(Floor(plan[0]), Floor(Build({{{0, 2, 0, 5.1_d}, {2, 4, 0, 4.3_d}}})[0]));
}

// With this length, the step beside the wall would lie beyond the opposite side of the room.
TEST(Resize, RefusesALengthThatTheWallCannotGet) {
    std::vector<PlanRoom> plan = Build({{{0, 5, 0, 2}, {0, 0.5_d, 2, 4}}});
    const std::vector<PlanRoom> before = plan;
    const PlanWall step = Above(plan, {0.5_d, 5, 0, 2});
    EXPECT_THROW(Resize(plan, step.Id, 6, links), Refusal);
    EXPECT_EQ(plan, before);
}

TEST(Resize, MovesTheWallAtThatEnd) {
    // An L-shaped room. Its walls in order: bottom, right, top of the step, side of the step, top, left.
    const std::vector<PlanRect> room{{0, 5, 0, 2}, {0, 3, 2, 4}};
    const struct {
        int wall;
        Decimal length;
        WandAusrichtung towards;
        std::vector<PlanRect> result;
    } CASES[] = {
        {0, 5.9_d, rechts, {{0, 6, 0, 2}, {0, 3, 2, 4}}}, {0, 3.9_d, links, {{1, 5, 0, 2}, {1, 3, 2, 4}}},
        {2, 1, links, {{0, 5, 0, 2}, {0, 4, 2, 4}}},  // the top wall becomes longer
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

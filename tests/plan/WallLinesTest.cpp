#include "plan/WallLines.h"

#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

#include "base/Numbers.h"
#include "plan/RandomStorey.h"

namespace {

// Two rooms side by side, and one above both that ends 0.3 m earlier.
std::vector<PlanRoom> House() {
    std::vector<PlanRoom> rooms{Cell({0, 4, 0, 3}), Cell({4, 7, 0, 3}), Cell({0, 6.7_d, 3, 5})};
    Name(rooms);
    return rooms;
}

// Outer or inner wall, its side and number, then position and ends of both faces: "outer u0 0.05:-0.05..7.05 ...".
std::string Text(const WallLines& line) {
    std::string text = line.isAussenwand ? "outer " : "inner ";
    text += " lrou"[int(line.Ausrichtung)] + std::to_string(line.SortNum);
    for (const WallLines::Face& face : {line.mainLine1, line.mainLine2})
        text += ' ' + face.Across.ToString() + ':' + face.Low.ToString() + ".." + face.High.ToString();
    return text;
}

TEST(WallLines, DescribeASampleStorey) {
    const std::vector<PlanRoom> rooms = House();
    std::vector<std::string> lines;
    for (const WallLines& line : AnalyzeWalls(rooms)) lines.push_back(Text(line));
    EXPECT_EQ(lines, (std::vector<std::string>{
                         "outer u0 0.05:-0.05..7.05 -0.05:-0.05..7.05", "outer r1 6.95:-0.05..3.05 7.05:-0.05..3.05",
                         "outer o2 3.05:6.65..7.05 2.95:6.65..7.05", "outer r3 6.65:2.95..5.05 6.75:2.95..5.05",
                         "outer o4 5.05:-0.05..6.75 4.95:-0.05..6.75", "outer l5 -0.05:-0.05..5.05 0.05:-0.05..5.05",
                         // between the lower rooms, from the inner face of the outer wall
                         "inner l3 3.95:0.05..3.05 4.05:0.05..3.05",
                         // between the lower rooms and the upper one
                         "inner u0 3.05:0.05..6.65 2.95:0.05..6.65"}));
}

TEST(WallLines, TellHowTwoWallsLie) {
    using enum WandAusrichtung;
    const WallLines wall({{}, oben, 3, 0, 10}, 0, true);
    const struct {
        PlanWall Other;
        bool Covered, PartlyInside;
        const char *Beside, *Shortened;  // `Other` beside `wall`, null: unchanged; and up to its inner face
    } CASES[] = {
        {{{}, unten, 3, 4, 6}, true, false, nullptr, "inner u0 3.05:4..6 2.95:4..6"},
        {{{}, unten, 3, 8, 12}, false, true, "inner u0 3.05:10..12 2.95:10..12", "inner u0 3.05:8..12 2.95:8..12"},
        {{{}, unten, 3, -2, 4}, false, true, "inner u0 3.05:-2..0 2.95:-2..0", "inner u0 3.05:-2..4 2.95:-2..4"},
        {{{}, unten, 4, 8, 12}, false, false, nullptr, "inner u0 4.05:8..12 3.95:8..12"},
        {{{}, links, 5, 0, 3.05_d}, false, true, nullptr, "inner l0 4.95:0..2.95 5.05:0..2.95"},
        {{{}, links, 5, 0, 2.9_d}, false, false, nullptr, "inner l0 4.95:0..2.9 5.05:0..2.9"},
        {{{}, links, 5, 2.95_d, 6}, false, false, nullptr, "inner l0 4.95:2.95..6 5.05:2.95..6"},
        {{{}, unten, 2.9_d, 8, 12}, false, false, nullptr, "inner u0 2.95:8..12 2.85:8..12"},
    };
    for (const auto& [other, covered, partlyInside, beside, shortened] : CASES) {
        WallLines line(other, 0, false);
        SCOPED_TRACE(Text(line));
        EXPECT_EQ(line.isPartOf(wall), covered);
        EXPECT_EQ(line.isPartlyInsideOf(wall), partlyInside);
        WallLines moved = line;
        moved.Subtract(wall);
        EXPECT_EQ(Text(moved), beside ? beside : Text(line));
        line.Shorten(wall);
        EXPECT_EQ(Text(line), shortened);
    }
    EXPECT_FALSE(wall.isPartOf(wall));

    // Of a wall with another one in its middle, the left or the upper piece remains.
    for (const WandAusrichtung side : {oben, links}) {
        WallLines line({{}, side, 3, 0, 10}, 0, false);
        line.Subtract({{{}, side, 3, 4, 6}, 0, false});
        EXPECT_EQ(Text(line), side == oben ? "inner o0 3.05:0..4 2.95:0..4" : "inner l0 2.95:6..10 3.05:6..10");
    }
}

TEST(WallLines, KeepAllPiecesBetweenOuterOnes) {
    // A hall with rooms at both ends of its long side and a yard between them.
    std::vector<PlanRoom> rooms{Cell({0, 10, 0, 3}), Cell({0, 3, 3, 5}), Cell({7, 10, 3, 5})};
    Name(rooms);
    std::vector<std::string> inner;
    for (const WallLines& line : AnalyzeWalls(rooms))
        if (!line.isAussenwand) inner.push_back(Text(line));
    EXPECT_EQ(inner, (std::vector<std::string>{"inner o2 3.05:0.05..2.95 2.95:0.05..2.95",
                                               "inner o2 3.05:7.05..9.95 2.95:7.05..9.95"}));
}

TEST(WallLines, LeaveOutWhatTheRecordsCannotHold) {
    // Between two rooms that lie beside each other only in part are an inner wall and two outer ones. The records of
    // the two walls have space for two lines only.
    std::vector<PlanRoom> rooms{Cell({0, 4, 0, 5}), Cell({4, 8, 1, 8})};
    Name(rooms);
    std::vector<std::string> between;
    for (const WallLines& line : AnalyzeWalls(rooms))
        if (!line.AlongX() && line.Middle() == 4) between.push_back(Text(line));
    EXPECT_EQ(between, (std::vector<std::string>{"inner l3 3.95:-0.05..4.95 4.05:-0.05..4.95",
                                                 "outer l5 3.95:4.95..8.05 4.05:4.95..8.05"}));
}

// Three rows of measured rooms that end at different lines, with gaps of up to 0.1 m between them.
std::vector<PlanRoom> MeasuredStorey(unsigned seed) {
    std::mt19937 random(seed);
    const auto any = [&](int count) { return int(random() % unsigned(count)); };
    std::vector<PlanRoom> rooms;
    for (int row = 0; row < 3; ++row) {
        Decimal left = any(3);
        for (int room = 1 + any(5); room > 0; --room) {
            const Decimal right = left + Decimal(20 + any(60)) / 20;
            rooms.push_back(Cell({left, right, row * 3 + Decimal(any(3)) / 20, row * 3 + 3 - Decimal(any(3)) / 20}));
            left = right + Decimal(any(5)) / 20;
        }
    }
    std::ranges::shuffle(rooms, random);
    Name(rooms);
    return rooms;
}

std::vector<std::string> Texts(const std::vector<WallLines>& lines) {
    std::vector<std::string> texts;
    for (const WallLines& line : lines) texts.push_back(Text(line));
    std::ranges::sort(texts);
    return texts;
}

bool CoverEachOther(const WallLines& a, const WallLines& b) {
    return a.AlongX() == b.AlongX() && (a.Middle() - b.Middle()).Abs() < WALL_THICKNESS &&
           a.Along().Low < b.Along().High && b.Along().Low < a.Along().High;
}

// Checks that each wall has exactly one wall line, its own or that of the wall behind it, as the desktop needs.
void ExpectWallsOnce(std::vector<PlanRoom> rooms, bool measured) {
    const std::vector<WallLines> lines = AnalyzeWalls(rooms);
    for (const WallLines& line : lines)
        for (const WallLines& other : lines)
            ASSERT_TRUE(&line == &other || !CoverEachOther(line, other)) << Text(rooms) << Text(line) << Text(other);
    std::size_t rows = 0;
    for (const PlanRoom& room : rooms) {
        rows += room.Walls.size();
        for (const PlanWall& wall : room.Walls)
            for (Decimal at = wall.Low + 0.201_d; at < wall.High - 2 * WALL_THICKNESS; at += 0.13_d) {
                int near = 0, inner = 0;  // lines that reach this point or end beside it, lines that pass it
                for (const WallLines& line : lines) {
                    if (line.AlongX() != wall.AlongX() || (line.Middle() - wall.Line).Abs() > BACK_TO_BACK) continue;
                    const Decimal low = Decimal::Min(line.mainLine1.Low, line.mainLine2.Low);
                    const Decimal high = Decimal::Max(line.mainLine1.High, line.mainLine2.High);
                    near += low - WALL_THICKNESS <= at && at <= high + WALL_THICKNESS;
                    inner += low + WALL_THICKNESS < at && at < high - WALL_THICKNESS;
                }
                ASSERT_GE(near, 1) << Text(rooms) << Text(std::vector{PlanRoom{{}, {wall}}}) << at;
                ASSERT_TRUE(inner <= 1 || !measured) << Text(rooms) << Text(std::vector{PlanRoom{{}, {wall}}}) << at;
            }
    }
    ASSERT_LE(lines.size(), rows) << Text(rooms);
    for (int order = 0; order < 2; ++order) {
        std::ranges::rotate(rooms, rooms.begin() + 1);
        ASSERT_EQ(Texts(AnalyzeWalls(rooms)), Texts(lines)) << Text(rooms);
    }
}

TEST(WallLines, ContainEachWallOnce) {
    const std::vector<PlanRect> houses[] = {
        {{0, 2, 0, 3}, {0, 2, 3.5_d, 4.5_d}, {2, 5, 2.4_d, 4.7_d}},  // a room beside two that stand apart
        {{0, 4, 0, 3}, {4, 7, 0, 2.95_d}},                           // a step of 5 cm is no wall
        {{0, 4, 0, 3}, {3.98_d, 7, 3.1_d, 5}},                       // rooms that meet at a corner
        // an inner wall that reaches up beside an outer one
        {{0, 2, 0, 2.95_d}, {2.05_d, 5, 0.05_d, 3}, {2, 4, 3, 6}},
    };
    for (const std::vector<PlanRect>& house : houses) {
        std::vector<PlanRoom> rooms;
        for (const PlanRect& room : house) rooms.push_back(Cell(room));
        Name(rooms);
        ExpectWallsOnce(rooms, true);
    }
    for (unsigned seed = 0; seed < 60; ++seed) {
        SCOPED_TRACE(seed);
        ExpectWallsOnce(MeasuredStorey(seed), true);
        RandomStorey storey(seed);
        for (int step = 0; step < 30; ++step) {
            storey.Change();
            Name(storey.Plan);
        }
        ExpectWallsOnce(storey.Plan, false);  // random rooms may have parts no wider than a wall
        if (HasFailure()) return;
    }
}

// The points of a text on the plan: "0,05|1 -0,05|1 ".
std::string Points(const std::string& json) {
    const auto corners = nlohmann::json::parse(json)["data3d"];
    std::string points;
    for (const auto& point : corners) points += std::string(point["x"]) + '|' + std::string(point["z"]) + ' ';
    return points;
}

TEST(WallLines, AreTextsForTheDesktop) {
    Numbers::SeparatorOverride = ",";
    std::vector<PlanRoom> room{Cell({0, 4, 0, 3.00_d})};
    Name(room);
    const std::vector<WallLines> lines = AnalyzeWalls(room);
    ASSERT_EQ(lines.size(), 4u);
    EXPECT_EQ(lines[1].Json(),
              R"({"height":2.6,"data3d":[{"x":"3,95","y":"0,4","z":"3,05"},{"x":"3,95","y":"0,4","z":"-0,05"},)"
              R"({"x":"4,05","y":"0,4","z":"3,05"},{"x":"4,05","y":"0,4","z":"-0,05"}],)"
              R"("sortNum":1,"isInside":0,"ausrichtung":2})");

    PlanOpening opening{room[0].Walls[0], 1.3_d, 1};
    opening.Place.Low = 1;
    opening.Place.High = 2.50_d;
    EXPECT_EQ(LineOf(opening.Place, lines), 0u);
    EXPECT_EQ(FensterJson(opening, lines[0]),
              R"({"height":1,"data3d":[{"x":"2,5","y":"1,3","z":"-0,05"},{"x":"1","y":"1,3","z":"-0,05"},)"
              R"({"x":"1","y":"1,3","z":"0,05"},{"x":"2,5","y":"1,3","z":"0,05"}],"fensterPositionsHoehe":0.9})");
    opening.Bottom = 0.4_d;
    opening.Height = 2;
    EXPECT_EQ(TuerJson(opening),
              R"({"height":2,"data3d":[{"x":"1","y":"0,4","z":"0,05"},{"x":"2,50","y":"0,4","z":"0,05"},)"
              R"({"x":"2,50","y":"0,4","z":"-0,05"},{"x":"1","y":"0,4","z":"-0,05"},)"
              R"({"x":"1","y":"0,4","z":"1,55"},{"x":"1","y":"0,4","z":"0,05"}]})");

    // Each side has an order of its own.
    const struct {
        const char *line, *window, *door;
    } SIDES[] = {
        {"-0,05|0,05 4,05|0,05 -0,05|-0,05 4,05|-0,05 ", "2,5|-0,05 1|-0,05 1|0,05 2,5|0,05 ",
         "1|0,05 2,5|0,05 2,5|-0,05 1|-0,05 1|1,55 1|0,05 "},
        {"3,95|3,05 3,95|-0,05 4,05|3,05 4,05|-0,05 ", "4,05|2,5 4,05|1 3,95|1 3,95|2,5 ",
         "3,95|1 3,95|2,5 4,05|2,5 4,05|1 2,45|1 3,95|1 "},
        {"-0,05|3,05 4,05|3,05 -0,05|2,95 4,05|2,95 ", "1|3,05 2,5|3,05 2,5|2,95 1|2,95 ",
         "2,5|2,95 1|2,95 1|3,05 2,5|3,05 2,5|1,45 2,5|2,95 "},
        {"-0,05|3,05 -0,05|-0,05 0,05|3,05 0,05|-0,05 ", "-0,05|1 -0,05|2,5 0,05|2,5 0,05|1 ",
         "0,05|2,5 0,05|1 -0,05|1 -0,05|2,5 1,55|2,5 0,05|2,5 "},
    };
    for (std::size_t i = 0; i < 4; ++i) {
        opening.Place = room[0].Walls[i];
        opening.Place.Low = 1;
        opening.Place.High = 2.5_d;
        EXPECT_EQ(Points(lines[i].Json()), SIDES[i].line);
        EXPECT_EQ(Points(TuerJson(opening)), SIDES[i].door);
        opening.Place.Side = room[0].Walls[(i + 2) % 4].Side;  // as if it was placed from the room behind
        EXPECT_EQ(Points(FensterJson(opening, lines[i])), SIDES[i].window);
    }
    Numbers::SeparatorOverride.clear();
}

}

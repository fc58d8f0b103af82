#include "geometry/Line.h"

#include <gtest/gtest.h>

#include "geometry/EnumConverter.h"

void PrintTo(const Line& line, std::ostream* out) { *out << line.Start << '-' << line.Ende; }

namespace {

Vector3d P(const Decimal& x, const Decimal& z) { return {x, 0, z}; }
Line L(const Decimal& x1, const Decimal& z1, const Decimal& x2, const Decimal& z2) { return {P(x1, z1), P(x2, z2)}; }

TEST(Line, HasItsPoints) {
    const struct {
        Vector3d point;
        Line line;
        bool on;
    } CASES[] = {
        {P(1, 5), L(1, 0, 1, 5), true},
        {P(1.00001_d, 2), L(1, 0, 1, 5), false},  // beside a wall, however little
        {P(3, 2), L(5, 2, 0, 2), true},
        {P(5.00001_d, 2), L(5, 2, 0, 2), false},
        {P(1, Decimal(1) / 3), L(0, 0, 3, 1), true},
        {*LineLineIntersection(L(0, 0, 3, 3), L(0, 4, 4, 0)), L(2, 2, 5, 0), true},  // rounded, at its end
        {P(1, 0.35_d), L(0, 0, 3, 1), false},
        {{1, 1, 2}, L(1, 0, 1, 5), false},  // above it
    };
    for (const auto& [point, line, on] : CASES) EXPECT_EQ(PointOnEdge(point, line), on) << point;
}

TEST(Line, MeetsOthers) {
    const struct {
        Line a, b;
        std::optional<Vector3d> crossing, endless;
        bool meet;
    } CASES[] = {
        {L(-1, 0, 1, 0), L(0, -1, 0, 1), P(0, 0), P(0, 0), true},
        {L(0, 0, 4, 4), L(4, 4, 9, 0), P(4, 4), P(4, 4), true},             // at their ends
        {L(0, 0, 4, 1), L(2, 4.501_d, 2, 0.501_d), {}, P(2, 0.5_d), true},  // nearly reaches the oblique one
        {L(0, 0, 4, 0), L(5, -1, 5, 1), {}, P(5, 0), false},
        {L(0, 0, 4, 0), L(6, 0, 2, 0), {}, {}, true},  // overlap
        {L(0, 0, 4, 0), L(-1, 0, 6, 0), {}, {}, true},
        {L(0, 0, 4, 0), L(5, 0, 6, 0), {}, {}, false},
        {L(0, 0, 4, 0), L(0, 1, 4, 1), {}, {}, false},
    };
    for (const auto& [a, b, crossing, endless, meet] : CASES)
        for (const auto& [one, other] : {std::pair(a, b), std::pair(b, a)}) {
            SCOPED_TRACE(testing::PrintToString(one) + " and " + testing::PrintToString(other));
            EXPECT_EQ(Intersects2D(one, other), crossing);
            EXPECT_EQ(LineLineIntersection(one, other), endless);
            EXPECT_EQ(IsIntersecting(one, other), meet);
        }
}

TEST(Line, LosesWhatOthersCover) {
    const Line wall = L(0, 0, 10, 0);
    const struct {
        Line other, rest;
        bool overlaps;  // each reaches beyond the other
    } CASES[] = {
        {L(4, 0, 6, 0), L(0, 0, 4, 0), false},    {L(6, 0, 12, 0), L(0, 0, 6, 0), true},
        {L(12, 0, 6, 0), L(0, 0, 6, 0), true},    {L(-8, 0, 3, 0), L(3, 0, 10, 0), true},
        {L(10, 0, 12, 0), L(0, 0, 10, 0), false}, {L(5, 0, 5, 3), L(0, 0, 10, 0), false},
        {L(12, 0, 10, 0), L(0, 0, 10, 0), false},
    };
    for (const float angle : {0.0f, 0.3f, 1.0f}) {
        const auto turned = [&](const Line& line) {  // with rounded points
            const glm::quat turn = glm::angleAxis(angle, vec3(0, 1, 0));
            return Line{Vector3d(turn * line.Start.ToVector3()), Vector3d(turn * line.Ende.ToVector3())};
        };
        for (const auto& [other, rest, overlaps] : CASES) {
            SCOPED_TRACE(testing::PrintToString(other) + " turned by " + std::to_string(angle));
            EXPECT_TRUE((turned(wall) - turned(other)).identisch(turned(rest)));
            EXPECT_EQ(turned(wall).isPartiallyPartOf(turned(other)), overlaps);
        }
    }
    EXPECT_TRUE(L(4, 0, 6, 0).isPartOf(wall));
    EXPECT_FALSE(L(6, 0, 12, 0).isPartOf(wall));

    Line shorter = L(2, 5, 2, 1);
    shorter.ShortenLine(0.05_d, true);
    shorter.ShortenLine(1, false);
    EXPECT_TRUE(shorter.identisch(L(2, 4.95_d, 2, 2)));
}

TEST(Line, TurnsIntoTheNext) {
    using enum WandAusrichtung;
    for (const WandAusrichtung side : {links, oben, rechts, unten}) {
        const auto towards = [](WandAusrichtung where) {
            return Line{P(3, 3), P(3, 3) + wandAusrichtungToVector3(where)};
        };
        const WandAusrichtung clockwise = convertWandausrichtung2GraphRichtung(side);
        EXPECT_EQ(Schnittwinkel(towards(side), towards(clockwise)), 90);
        EXPECT_EQ(Schnittwinkel(towards(clockwise), towards(side)), 270);
        EXPECT_EQ(Schnittwinkel(towards(side), towards(side)), 0);
        EXPECT_EQ(Schnittwinkel(towards(side), towards(invertWandausrichtung(side))), 0);
    }
    EXPECT_EQ(Schnittwinkel(L(0, 0, 4, 0), L(4, 0, 6, 1)), 0);
}

TEST(EnumConverter, FurnitureKeepsClearOfWalls) {
    using enum WandAusrichtung;
    using enum TeilraumKategorie;
    const struct {
        TeilraumKategorie cell;
        WandAusrichtung wall, other = none;
    } CASES[] = {{WandLinks, links},
                 {WandRechts, rechts},
                 {WandOben, oben},
                 {WandUnten, unten},
                 {EckeObenLinks, oben, links},
                 {EckeObenRechts, oben, rechts},
                 {EckeUntenLinks, unten, links},
                 {EckeUntenRechts, unten, rechts}};
    for (const auto& [cell, wall, other] : CASES) {
        const Vector3d walls = wandAusrichtungToVector3(wall) + wandAusrichtungToVector3(other);
        EXPECT_EQ(getOffsetVector(cell), -walls.ToVector3()) << int(cell);
    }
}

}

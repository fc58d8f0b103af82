#include "geometry/WallLineLists.h"

#include <gtest/gtest.h>

#include <set>

#include "geometry/Line.h"

namespace {

struct WallLine {
    char refGuid;
    Line line;
    bool isAussenwand = true;
    std::set<char> refGuids{};

    void addGUID(char guid) { refGuids.insert(guid); }
    bool isDeckungsgleich(const WallLine& other) const { return this != &other && line.identisch(other.line); }
    bool isPartOf(const std::vector<std::shared_ptr<WallLine>>& lines) const {
        return std::ranges::any_of(
            lines, [&](const auto& other) { return line.isPartOf(other->line) && !line.identisch(other->line); });
    }
};

std::string Names(const std::vector<std::shared_ptr<WallLine>>& lines) {
    std::string names;
    for (const auto& line : lines) names += line->refGuid;
    return names;
}

TEST(WallLineLists, KeepOneLineForEachStretch) {
    const auto wall = [](char name, int from, int to) {
        return std::make_shared<WallLine>(WallLine{name, {{from, 0, 0}, {to, 0, 0}}});
    };
    const auto outer = wall('o', 0, 4), a = wall('a', 4, 0), b = wall('b', 0, 4), c = wall('c', 1, 2),
               d = wall('d', 5, 6);
    const std::vector inner{a, b, c, d};
    std::vector all{outer, a, b, c, d};
    removeDuplicates(all, inner);
    EXPECT_EQ(Names(all), "ocd");
    EXPECT_FALSE(outer->isAussenwand);
    EXPECT_TRUE(d->isAussenwand);
    EXPECT_EQ(outer->refGuids, (std::set{'a', 'b'}));
    EXPECT_EQ(b->refGuids, std::set{'o'});
    removeCoveredWalls(all, inner);
    EXPECT_EQ(Names(all), "od");
}

}

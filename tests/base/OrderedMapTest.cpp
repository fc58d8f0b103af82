#include "base/OrderedMap.h"

#include <gtest/gtest.h>

#include <memory>
#include <string>

#include "base/Guid.h"
#include "base/Tuple.h"

namespace {

std::string Order(const OrderedMap<char, int>& map) {
    std::string keys;
    for (const auto& [key, value] : map) keys += key;
    return keys;
}

TEST(OrderedMap, FillsThePlaceThatWasFreedLast) {
    OrderedMap<char, int> map{{'a', 1}, {'b', 2}, {'c', 3}, {'d', 4}};
    map.Remove('b');
    map.Remove('a');
    EXPECT_FALSE(map.Remove('a'));
    EXPECT_EQ(Order(map), "cd");
    map['x'] = 5;
    EXPECT_EQ(Order(map), "xcd");
    map.Set('c', 6);
    map.Add('y', 7);
    map.Add('z', 8);
    EXPECT_EQ(Order(map), "xycdz");
    EXPECT_EQ(map.At('c'), 6);
    EXPECT_THROW(map.Add('x', 0), std::invalid_argument);
    EXPECT_THROW(map.At('a'), std::out_of_range);
}

TEST(OrderedMap, MayChangeDuringALoop) {
    OrderedMap<int, std::unique_ptr<int>> map;
    for (int i = 0; i < 100; ++i) map.Add(i, std::make_unique<int>(i));
    int seen = 0;
    for (auto& [key, value] : map) {
        ++seen;
        if (key < 100) map.Add(key + 1000, std::make_unique<int>(key));
        const int self = key;
        map.Remove(self);
    }
    EXPECT_EQ(seen, 101);  // all but the first new entry took places that the loop had left behind
    EXPECT_EQ(map.Size(), 99u);
}

TEST(Tuple, IsFoundByAFreshKey) {
    const Guid a = Guid::New(), b = Guid::New();
    OrderedMap<Tuple<Guid, Guid>, int> rows;
    rows.Add({a, b}, 1);
    EXPECT_TRUE(rows.Contains({a, b}));
    EXPECT_FALSE(rows.Contains({b, a}));
}

}

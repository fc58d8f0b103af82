#include <gtest/gtest.h>

#include <array>
#include <random>
#include <set>
#include <tuple>

#include "geometry/Algorithms.h"
#include "geometry/PointString.h"

void PrintTo(const CustomRect& r, std::ostream* out);
void PrintTo(const CustomRect& r, std::ostream* out) { *out << r.x << ' ' << r.y << ' ' << r.width << ' ' << r.height; }

namespace {

std::vector<CustomRect> Dissect(const std::string& points) {
    return Algorithms::MinimumDissectionIntoRectanglesOfARectilinearPolygon(points);
}

TEST(Dissection, SurroundsASquareHouse) {
    const std::vector<CustomRect> expected = {
        {-0.05f, 6, 4.1f, 1.95f}, {4.05f, 4.05f, 1.95f, 4.1f}, {-0.05f, -0.05f, 4.1f, 1.95f}, {-2, 4.05f, 1.95f, 4.1f}};
    const std::string hull = "-2;6\n6;6\n6;-2\n-2;-2\n-2;6\n\n";
    EXPECT_EQ(Dissect(hull + "0;4\n4;4\n4;0\n0;0\n0;4\n"), expected);
    EXPECT_EQ(Dissect(hull + "0 4,0\n4\t4,0\n\n4;\n;x\n0;4"), expected) << "other marks, and an empty line in a ring";
    EXPECT_TRUE(Dissect("").empty());
    EXPECT_TRUE(Dissect(hull).empty());
    EXPECT_TRUE(Dissect(hull + "1;1\n2;2\n").empty());
}

// The walls of the lower house face the upper one at height 0, right below its corner.
TEST(Dissection, EndsAtAWallThroughTheOrigin) {
    const auto rects = Dissect(
        "-6;6\n6;6\n6;-6\n-6;-6\n-6;6\n\n"
        "-3;4\n-0.05;4\n-0.05;2\n-3;2\n-3;4\n\n"
        "-3;-0.05\n3;-0.05\n3;-2\n-3;-2\n-3;-0.05\n");
    const CustomRect between{-3.05f, 1.95f, 3.05f, 1.95f};
    EXPECT_EQ(std::count(rects.begin(), rects.end(), between), 1) << testing::PrintToString(rects);
}

// A random house of cells between lines of random distances.
struct House {
    static constexpr int SIZE = 9;  // cells a side, the outermost ones are free
    std::array<Decimal, SIZE + 1> X, Z;
    std::set<std::pair<int, int>> Cells;

    explicit House(std::mt19937& random) {
        for (auto* lines : {&X, &Z}) {
            (*lines)[0] = Decimal(int(random() % 400)) / 20 - 10;
            for (int i = 1; i <= SIZE; ++i) (*lines)[i] = (*lines)[i - 1] + Decimal(int(random() % 60) + 10) / 20;
        }
        const int inner = SIZE - 2, count = 1 + int(random() % (inner * inner * 3 / 4));
        int i = 1 + int(random() % inner), j = 1 + int(random() % inner);
        for (Cells.insert({i, j}); int(Cells.size()) < count; Cells.insert({i, j})) {
            const int way = int(random() % 4);
            i = std::clamp(i + (way == 0) - (way == 1), 1, inner);
            j = std::clamp(j + (way == 2) - (way == 3), 1, inner);
        }
    }

    bool Has(int i, int j) const { return Cells.contains({i, j}); }

    // The bounding ring, then each outline with the house to its right.
    std::string Outline() const {
        PointString text;
        auto point = [&](int i, int j) { return Vector3d(X[i], 0, Z[j]); };
        text.setPoints({point(0, SIZE), point(SIZE, SIZE), point(SIZE, 0), point(0, 0)});
        std::set<std::tuple<int, int, int>> edges;  // start, and right 0, down 1, left 2 or up 3
        for (const auto& [i, j] : Cells) {
            if (!Has(i, j + 1)) edges.insert({i, j + 1, 0});
            if (!Has(i + 1, j)) edges.insert({i + 1, j + 1, 1});
            if (!Has(i, j - 1)) edges.insert({i + 1, j, 2});
            if (!Has(i - 1, j)) edges.insert({i, j, 3});
        }
        while (!edges.empty()) {
            std::vector<Vector3d> ring;
            const auto first = *edges.begin();
            auto [i, j, way] = first;
            do {
                edges.erase({i, j, way});
                i += (way == 0) - (way == 2), j += (way == 3) - (way == 1);
                for (const int turn : {3, 0, 1}) {
                    const std::tuple next{i, j, (way + turn) % 4};
                    if (!edges.contains(next) && next != first) continue;
                    if (turn) ring.push_back(point(i, j));
                    way = (way + turn) % 4;
                    break;
                }
            } while (std::tuple{i, j, way} != first);
            text.addString("\n");
            text.setPoints(ring);
        }
        return text.PointStr();
    }
};

TEST(Dissection, CoversAllWallsOnceAndNothingInside) {
    std::mt19937 random(11);
    for (int run = 0; run < 3000; ++run) {
        const House house(random);
        const auto rects = Dissect(house.Outline());
        // Looks at nine places in each cell: the middle, and 20 cm beside the sides and corners.
        constexpr int PLACES = House::SIZE * 3;
        float xs[PLACES], zs[PLACES];
        for (int i = 0; i < PLACES; ++i) {
            auto place = [&](const auto& lines) {
                const float low = float(lines[i / 3]), high = float(lines[i / 3 + 1]);
                return i % 3 == 0 ? low + 0.2f : i % 3 == 2 ? high - 0.2f : (low + high) / 2;
            };
            xs[i] = place(house.X), zs[i] = place(house.Z);
        }
        int covered[PLACES][PLACES] = {};
        for (const CustomRect& rect : rects)
            for (int i = 0; i < PLACES; ++i)
                for (int j = 0; j < PLACES && xs[i] > rect.x && xs[i] < rect.XMax(); ++j)
                    covered[i][j] += zs[j] < rect.y && zs[j] > rect.Bottom();
        for (int i = 0; i < PLACES; ++i)
            for (int j = 0; j < PLACES; ++j) {
                const int column = i / 3, row = j / 3, count = covered[i][j];
                const bool inside = house.Has(column, row);
                const bool atWall = !inside && ((i % 3 != 1 && house.Has(column + i % 3 - 1, row)) ||
                                                (j % 3 != 1 && house.Has(column, row + j % 3 - 1)));
                ASSERT_TRUE(inside   ? count == 0
                            : atWall ? count == 1
                                     : count <= 1)
                    << count << " rectangles at " << xs[i] << ", " << zs[j] << " in run " << run << "\n"
                    << house.Outline();
            }
    }
}

}

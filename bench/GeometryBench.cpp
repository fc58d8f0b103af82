// Times of finding the free rectangles around houses of 10, 100 and 1,000 corners, of the area of a room, and of
// cutting 1, 10 and 100 openings into a wall.

#include <chrono>
#include <cstdio>

#include "geometry/Algorithms.h"
#include "geometry/BooleanOps.h"
#include "geometry/CustomMesh.h"
#include "geometry/PointString.h"
#include "geometry/Triangulator.h"

namespace {

Vector3d At(int x, int z) { return {x * 2, 0, z * 2}; }

// A long building with rooms that stick out on one side.
std::vector<Vector3d> Row(int corners) {
    std::vector<Vector3d> outline{At(0, 0)};
    for (int i = 0; i < corners / 4; ++i)
        outline.insert(outline.end(), {At(2 * i, 3), At(2 * i + 1, 3), At(2 * i + 1, 2), At(2 * i + 2, 2)});
    outline.push_back(At(corners / 4 * 2, 0));
    return outline;
}

std::vector<Vector3d> Stairs(int corners) {
    const int steps = corners / 2;
    std::vector<Vector3d> outline{At(0, 0), At(0, steps)};
    for (int i = 1; i < steps; ++i) outline.insert(outline.end(), {At(i, steps - i + 1), At(i, steps - i)});
    outline.insert(outline.end(), {At(steps, 1), At(steps, 0)});
    return outline;
}

void Measure(const char* what, int corners, const std::vector<Vector3d>& outline) {
    PointString points;
    points.setPoints({At(-1, corners), At(corners, corners), At(corners, -1), At(-1, -1)});
    points.addString("\n");
    points.setPoints(outline);
    const int times = 2000 / corners;
    std::size_t rects = 0;
    const auto begin = std::chrono::steady_clock::now();
    for (int i = 0; i < times; ++i)
        rects = Algorithms::MinimumDissectionIntoRectanglesOfARectilinearPolygon(points.PointStr()).size();
    const std::chrono::duration<double, std::milli> time = std::chrono::steady_clock::now() - begin;
    std::printf("%-8s %5d corners %5zu rectangles %10.3f ms\n", what, corners, rects, time.count() / times);
}

template <class Work>
double MillisecondsOf(Work work) {
    const auto begin = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - begin).count();
}

void MeasureArea(int corners) {
    PointString points;
    points.setPoints(Stairs(corners));
    const double time = MillisecondsOf([&] { Triangulator::areaTriangulation(points.PointStr()); });
    std::printf("area     %5d corners %31.3f ms\n", corners, time);
}

// In two rows.
void MeasureCuts(int openings) {
    const Ref<Object> wall = CustomMesh::ErstelleCube(nullptr, "wall"),
                      brush = CustomMesh::ErstelleCube(nullptr, "window");
    const float length = float(openings) + 1;
    wall->SetLocalScale({length, 5, 0.1f});
    brush->SetLocalScale({1.2f, 1.1f, 0.1f});
    const double time = MillisecondsOf([&] {
        for (int i = 0; i < openings; ++i) {
            brush->SetPosition({float(i / 2 * 2) + 1.3f - length / 2, i % 2 ? 1.1f : -0.9f, 0});
            BooleanOps::Carve(wall, brush);
        }
    });
    const std::size_t triangles = wall->Get<Mesh>()->Shape->get()->Vertices.size() / 3;
    std::printf("cut      %5d openings %5zu triangles %12.3f ms, %.3f each\n", openings, triangles, time,
                time / openings);
}

}

int main() {
    for (const int corners : {10, 100, 1000}) {
        Measure("row", corners, Row(corners));
        Measure("stairs", corners, Stairs(corners));
    }
    for (const int corners : {10, 100, 1000}) MeasureArea(corners);
    for (const int openings : {1, 10, 100}) MeasureCuts(openings);
}

#include "geometry/Triangulator.h"

#include <set>

#include "engine/world/Collider.h"
#include "engine/world/Mesh.h"
#include "geometry/Helper3D.h"
#include "geometry/PointString.h"
#include "geometry/SetPivotPoint.h"

namespace {

std::shared_ptr<Shape> Sheet(std::string_view pointData) {
    std::vector<std::vector<vec2>> contours(1);
    for (const std::optional<Vector3d>& point : PointString::Read(pointData)) {
        if (point)
            contours.back().emplace_back(float(point->x), float(point->z));
        else if (!contours.back().empty())
            contours.emplace_back();
    }
    return Shape::Tessellate(contours);
}

// Walls as high as 1 over the edges that only one triangle has, seen from both sides.
std::shared_ptr<Shape> Walls(const Shape& sheet) {
    std::set<std::pair<unsigned, unsigned>> edges;
    const auto& triangles = sheet.Parts[0];
    for (std::size_t i = 0; i < triangles.size(); ++i) {
        const unsigned a = triangles[i], b = triangles[i % 3 == 2 ? i - 2 : i + 1];
        if (!edges.erase({b, a})) edges.insert({a, b});
    }
    auto walls = std::make_shared<Shape>();
    auto& part = walls->Parts.emplace_back();
    for (const auto& [a, b] : edges) {
        const vec3 from = sheet.Vertices[a], to = sheet.Vertices[b], middle = (from + to) * 0.5f + vec3(0, 0.5f, 0);
        walls->AddSide(part, middle, from - to, {0, 1, 0});
        walls->AddSide(part, middle, to - from, {0, 1, 0});
    }
    walls->Recompute();
    return walls;
}

}

Ref<Object> Triangulator::Triangulate(std::string_view pointData, const std::string& name) {
    const auto sheet = Sheet(pointData);
    for (std::size_t i = 0; i < sheet->Vertices.size(); ++i) {  // a metre of the texture for a metre
        const vec3 fromCorner = sheet->Vertices[i] - sheet->Bounds().Min();
        sheet->TexCoords[i] = {fromCorner.x, fromCorner.z};
    }
    const mat4 upright({1, 0, 0, 0}, {0, 0, -1, 0}, {0, 1, 0, 0}, {0, 0, 0, 1});
    const mat4 top = glm::translate(upright, vec3(0, 1, 0));
    const mat4 mirror = glm::scale(mat4(1), vec3(1, -1, 1));
    const Ref<Object> plate = Scene::New(name);
    plate->Add<Mesh>()->Shape = Shape::Merge(
        {{sheet, top}, {sheet, top * mirror}, {sheet, upright}, {sheet, upright * mirror}, {Walls(*sheet), upright}});
    plate->Add<MeshCollider>();
    SetPivotPoint(*plate);
    return plate;
}

Decimal Triangulator::areaTriangulation(std::string_view pointData) {
    const auto sheet = Sheet(pointData);
    const std::vector<int> triangles(sheet->Parts[0].begin(), sheet->Parts[0].end());
    return Helper3D::getArea(triangles, ToVecD(sheet->Vertices));
}

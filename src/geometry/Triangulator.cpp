#include "geometry/Triangulator.h"

#include "engine/world/Collider.h"
#include "geometry/CustomMesh.h"
#include "geometry/SetPivotPoint.h"
#include "plan/PointString.h"

namespace {

std::shared_ptr<Shape> Sheet(std::string_view pointData) {
    std::vector<std::vector<vec2>> contours;
    for (const auto& ring : PointString::Rings(pointData)) {
        auto& contour = contours.emplace_back();
        for (const Vector3d& corner : ring) contour.emplace_back(float(corner.x), float(corner.z));
    }
    return Shape::Tessellate(contours);
}

}

Ref<Object> Triangulator::Triangulate(std::string_view pointData, float thickness, const std::string& name) {
    auto shape = Sheet(pointData);
    const vec3 size = shape->Bounds().Size();
    for (vec2& texCoord : shape->TexCoords) texCoord *= vec2(size.x, size.z);
    if (thickness > 0) shape = Shape::Extrude(shape, thickness);
    const Ref<Object> plate = CustomMesh::Erstelle(std::move(shape), nullptr, name);
    plate->Add<MeshCollider>();
    SetPivotPoint(*plate);
    return plate;
}

Decimal Triangulator::areaTriangulation(std::string_view pointData) {
    const auto sheet = Sheet(pointData);
    const std::vector<Vector3d> corners(sheet->Vertices.begin(), sheet->Vertices.end());
    return getArea(sheet->Parts[0], corners);
}

Decimal Triangulator::getArea(std::span<const unsigned> tris, std::span<const Vector3d> verts) {
    Decimal sum;
    for (std::size_t i = 2; i < tris.size(); i += 3) {
        const Vector3d &a = verts[tris[i - 2]], &b = verts[tris[i - 1]], &c = verts[tris[i]];
        sum += Vector3d::Cross(b - a, c - a).Magnitude() / 2;
    }
    return sum;
}

vec3 Triangulator::Get3DFromUV(vec2 uv, const std::array<vec2, 3>& texCoords, const std::array<vec3, 3>& corners) {
    const vec2 origin = texCoords[0];
    const glm::mat2 edges(texCoords[1] - origin, texCoords[2] - origin);
    if (glm::determinant(edges) == 0) return vec3(0);
    const vec2 share = glm::inverse(edges) * (uv - origin);
    return corners[0] + (corners[1] - corners[0]) * share.x + (corners[2] - corners[0]) * share.y;
}

#include "geometry/ScaleMesh.h"

#include <algorithm>

#include "engine/world/Mesh.h"

REGISTER_COMPONENT(ScaleMesh)

void ScaleMesh::ScaleXYZ(const Vector3d& size) {
    const Vector3d old = m_scale;
    for (Decimal Vector3d::*const axis : {&Vector3d::x, &Vector3d::y, &Vector3d::z})
        if (size.*axis != 0) m_scale.*axis = (size.*axis).Abs();
    const Ref<Mesh> mesh = Get<Mesh>();
    if (!mesh || !*mesh->Shape || m_scale == old) return;
    const auto shape = std::make_shared<Shape>(**mesh->Shape);
    for (vec3& vertex : shape->Vertices) vertex *= m_scale.ToVector3() / old.ToVector3();
    shape->Recompute();
    mesh->Shape = shape;
}

void ScaleMesh::RecalculateMeshBounds() {
    const Ref<Mesh> mesh = Get<Mesh>();
    if (mesh && *mesh->Shape) Center = Vector3d((*mesh->Shape)->Bounds().Centre);
}

std::vector<Vector3d> ScaleMesh::PointsBase() const {
    const Vector3d low = Min(), high = Max();
    return {{low.x, low.y, high.z}, low, {high.x, low.y, high.z}, {high.x, low.y, low.z}};
}

std::vector<Vector3d> ScaleMesh::BerechneVersatzKontrollPunkte(bool isScaleMeshHorizontal) const {
    const Vector3d low = Min(), high = Max();
    const Vector3d first(low.x + HALF_WALL_THICKNESS, low.y, low.z + HALF_WALL_THICKNESS);
    if (isScaleMeshHorizontal) return {first, {high.x - HALF_WALL_THICKNESS, low.y, first.z}};
    return {first, {first.x, low.y, high.z - HALF_WALL_THICKNESS}};
}

bool ScaleMesh::CubeContainsPoint(const Vector3d& point) const {
    const Vector3d low = Min(), high = Max();
    return std::ranges::all_of(std::array{&Vector3d::x, &Vector3d::y, &Vector3d::z}, [&](Decimal Vector3d::*axis) {
        return low.*axis <= point.*axis && point.*axis <= high.*axis;
    });
}

std::vector<Vector3d> SortVertices(const std::vector<Vector3d>& points, Decimal Vector3d::*axis, bool greatest) {
    if (points.empty()) return {};
    const auto [low, high] = std::ranges::minmax(points, {}, axis);
    std::vector<Vector3d> found;
    std::ranges::copy_if(points, std::back_inserter(found),
                         [&](const Vector3d& point) { return point.*axis == (greatest ? high : low).*axis; });
    return found;
}

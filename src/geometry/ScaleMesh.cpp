#include "geometry/ScaleMesh.h"

#include "engine/base/DevLog.h"
#include "engine/world/Mesh.h"

template <>
struct FromText<Vector3d> {
    static bool Read(std::string_view text, Vector3d& value, const Object* object) {
        vec3 read;
        if (!FromText<vec3>::Read(text, read, object)) return false;
        value = Vector3d(read);
        return true;
    }
};

void ScaleMesh::Describe(Kind& kind) {
    kind.Property("center", &ScaleMesh::Center);
    kind.Property("size", &ScaleMesh::m_scale);  // that the mesh has already
    kind.Property("adjacent", &ScaleMesh::Angrenzart);
    kind.Property("number", &ScaleMesh::SortNum);
}

void ScaleMesh::ScaleXYZ(const Decimal& x, const Decimal& y, const Decimal& z) {
    glm::dvec3 factor(1);
    const auto resize = [](double& factor, Decimal& old, const Decimal& size) {
        if (size == 0) return;
        factor = double(size.Abs()) / double(old);
        old = size.Abs();
    };
    resize(factor.x, m_scale.x, x);
    resize(factor.y, m_scale.y, y);
    resize(factor.z, m_scale.z, z);
    const Ref<Mesh> mesh = Get<Mesh>();
    if (!mesh || factor == glm::dvec3(1)) return;
    Shape& shape = mesh->EditShape();
    for (vec3& vertex : shape.Vertices) vertex = glm::dvec3(vertex) * factor;
    shape.Recompute();
}

void ScaleMesh::RecalculateMeshBounds() {
    const Ref<Mesh> mesh = Get<Mesh>();
    if (!mesh || !*mesh->Shape) return;
    const Vector3d corner(mesh->Shape->get()->Bounds().Min());
    Center = corner + Vector3d(m_scale.x / 2, m_scale.y / 2, m_scale.z / 2);
}

Vector3d ScaleMesh::WallCorner(WandAusrichtung side, bool inner, bool farEnd) const {
    using enum WandAusrichtung;
    switch (side) {
        case links:
        case rechts: return {inner == (side == links) ? rightX() : leftX(), bottomY(), farEnd ? backZ() : frontZ()};
        case oben:
        case unten: return {farEnd ? rightX() : leftX(), bottomY(), inner == (side == unten) ? backZ() : frontZ()};
        case none: break;
    }
    DevLog::Error("Keine Wandausrichtung");
    return {farEnd ? rightX() : leftX(), bottomY(), 0};
}

CustomRect ScaleMesh::GetRect() const { return {float(leftX()), float(backZ()), float(m_scale.x), float(m_scale.z)}; }

bool CubeContainsPoint(const ScaleMesh& cube, const Vector3d& point) {
    return cube.leftX() <= point.x && point.x <= cube.rightX() && cube.bottomY() <= point.y && point.y <= cube.topY() &&
           cube.frontZ() <= point.z && point.z <= cube.backZ();
}

bool CubeContainsCube(const ScaleMesh& cube, const ScaleMesh& other) {
    return CubeContainsPoint(cube, other.BottomLeftFront()) &&
           CubeContainsPoint(cube, {other.rightX(), other.topY(), other.backZ()});
}

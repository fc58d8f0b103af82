#include "geometry/Helper3D.h"

#include <cmath>

#include "engine/resources/Load.h"

Decimal Helper3D::getArea(std::span<const int> tris, std::span<const Vector3d> verts) {
    Decimal sum;
    for (std::size_t i = 2; i < tris.size(); i += 3) {
        const Vector3d &a = verts[tris[i - 2]], &b = verts[tris[i - 1]], &c = verts[tris[i]];
        const Decimal d1 = Vector3d::Distance(a, b), d2 = Vector3d::Distance(b, c), d3 = Vector3d::Distance(c, a);
        const Decimal product = (d1 + d2 + d3) * (d1 + d2 - d3) * (d2 + d3 - d1) * (d3 + d1 - d2);
        if (product > 0) sum += Decimal(std::sqrt(double(product))) / 4;  // rounding makes it negative when the points are in a row
    }
    return sum;
}

Ref<Object> Helper3D::createFromResource(const std::string& path, const std::string& name) {
    const auto original = Load<Template>(path);
    if (!original) return nullptr;
    const Ref<Object> object = Scene::Create(*original);
    object->Name = name;
    return object;
}

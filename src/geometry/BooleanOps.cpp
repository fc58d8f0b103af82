#include "geometry/BooleanOps.h"

#include "engine/scene/Scene.h"
#include "geometry/Solid.h"

REGISTER_COMPONENT(BoolOp)

namespace {

// Adds the triangles of one part of a shape in metres, as `Solid` needs them. `unit` is the size of the shape's units.
void AddFaces(const Shape& shape, int part, int newPart, const glm::dvec3& unit, std::vector<Face>& faces) {
    const std::vector<unsigned>& triangles = shape.Parts[part];
    for (std::size_t i = 0; i + 2 < triangles.size(); i += 3) {
        Face& face = faces.emplace_back(Face{{}, newPart, {}});
        for (const unsigned corner : {triangles[i], triangles[i + 1], triangles[i + 2]})
            face.Corners.push_back({glm::dvec3(shape.Vertices[corner]) * unit,
                                    corner < shape.Normals.size() ? shape.Normals[corner] : vec3(0),
                                    corner < shape.TexCoords.size() ? shape.TexCoords[corner] : vec2(0)});
    }
}

std::shared_ptr<Shape> ShapeOf(const std::vector<Face>& triangles, int parts, const glm::dvec3& unit) {
    auto shape = std::make_shared<Shape>();
    shape->Parts.resize(parts);
    for (const Face& triangle : triangles)
        for (const Face::Corner& corner : triangle.Corners) {
            shape->Parts[triangle.Part].push_back(unsigned(shape->Vertices.size()));
            shape->Vertices.push_back(corner.Position / unit);
            shape->Normals.push_back(corner.Normal);
            shape->TexCoords.push_back(corner.TexCoord);
        }
    return shape;
}

}

void BooleanOps::Carve(Ref<Object> target, Ref<Object> brush, Operation operation) {
    const Ref<Mesh> wall = target ? target->Get<Mesh>() : nullptr, block = brush ? brush->Get<Mesh>() : nullptr;
    if (!wall || !block || !*wall->Shape || !*block->Shape) return;
    const glm::dmat4 place(target->ToWorld());
    if (glm::determinant(place) == 0) return;  // the target is scaled to nothing

    const Shape& shape = **wall->Shape;
    const int parts = int(shape.Parts.size());
    const glm::dvec3 unit = glm::abs(target->Scale());
    std::vector<Face> a, b;
    for (int i = 0; i < parts; ++i) AddFaces(shape, i, i, unit, a);
    const mat4 brushToTarget(glm::inverse(place) * glm::dmat4(brush->ToWorld()));
    AddFaces(*Shape::Merge({{*block->Shape, brushToTarget}}), 0, parts, unit, b);
    const std::vector<Face> result = Solid::Combine(std::move(a), std::move(b), operation);

    std::vector<std::shared_ptr<Material>> materials;
    for (int i = 0; i < parts; ++i) materials.push_back(wall->MaterialAt(i));
    materials.push_back(block->MaterialAt());
    wall->Shape = ShapeOf(result, parts + 1, unit);
    wall->SetMaterials(materials);
}

void BoolOp::OnStart() {
    BooleanOps::Carve(a, b);
    Destroy(b);
}

void BoolOp::Describe(Kind& kind) {
    kind.Property("a", &BoolOp::a);
    kind.Property("b", &BoolOp::b);
}

#include "geometry/BooleanOps.h"

#include <algorithm>

#include "engine/world/Mesh.h"
#include "geometry/Solid.h"

namespace {

void AddFaces(const Shape& shape, int part, int number, std::vector<Face>& faces) {
    const auto& triangles = shape.Parts[part];
    const auto corner = [&](unsigned i) {
        return Face::Corner{shape.Vertices[i], i < shape.Normals.size() ? shape.Normals[i] : vec3(0),
                            i < shape.TexCoords.size() ? shape.TexCoords[i] : vec2(0)};
    };
    for (std::size_t i = 0; i + 2 < triangles.size(); i += 3)
        if (auto face =
                Face::Triangle(corner(triangles[i]), corner(triangles[i + 1]), corner(triangles[i + 2]), number))
            faces.push_back(std::move(*face));
}

// Brings the sides of a block in line with faces of the wall that they miss by a hair's breadth. In so thin a gap it
// would be left to rounding what is inside.
void Align(Shape& block, const std::vector<Face>& wall) {
    constexpr double HAIR = 0.0001;
    for (int axis = 0; axis < 3; ++axis) {
        std::vector<std::pair<float, float>> sides;  // where they were, and where they are now
        for (vec3& corner : block.Vertices) {
            float& place = corner[axis];
            auto side = std::ranges::find_if(
                sides, [&](const auto& known) { return std::abs(known.first - place) < HAIR / 10; });
            if (side == sides.end()) {
                const auto near = std::ranges::find_if(wall, [&](const Face& face) {
                    return std::abs(face.On.Normal[axis]) == 1 &&
                           std::abs(face.Corners[0].Position[axis] - place) < HAIR;
                });
                side = sides.insert(side, {place, near == wall.end() ? place : float(near->Corners[0].Position[axis])});
            }
            place = side->second;
        }
    }
}

std::shared_ptr<Shape> ShapeOf(const std::vector<Face>& faces, int parts) {
    auto shape = std::make_shared<Shape>();
    shape->Parts.resize(parts);
    for (const Face& face : faces) {
        const unsigned first = unsigned(shape->Vertices.size());
        for (const Face::Corner& corner : face.Corners) {
            shape->Vertices.push_back(corner.Position);
            shape->Normals.push_back(corner.Normal);
            shape->TexCoords.push_back(corner.TexCoord);
        }
        for (unsigned i = 2; i < face.Corners.size(); ++i)
            for (const unsigned corner : {0u, i - 1, i}) shape->Parts[face.Part].push_back(first + corner);
    }
    return shape;
}

}

void BooleanOps::Carve(Ref<Object> target, Ref<Object> brush, Operation operation) {
    const Ref<Mesh> wall = target ? target->Get<Mesh>() : nullptr, block = brush ? brush->Get<Mesh>() : nullptr;
    if (!wall || !block || !*wall->Shape || !*block->Shape) return;
    const glm::dmat4 place(target->ToWorld());
    if (glm::determinant(place) == 0) return;  // flattened to nothing

    const Shape& shape = **wall->Shape;
    const int parts = int(shape.Parts.size());
    std::vector<Face> a, b;
    for (int i = 0; i < parts; ++i) AddFaces(shape, i, i, a);
    const auto cutter = Shape::Merge({{*block->Shape, mat4(glm::inverse(place) * glm::dmat4(brush->ToWorld()))}});
    Align(*cutter, a);
    AddFaces(*cutter, 0, parts, b);

    // Turned inside out, a solid without faces would have to be all of space.
    if (operation != Operation::Union && a.empty()) b.clear();
    if (operation == Operation::Intersection && b.empty()) a.clear();

    // What both have in common, or one without the other, is the outside of a union too.
    if (operation != Operation::Union) Solid::Invert(a);
    if (operation == Operation::Intersection) Solid::Invert(b);
    std::vector<Face> result = Solid::Union(a, std::move(b));
    if (operation != Operation::Union) Solid::Invert(result);

    auto materials = wall->Materials();
    materials.resize(parts);
    materials.push_back(block->Material());
    wall->Shape = ShapeOf(result, parts + 1);
    wall->SetMaterials(materials);
}

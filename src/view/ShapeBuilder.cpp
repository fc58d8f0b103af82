#include "view/ShapeBuilder.h"

#include "engine/resources/Load.h"

const std::shared_ptr<Material>& MaterialOf(RoomMaterial name) {
    static EnumTable<RoomMaterial, std::shared_ptr<Material>> materials;
    std::shared_ptr<Material>& material = materials[name];
    if (!material) material = Load<Material>("Rooms/" + std::string(EnumNames::Name(name)));
    return material;
}

void ShapeBuilder::Add(RoomMaterial material, vec3 front, vec3 a, vec3 b, vec3 c, vec3 d) {
    int& part = m_parts[material];
    if (!part) {
        m_shape.Parts.emplace_back();
        m_shape.Materials.push_back(MaterialOf(material));
        part = int(m_shape.Parts.size());
    }
    const unsigned first = unsigned(m_shape.Vertices.size());
    for (const vec3 corner : {a, b, c, d}) {
        m_shape.Vertices.push_back(corner);
        m_shape.Normals.push_back(front);
        m_shape.TexCoords.emplace_back(corner.x, corner.z);
    }
    const bool turned = glm::dot(glm::cross(c - a, d - b), front) < 0;
    const unsigned second = first + (turned ? 3 : 1), last = first + (turned ? 1 : 3);
    auto& corners = m_shape.Parts[std::size_t(part) - 1];
    corners.insert(corners.end(), {first, second, first + 2, first, first + 2, last});
}

void ShapeBuilder::AddBox(RoomMaterial material, vec3 low, vec3 high) {
    const auto at = [&](int x, int y, int z) {
        return vec3(x ? high.x : low.x, y ? high.y : low.y, z ? high.z : low.z);
    };
    Add(material, {0, 1, 0}, at(0, 1, 0), at(0, 1, 1), at(1, 1, 1), at(1, 1, 0));
    for (const int side : {0, 1}) {
        const float front = side ? 1.0f : -1.0f;
        Add(material, {front, 0, 0}, at(side, 0, 0), at(side, 1, 0), at(side, 1, 1), at(side, 0, 1));
        Add(material, {0, 0, front}, at(0, 0, side), at(0, 1, side), at(1, 1, side), at(1, 0, side));
    }
}

std::shared_ptr<Shape> ShapeBuilder::Build() {
    NewPart();
    return std::make_shared<Shape>(std::exchange(m_shape, {}));
}

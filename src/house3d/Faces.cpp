#include "house3d/Faces.h"

#include <numbers>

#include "energy/PlanShapes.h"

std::vector<unsigned>& Faces::PartOf(const MaterialPtr& material) {
    const auto found = std::ranges::find(m_shape.Materials, material);
    const auto place = found - m_shape.Materials.begin();
    if (found == m_shape.Materials.end()) {
        m_shape.Materials.push_back(material);
        m_shape.Parts.emplace_back();
    }
    return m_shape.Parts[std::size_t(place)];
}

unsigned Faces::Begin(const MaterialPtr& material, std::size_t corners) {
    const unsigned first = unsigned(m_shape.Vertices.size());
    auto& part = PartOf(material);
    for (unsigned i = 2; i < corners; ++i) part.insert(part.end(), {first, first + i - 1, first + i});
    return first;
}

void Faces::Add(const std::vector<vec3>& corners, const MaterialPtr& material) {
    Begin(material, corners.size());
    const vec3 normal = glm::normalize(glm::cross(corners[1] - corners[0], corners[2] - corners[0]));
    const bool isLevel = std::abs(normal.y) > 0.999f;
    const vec3 right = isLevel ? vec3(1, 0, 0) : glm::normalize(vec3(-normal.z, 0, normal.x));
    const vec3 up = glm::cross(right, normal);
    for (const vec3 corner : corners) {
        const vec3 place = (corner - vec3(0, PlanShape::GROUND_FLOOR, 0)) / METRE;
        m_shape.Vertices.push_back(corner);
        m_shape.Normals.push_back(normal);
        m_shape.TexCoords.emplace_back(glm::dot(place, right), glm::dot(place, up));
    }
}

void Faces::AddSheet(const std::vector<vec3>& corners, const MaterialPtr& material) {
    Add(corners, material);
    Add({corners.rbegin(), corners.rend()}, material);
}

void Faces::AddPicture(Corners corners, const MaterialPtr& material) {
    Add(corners, material);
    std::copy_n(std::initializer_list<vec2>{{0, 0}, {0, 1}, {1, 1}, {1, 0}}.begin(), 4, m_shape.TexCoords.end() - 4);
}

void Faces::AddBox(vec3 low, vec3 size, const MaterialPtr& material, std::string_view without) {
    static constexpr struct {
        char name;
        vec3 corners[4];
    } SIDES[] = {
        {'t', {{0, 1, 0}, {0, 1, 1}, {1, 1, 1}, {1, 1, 0}}}, {'b', {{0, 0, 0}, {1, 0, 0}, {1, 0, 1}, {0, 0, 1}}},
        {'r', {{0, 0, 0}, {0, 1, 0}, {1, 1, 0}, {1, 0, 0}}}, {'l', {{1, 0, 1}, {1, 1, 1}, {0, 1, 1}, {0, 0, 1}}},
        {'f', {{0, 0, 1}, {0, 1, 1}, {0, 1, 0}, {0, 0, 0}}}, {'k', {{1, 0, 0}, {1, 1, 0}, {1, 1, 1}, {1, 0, 1}}}};
    for (const auto& [name, corners] : SIDES)
        if (without.find(name) == without.npos)
            Add({low + corners[0] * size, low + corners[1] * size, low + corners[2] * size, low + corners[3] * size},
                material);
}

void Faces::AddSphere(vec3 middle, float radius, const MaterialPtr& material, float squash, int rings) {
    const int round = 2 * rings;
    const unsigned first = unsigned(m_shape.Vertices.size());
    for (int i = 0; i <= rings; ++i)
        for (int j = 0; j <= round; ++j) {
            const float down = float(i) / float(rings) * std::numbers::pi_v<float>;
            const float along = float(j) / float(rings) * std::numbers::pi_v<float>;
            const vec3 normal(std::sin(down) * std::cos(along), std::cos(down), std::sin(down) * std::sin(along));
            m_shape.Vertices.push_back(middle + radius * normal * vec3(1, squash, 1));
            m_shape.Normals.push_back(normal);
            m_shape.TexCoords.emplace_back(0);
        }
    auto& part = PartOf(material);
    for (int i = 0; i < rings; ++i)
        for (int j = 0; j < round; ++j) {
            const unsigned a = first + unsigned(i * (round + 1) + j), b = a + unsigned(round) + 1;
            part.insert(part.end(), {a, a + 1, b + 1, a, b + 1, b});
        }
}

void Faces::AddBand(const std::vector<vec3>& line, float height, const MaterialPtr& material) {
    const unsigned first = unsigned(m_shape.Vertices.size()), count = unsigned(line.size());
    for (unsigned i = 0; i < count; ++i) {
        const vec3 along = line[(i + 1) % count] - line[(i + count - 1) % count];
        for (const float up : {0.0f, height}) {
            m_shape.Vertices.push_back(line[i] + vec3(0, up, 0));
            m_shape.Normals.push_back(glm::normalize(vec3(along.z, 0, -along.x)));
            m_shape.TexCoords.emplace_back(0);
        }
    }
    auto& part = PartOf(material);
    for (unsigned i = 0; i < count; ++i) {
        unsigned low = first + 2 * i, next = first + 2 * ((i + 1) % count);
        if (height < 0) std::swap(low, next);
        part.insert(part.end(), {low, low + 1, next + 1, low, next + 1, next});
    }
}

void Faces::AddCylinder(vec3 foot, float radius, float height, const MaterialPtr& material, const MaterialPtr& lid) {
    std::vector<vec3> line;
    for (int i = 0; i < 32; ++i) {
        const float angle = float(i) / 16 * std::numbers::pi_v<float>;
        line.push_back(foot + radius * vec3(std::cos(angle), 0, std::sin(angle)));
    }
    AddBand(line, height, material);
    std::ranges::reverse(line);
    for (vec3& corner : line) corner.y += height;
    Add(line, lid);
}

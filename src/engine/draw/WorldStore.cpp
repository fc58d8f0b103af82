#include "engine/draw/WorldStore.h"

#include <algorithm>

#include "engine/world/Mesh.h"

namespace {

const Material& MaterialOf(const Visual& visual, std::size_t index) {
    static const Material& white = *new Material;
    const Material* const material = visual.MaterialAt(int(index)).get();
    return material ? *material : white;
}

std::uint32_t Packed(const Colour& colour) {
    const auto byte = [](float share) { return std::uint32_t(std::lround(glm::clamp(share, 0.0f, 1.0f) * 255)); };
    const float a = colour.A;
    return byte(colour.R * a) | byte(colour.G * a) << 8 | byte(colour.B * a) << 16 | byte(a) << 24;
}

// Gives all vertices at the same point the same normal, so that the shape can be enlarged without gaps at its edges.
void SmoothNormals(std::vector<Visual::Vertex>& vertices) {
    struct Hash {
        std::size_t operator()(glm::ivec3 at) const {
            return std::size_t(at.x) * 73856093 ^ std::size_t(at.y) * 19349663 ^ std::size_t(at.z) * 83492791;
        }
    };
    const auto at = [](const Visual::Vertex& vertex) { return glm::ivec3(glm::round(vertex.Position * 1000.0f)); };
    std::unordered_map<glm::ivec3, vec3, Hash> normals;
    for (const auto& vertex : vertices) normals[at(vertex)] += vertex.Normal;
    for (auto& vertex : vertices) {
        const vec3 sum = normals[at(vertex)];
        if (const float length = glm::length(sum); length > 0) vertex.Normal = sum / length;
    }
}

std::vector<WorldStore::Side> SidesOf(const std::vector<std::uint32_t>& corners,
                                      const std::vector<WorldStore::Vertex>& vertices) {
    constexpr float SAME = 1e-5f, MARGIN = 0.01f;
    std::vector<WorldStore::Side> sides;
    for (std::size_t i = 0; i + 2 < corners.size(); i += 3) {
        const vec3 a = vertices[corners[i]].Position;
        const vec3 across = glm::cross(vertices[corners[i + 1]].Position - a, vertices[corners[i + 2]].Position - a);
        const float area = glm::length(across);
        const vec3 front = area > 0 ? across / area : vec3(0);
        if (sides.empty() || glm::distance(sides.back().Front, front) > SAME) sides.push_back({front, INFINITY, i, 0});
        sides.back().Distance = std::min(sides.back().Distance, glm::dot(sides.back().Front, a) - MARGIN);
        sides.back().End = i + 3;
    }
    // Round shapes have too many sides to test each. They get a single one that is never culled.
    if (sides.size() * 6 > corners.size()) return {{vec3(0), -1, 0, corners.size()}};
    return sides;
}

}

void WorldStore::Update() {
    // Unless a material has changed, only visuals marked as old are checked, as there may be thousands.
    const unsigned lastChange = Material::LastChange();
    const bool areMaterialsOld = std::exchange(m_lastChange, lastChange) != lastChange;
    for (Visual* visual : Visual::Shown()) {
        if (!std::exchange(visual->IsOld, false) && !areMaterialsOld) continue;
        if (!visual->GpuCopy) {
            auto entry = std::make_shared<Entry>(*this);
            visual->GpuCopy = entry;
            Send(*entry, *visual);
        } else if (Entry& entry = *static_cast<Entry*>(visual->GpuCopy.get()); !IsUpToDate(entry, *visual)) {
            Send(entry, *visual);
        }
    }
    if (m_gaps > 100000 && m_gaps > m_end / 2) CloseGaps();
    if (m_vertices.size() > m_capacity) {  // uploads everything, into a larger buffer with room to grow
        Resize(m_vertices.size() * 3 / 2);
        m_geometry.SetVertices(m_vertices);
        m_geometry.SetVertices(m_texCoords, 1);
        m_capacity = m_vertices.size();
    } else {
        std::ranges::sort(m_changed);
        for (std::size_t i = 0; i < m_changed.size();) {
            const std::size_t first = m_changed[i].first;
            std::size_t end = first;
            for (; i < m_changed.size() && m_changed[i].first <= end; ++i)
                end = std::max(end, m_changed[i].first + m_changed[i].second);
            m_geometry.ChangeVertices(m_vertices, first, end - first);
            m_geometry.ChangeVertices(m_texCoords, first, end - first, 1);
        }
    }
    m_changed.clear();
}

bool WorldStore::IsUpToDate(const Entry& entry, const Visual& visual) {
    if (entry.ChangeCount != visual.ChangeCount()) return false;
    for (std::size_t i = 0; i < entry.Surfaces.size(); ++i) {
        const Surface& surface = entry.Surfaces[i];
        const Material& material = MaterialOf(visual, i);
        if (material.Color != surface.Color || material.Tiling != surface.Tiling || material.Offset != surface.Offset ||
            material.Look != surface.Look)
            return false;
    }
    return true;
}

void WorldStore::Send(Entry& entry, const Visual& visual) {
    Visual::Triangles triangles = visual.InWorld();
    entry.ChangeCount = visual.ChangeCount();
    entry.State = ++m_lastState;
    entry.Bounds = visual.WorldBox();
    if (const auto* mesh = dynamic_cast<const Mesh*>(&visual)) {
        entry.CastsShadow = mesh->CastsShadow;
        entry.ReceivesShadow = mesh->ReceivesShadow;
        entry.Flows = mesh->Flows;
    }
    entry.Surfaces.assign(triangles.Parts.size(), {});
    for (std::size_t i = 0; i < triangles.Parts.size(); ++i)
        if (MaterialOf(visual, i).Look == Finish::OutlineEdge) {
            SmoothNormals(triangles.Vertices);
            break;
        }

    // Surfaces share no vertices, as each vertex contains the colour of its surface.
    static std::vector<Vertex> vertices;
    static std::vector<vec2> texCoords;
    static std::vector<std::uint32_t> places;
    vertices.clear();
    texCoords.clear();
    for (std::size_t i = 0; i < triangles.Parts.size(); ++i) {
        const Material& material = MaterialOf(visual, i);
        Surface& surface = entry.Surfaces[i];
        surface = {material.Color, material.Tiling, material.Offset, material.Look, {}, {}};
        const std::uint32_t colour = Packed(surface.Color);
        constexpr std::uint32_t NOWHERE = ~0u;
        places.assign(triangles.Vertices.size(), NOWHERE);
        surface.Indices.reserve(triangles.Parts[i].size());
        for (const unsigned corner : triangles.Parts[i]) {
            if (places[corner] == NOWHERE) {
                places[corner] = std::uint32_t(vertices.size());
                const Visual::Vertex& vertex = triangles.Vertices[corner];
                vertices.push_back({vertex.Position, vertex.Normal, colour});
                texCoords.push_back(vertex.TexCoord * surface.Tiling + surface.Offset);
            }
            surface.Indices.push_back(places[corner]);
        }
        surface.Sides = SidesOf(surface.Indices, vertices);
    }
    Allocate(entry, vertices.size());
    std::ranges::copy(vertices, m_vertices.begin() + std::ptrdiff_t(entry.First));
    std::ranges::copy(texCoords, m_texCoords.begin() + std::ptrdiff_t(entry.First));
    for (Surface& surface : entry.Surfaces)
        for (std::uint32_t& corner : surface.Indices) corner += std::uint32_t(entry.First);
    if (entry.Count) m_changed.emplace_back(entry.First, entry.Count);
}

void WorldStore::Allocate(Entry& entry, std::size_t count) {
    if (entry.Count == count) return;
    Free(entry);
    entry.Count = count;
    if (!count) return;
    if (auto& free = m_free[count]; !free.empty()) {
        entry.First = free.back();
        free.pop_back();
        m_gaps -= count;
    } else {
        entry.First = m_end;
        m_end += count;
        if (m_end > m_vertices.size()) Resize(m_end);
    }
}

void WorldStore::Resize(std::size_t count) {
    m_vertices.resize(count);
    m_texCoords.resize(count);
}

void WorldStore::Free(const Entry& entry) {
    if (!entry.Count) return;
    m_free[entry.Count].push_back(entry.First);
    m_gaps += entry.Count;
}

void WorldStore::CloseGaps() {
    std::vector<Entry*> entries(m_entries.begin(), m_entries.end());
    std::ranges::sort(entries, {}, &Entry::First);
    m_end = 0;
    for (Entry* entry : entries) {
        const auto move = [&](auto& all) {
            const auto from = all.begin() + std::ptrdiff_t(entry->First);
            std::copy(from, from + std::ptrdiff_t(entry->Count), all.begin() + std::ptrdiff_t(m_end));
        };
        move(m_vertices);
        move(m_texCoords);
        for (Surface& surface : entry->Surfaces)
            for (std::uint32_t& corner : surface.Indices) corner -= std::uint32_t(entry->First - m_end);
        entry->First = m_end;
        m_end += entry->Count;
    }
    Resize(m_end);
    m_free.clear();
    m_gaps = m_capacity = 0;  // `m_capacity` = 0 makes Update() upload everything again
}

#include "engine/draw/WorldStore.h"

#include <algorithm>
#include <unordered_map>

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

}

void WorldStore::Update() {
    // Unless a material has changed, only visuals marked as old are checked, as there may be thousands.
    const unsigned lastChange = Material::LastChange();
    const bool areMaterialsOld = std::exchange(m_lastChange, lastChange) != lastChange;
    std::vector<unsigned> states;
    for (Visual* visual : Visual::Shown()) {
        if (!visual->GpuCopy) visual->GpuCopy = std::make_shared<Entry>();
        Entry& entry = EntryOf(*visual);
        const bool mayBeOld = std::exchange(visual->IsOld, false) || areMaterialsOld;
        if (mayBeOld && !IsUpToDate(entry, *visual)) Renew(entry, *visual);
        states.push_back(entry.State);
    }
    if (std::exchange(m_states, states) == states) return;

    std::vector<Vertex> vertices;
    std::vector<vec2> texCoords;
    for (const Visual* visual : Visual::Shown()) {
        Entry& entry = EntryOf(*visual);
        for (Surface& surface : entry.Surfaces) surface.First = std::uint32_t(vertices.size());
        vertices.insert(vertices.end(), entry.Vertices.begin(), entry.Vertices.end());
        texCoords.insert(texCoords.end(), entry.TexCoords.begin(), entry.TexCoords.end());
    }
    m_geometry.SetVertices(vertices);
    m_geometry.SetVertices(texCoords, 1);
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

void WorldStore::Renew(Entry& entry, const Visual& visual) {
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
    static std::vector<std::uint32_t> places;
    entry.Vertices.clear();
    entry.TexCoords.clear();
    for (std::size_t i = 0; i < triangles.Parts.size(); ++i) {
        const Material& material = MaterialOf(visual, i);
        Surface& surface = entry.Surfaces[i];
        surface = {material.Color, material.Tiling, material.Offset, material.Look};
        const std::uint32_t colour = Packed(surface.Color);
        constexpr std::uint32_t NOWHERE = ~0u;
        places.assign(triangles.Vertices.size(), NOWHERE);
        surface.Indices.reserve(triangles.Parts[i].size());
        for (const unsigned corner : triangles.Parts[i]) {
            if (places[corner] == NOWHERE) {
                places[corner] = std::uint32_t(entry.Vertices.size());
                const Visual::Vertex& vertex = triangles.Vertices[corner];
                entry.Vertices.push_back({vertex.Position, vertex.Normal, colour});
                entry.TexCoords.push_back(vertex.TexCoord * surface.Tiling + surface.Offset);
            }
            surface.Indices.push_back(places[corner]);
        }
    }
}

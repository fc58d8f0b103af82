#include "engine/world/Mesh.h"

#include <algorithm>

#include "engine/resources/ResourceText.h"
#include "engine/resources/XmlFile.h"
#include "engine/scene/Scene.h"

REGISTER_COMPONENT(Mesh)

Box Mesh::WorldBox() const { return *Shape ? Shape->get()->Bounds().Transformed(Host().ToWorld()) : Box(); }

Visual::Triangles Mesh::InWorld() const {
    Triangles triangles;
    if (!*Shape) return triangles;
    const auto& shape = **Shape;
    const ShapeTransform place(Host().ToWorld());
    triangles.Vertices.resize(shape.Vertices.size());
    for (std::size_t i = 0; i < shape.Vertices.size(); ++i) {
        Vertex& vertex = triangles.Vertices[i];
        vertex.Position = place.Point(shape.Vertices[i]);
        if (i < shape.Normals.size()) vertex.Normal = place.Normal(shape.Normals[i]);
        if (i < shape.TexCoords.size()) vertex.TexCoord = shape.TexCoords[i];
    }
    // If there are more materials than parts, each additional material draws the last part once more.
    const int parts = int(shape.Parts.size());
    triangles.Parts.resize(parts ? std::max(parts, MaterialCount()) : 0);
    for (int i = 0; i < int(triangles.Parts.size()); ++i)
        place.AddPart(shape.Parts[std::min(i, parts - 1)], triangles.Parts[i]);
    return triangles;
}

void Mesh::Flow(float widths) {
    s_flown = glm::fract(s_flown + widths);
    Scene::RedrawInterface();  // requests a new frame without marking 3D objects as changed
}

// --- Templates

void Mesh::Describe(Kind& kind) {
    kind.Property("shape", &Mesh::Shape);
    kind.Property("materials", &Mesh::m_materials);
    kind.Property("casts-shadow", &Mesh::CastsShadow);
    kind.Property("receives-shadow", &Mesh::ReceivesShadow);
    kind.Property("flows", &Mesh::Flows);
    kind.Items(&Mesh::m_parts);
}

void Mesh::Part::Describe(ItemFields<Part>& fields) {
    fields.Property("box", &Part::Box);
    fields.Property("plan", &Part::Plan);
    fields.Property("height", &Part::Height);
    fields.Property("at", &Part::At);
    fields.Property("turn", &Part::Turn);
    fields.Property("material", &Part::Material);
}

void Mesh::BuildShape() {
    if (!m_parts.empty()) Shape = Part::Build(std::exchange(m_parts, {}));
    if (*Shape && m_materials.empty()) SetMaterials(Shape->get()->Materials);
}

std::shared_ptr<Shape> Mesh::Part::Build(const std::vector<Part>& parts) {
    auto whole = std::make_shared<class Shape>();
    for (const Part& part : parts) {
        auto shape = part.Box ? Shape::Box(*part.Box) : Shape::Tessellate({part.Plan});
        if (!part.Box && part.Height != 0) shape = Shape::Extrude(shape, part.Height);
        const mat4 place = glm::translate(mat4(1), part.At) * mat4_cast(RotationOf(part.Turn));
        const auto placed = Shape::Merge({{shape, place}});
        const unsigned first = unsigned(whole->Vertices.size());
        whole->Vertices.insert(whole->Vertices.end(), placed->Vertices.begin(), placed->Vertices.end());
        whole->Normals.insert(whole->Normals.end(), placed->Normals.begin(), placed->Normals.end());
        whole->TexCoords.insert(whole->TexCoords.end(), placed->TexCoords.begin(), placed->TexCoords.end());
        for (unsigned& corner : placed->Parts[0]) corner += first;
        whole->Parts.push_back(std::move(placed->Parts[0]));
        whole->Materials.push_back(part.Material);
    }
    return whole;
}

// Reads a file whose root is a <Mesh> with the same <Part> elements as in templates.
std::shared_ptr<Shape> Shape::Read(const std::string& path) {
    const auto file = XmlFile::Read(path);
    if (!file) return nullptr;
    ItemFields<Mesh::Part> fields;
    Mesh::Part::Describe(fields);
    std::vector<Mesh::Part> parts;
    for (const pugi::xml_node node : file->Root().children("Part")) {
        Mesh::Part& part = parts.emplace_back();
        for (const pugi::xml_attribute attribute : node.attributes()) {
            const auto field = std::ranges::find(fields.All, attribute.name(), &ItemFields<Mesh::Part>::Field::Name);
            if (field == fields.All.end() || !field->Read(part, attribute.value(), nullptr))
                file->Warn(node,
                           std::string("a part can't take ") + attribute.name() + "=\"" + attribute.value() + '"');
        }
    }
    if (parts.empty()) throw std::runtime_error("has no parts");
    return Mesh::Part::Build(parts);
}

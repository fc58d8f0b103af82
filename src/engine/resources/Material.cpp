#include "engine/resources/Material.h"

#include "engine/resources/Load.h"
#include "engine/resources/Palette.h"
#include "engine/resources/XmlFile.h"
#include "engine/scene/FromText.h"

namespace {

void Set(Material& material, std::string_view name, const char* value) {
    if (name == "color") {
        const Colour colour = Parsed<Colour>(value);
        material.Color = colour.WithAlpha(colour.A * material.Color->A);
    } else if (name == "opacity") {
        material.Color = material.Color->WithAlpha(material.Color->A * Parsed<float>(value));
    } else if (name == "look") {
        material.Look = Parsed<Finish>(value);
    } else if (name == "texture") {
        material.Texture = Load<Texture>(value);
    } else if (name == "tiling") {
        material.Tiling = Parsed<vec2>(value);
    } else if (name == "covers") {
        material.Tiling = 1.0f / Parsed<vec2>(value);
    } else if (name == "offset") {
        material.Offset = Parsed<vec2>(value);
    } else if (name == "order") {
        material.Order = Parsed<int>(value);
    } else if (name != "path") {
        throw std::invalid_argument("a material has no '" + std::string(name) + "'");
    }
}

}

std::shared_ptr<Material> Material::Read(const std::string& path) {
    const auto table = Load<XmlFile>("materials");
    const auto line = table ? table->Line(path) : pugi::xml_node();
    if (!line) return nullptr;
    ReadPalette();
    const auto material = std::make_shared<Material>();
    const std::string_view written = line.attribute("path").value();
    material->Name = written.substr(written.rfind('/') + 1);
    for (const pugi::xml_attribute attribute : line.attributes()) try {
            Set(*material, attribute.name(), attribute.value());
        } catch (const std::exception& error) {
            table->Warn(line, error.what());
        }
    return material;
}

Material::Material(const Material& other) : Listener(other), Name(other.Name) {
    Color = other.Color;
    Texture = other.Texture;
    Tiling = other.Tiling;
    Offset = other.Offset;
    Look = other.Look;
    Order = other.Order;
}

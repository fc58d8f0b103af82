#include "engine/resources/Sprite.h"

#include "engine/resources/Load.h"
#include "engine/resources/XmlFile.h"
#include "engine/scene/FromText.h"

std::shared_ptr<Sprite> Sprite::Read(const std::string& path) {
    const auto file = Assets::File(path, EXTENSIONS);
    const auto texture = file ? Load<Texture>(path) : nullptr;
    if (!texture) return nullptr;
    const auto sprite = std::make_shared<Sprite>(texture);
    if (file->extension() == ".svg") sprite->Vector = Load<Svg>(path);
    const float scale = sprite->Vector ? Texture::SVG_SCALE : 1;
    sprite->UnitsPer100Pixels /= scale;
    const auto table = Load<XmlFile>("sprites");
    if (const auto line = table ? table->Line(path) : pugi::xml_node())
        sprite->Border = Parsed<vec4>(line.attribute("border").value()) * scale;
    return sprite;
}

Sprite::Sprite(std::shared_ptr<Texture> texture) : Sprite(texture, Area{vec2(0), vec2(texture->Size())}) {}

Sprite::Sprite(std::shared_ptr<Texture> texture, Area part) : Whole(std::move(texture)), Part(part) {}

#include "engine/resources/Texture.h"

#include <fstream>
#include <stdexcept>

#include "engine/resources/Assets.h"
#include "engine/resources/Load.h"
#include "engine/resources/Svg.h"

std::shared_ptr<Texture> Texture::Read(const std::string& path) {
    const auto file = Assets::File(path, ENDINGS);
    if (!file) return nullptr;
    Picture picture;
    if (file->extension() == ".svg") {
        const auto svg = Load<Svg>(path);
        if (!svg) return nullptr;
        picture = svg->Draw(glm::ivec2(svg->Size() * float(SVG_SCALE)));
    } else {
        std::ifstream stream(*file, std::ios::binary);
        const std::string bytes(std::istreambuf_iterator<char>(stream), {});
        if (!picture.Decode(bytes)) throw std::runtime_error(file->filename().string() + " is no picture");
    }
    return std::make_shared<Texture>(std::move(picture));
}

Texture::Texture(Picture picture, Keep keep) : m_pixels(std::move(picture)), m_size(m_pixels.Size()), m_keep(keep) {}

void Texture::SetOnCard(std::shared_ptr<void> onCard) {
    m_onCard = std::move(onCard);
    if (m_keep == Keep::No) m_pixels = {};
}

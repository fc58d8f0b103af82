#include "engine/resources/Texture.h"

#include <algorithm>
#include <stdexcept>

#include "engine/resources/Assets.h"
#include "engine/resources/Load.h"
#include "engine/resources/Svg.h"

std::shared_ptr<Texture> Texture::Read(const std::string& path) {
    const auto file = Assets::File(path, EXTENSIONS);
    if (!file) return nullptr;
    if (file->extension() == ".svg") {
        const auto svg = Load<Svg>(path);
        return svg ? std::make_shared<Texture>(svg) : nullptr;
    }
    Picture picture;
    if (!picture.Decode(Assets::Content(*file))) throw std::runtime_error(file->filename().string() + " is no picture");
    return std::make_shared<Texture>(std::move(picture));
}

Texture::Texture(Picture picture, Keep keep) : m_pixels(std::move(picture)), m_size(m_pixels.Size()), m_keep(keep) {}

Texture::Texture(std::shared_ptr<Svg> vector)
    : m_vector(std::move(vector)), m_size(m_vector->Size() * float(SVG_SCALE)) {}

const Picture& Texture::Pixels() const {
    if (m_vector) m_pixels = std::exchange(m_vector, nullptr)->Draw(m_size);
    return m_pixels;
}

void Texture::SetGpuCopy(std::shared_ptr<void> gpuCopy) {
    m_gpuCopy = std::move(gpuCopy);
    if (m_keep == Keep::No) m_pixels = {};
}

void Texture::Put(const Picture& part, glm::ivec2 low) {
    const glm::ivec2 high = low + part.Size();
    if (part.Empty()) return;
    if (glm::any(glm::lessThan(low, glm::ivec2(0))) || glm::any(glm::greaterThan(high, m_pixels.Size())))
        throw std::out_of_range("a part of a texture lies outside");
    for (int y = 0; y < part.Height(); ++y)
        std::copy_n(part.Data() + std::size_t(y) * part.Width() * 4, std::size_t(part.Width()) * 4,
                    m_pixels.Data() + (std::size_t(low.y + y) * m_size.x + low.x) * 4);
    m_isPage = true;
    m_replacedLow = glm::min(m_replacedLow, low);
    m_replacedHigh = glm::max(m_replacedHigh, high);
}

std::pair<glm::ivec2, glm::ivec2> Texture::TakeReplaced() {
    return {std::exchange(m_replacedLow, glm::ivec2(INT_MAX)), std::exchange(m_replacedHigh, glm::ivec2(0))};
}

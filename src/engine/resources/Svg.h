#pragma once

#include <filesystem>
#include <memory>

#include "engine/resources/Picture.h"

// A vector icon, rasterised at each size in which it is displayed. It may consist of filled shapes and stroked lines,
// as the icons in assets/Icons/ do.
class Svg {
public:
    static constexpr std::string_view FOLDERS[] = {"Icons/"};
    static constexpr std::string_view EXTENSIONS[] = {".svg"};
    static std::shared_ptr<Svg> Read(const std::string& path);

    // Throws if the file cannot be read or has no size.
    explicit Svg(const std::filesystem::path& file);

    vec2 Size() const { return m_size; }
    // Rasterises the icon with anti-aliasing, as large as fits into `size` without distortion.
    Picture Draw(glm::ivec2 size) const { return Picture::OfSvg(m_text, size); }

private:
    std::string m_text;
    vec2 m_size;
};

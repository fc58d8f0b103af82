#pragma once

#include <filesystem>
#include <memory>

#include "engine/resources/Picture.h"

// A vector icon, drawn anew for each size in which it is shown. It may have shapes, and lines drawn with a pen: any
// icon in assets/Icons/ is an example.
class Svg {
public:
    static constexpr std::string_view HOMES[] = {"Icons/"};
    static constexpr std::string_view ENDINGS[] = {".svg"};
    static std::shared_ptr<Svg> Read(const std::string& path);

    // Throws with file and line when it cannot be read.
    explicit Svg(const std::filesystem::path& file);

    vec2 Size() const { return m_size; }
    // The whole icon, with smooth edges.
    Picture Draw(glm::ivec2 size) const { return Picture::OfSvg(m_text, size); }

private:
    std::string m_text;
    vec2 m_size;
};

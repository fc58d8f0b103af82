#pragma once

#include <memory>

#include "engine/resources/Picture.h"

class XmlFile;

// A vector icon, drawn anew for each size in which it is shown. It reads plain paths only: M, L, H, V, C and Z, large
// or small, filled by the even-odd rule. tools/make-icons.js writes such files.
class Svg {
public:
    static constexpr std::string_view HOMES[] = {"Icons/"};
    static constexpr std::string_view ENDINGS[] = {".svg"};
    static std::shared_ptr<Svg> Read(const std::string& path);

    // Throws when there is anything in it that it cannot draw.
    explicit Svg(const XmlFile& file);

    vec2 Size() const { return m_view.Size; }
    // The whole icon in the middle of a picture of this size, with smooth edges.
    Picture Draw(glm::ivec2 size) const;

private:
    struct Path {
        Colour Fill;
        std::vector<vec2> Points;  // y down, as in the file
        std::vector<char> Tags;    // FreeType's: on the line, or a control point
        std::vector<int> Ends;     // last point of each contour
    };
    static Path Parse(std::string_view commands);

    Area m_view;
    std::vector<Path> m_paths;
};

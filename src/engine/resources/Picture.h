#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Colour.h"

// An image in memory: red, green, blue and alpha, a byte each. Row 0 is at the bottom.
class Picture {
public:
    Picture() = default;
    Picture(int width, int height, Colour colour = {0, 0, 0, 0});

    int Width() const { return m_size.x; }
    int Height() const { return m_size.y; }
    glm::ivec2 Size() const { return m_size; }
    bool Empty() const { return m_bytes.empty(); }
    // How large it was before Decode made it smaller.
    glm::ivec2 OriginalSize() const { return m_originalSize; }

    // Takes a JPEG or PNG, upright as its camera held it. With `longest`, neither side gets longer than that. What
    // cannot be read gives false and leaves the picture as it was.
    bool Decode(std::string_view file, int longest = 0);
    // A vector icon in this size; empty if that is nothing.
    static Picture OfSvg(std::string_view file, glm::ivec2 size);
    // The same picture as an upright JPEG, whatever the file was: the file itself, if it is one and no side is longer.
    // Empty for what cannot be read.
    static std::string AsJpeg(std::string_view file, int longest = 0);
    // Both throw when there is nothing to encode.
    std::string EncodeJpeg(int quality) const;
    std::string EncodePng() const;

    Colour At(int x, int y) const;
    void Set(int x, int y, Colour colour);
    // Between the pixels: pixel x stands at x / width, and the edges go on outwards.
    Colour Sample(vec2 at) const;

    Picture Part(glm::ivec2 low, glm::ivec2 size) const;
    Picture Shrunk(glm::ivec2 size) const;

    unsigned char* Data() { return m_bytes.data(); }
    const unsigned char* Data() const { return m_bytes.data(); }

private:
    std::size_t Offset(int x, int y) const;

    glm::ivec2 m_size{0};
    glm::ivec2 m_originalSize{0};
    std::vector<unsigned char> m_bytes;
};

#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Colour.h"

// An image in memory, with a byte each for red, green, blue and alpha. Row 0 is the bottom row.
class Picture {
public:
    Picture() = default;
    Picture(int width, int height, Colour colour = {0, 0, 0, 0});

    int Width() const { return m_size.x; }
    int Height() const { return m_size.y; }
    glm::ivec2 Size() const { return m_size; }
    bool Empty() const { return m_bytes.empty(); }
    // The size before Decode() or Shrunk() scaled the picture down; equals Size() if neither did.
    glm::ivec2 OriginalSize() const { return m_originalSize; }

    // Decodes a JPEG or PNG file and turns it upright. `longest` limits the longer side in pixels; 0 means no limit. If
    // the file cannot be read, returns false and leaves the picture unchanged.
    bool Decode(std::string_view file, int longest = 0);
    // Rasterises an SVG file, as large as fits into `size` without distortion. Empty if that fails.
    static Picture OfSvg(std::string_view file, glm::ivec2 size);
    // Converts a JPEG or PNG file into an upright JPEG. `longest` limits the longer side in pixels; 0 means no limit.
    // An upright JPEG within the limit is returned unchanged. Empty if the file cannot be read.
    static std::string AsJpeg(std::string_view file, int longest = 0);
    // Encoding throws if the picture is empty. The quality of a JPEG ranges from 1 to 100.
    std::string EncodeJpeg(int quality) const;
    std::string EncodePng() const;

    Colour At(int x, int y) const;
    void Set(int x, int y, Colour colour);
    // Interpolates between pixels. `at` ranges from 0 to 1; pixel x lies at x / width. Edge pixels continue outwards.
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

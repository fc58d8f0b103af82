#pragma once

#include <filesystem>
#include <memory>

#include "engine/resources/Picture.h"

struct FT_FaceRec_;

// A font of the system, loaded by its name in assets/fonts.xml. Lengths are relative to the font size.
class Font {
public:
    static constexpr std::string_view FOLDERS[] = {"Fonts/"};
    static std::shared_ptr<Font> Read(const std::string& path);
    static std::shared_ptr<Font> Standard(bool bold);
    static std::shared_ptr<Font> With(char32_t letter);  // a system font that has this character, or none

    // `index` selects one of several fonts in a file. Throws if the file cannot be used.
    explicit Font(const std::filesystem::path& file, int index = 0);

    // For shaping in font units. The pixel size set on the face is that of the glyph drawn last.
    FT_FaceRec_* Face() const { return m_face.get(); }
    int UnitsPerEm() const;

    float Ascent() const;      // from the baseline to the top of a line
    float Descent() const;     // from the baseline to the bottom of a line, positive
    float LineHeight() const;  // from one baseline to the next

    // The glyph index of a character. Glyph 0, drawn as a box, stands for characters that the font lacks.
    unsigned Glyph(char32_t letter) const;
    float Advance(unsigned glyph) const;

    struct Letter {
        Picture Image;         // white, with the coverage as alpha; empty for a space
        glm::ivec2 Offset{0};  // from the pen on the baseline to the image's lower left corner, y up
    };
    // Rasterises a glyph at a font size in pixels. `shift` is the pen's subpixel position, from 0 to 1.
    Letter Draw(unsigned glyph, float pixels, float shift = 0) const;

private:
    std::shared_ptr<FT_FaceRec_> m_face;
};

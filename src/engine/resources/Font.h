#pragma once

#include <filesystem>
#include <memory>

#include "engine/resources/Picture.h"

struct FT_FaceRec_;

// A font of the system, by the name that assets/fonts.xml gives it. Lengths are shares of the font size.
class Font {
public:
    static constexpr std::string_view HOMES[] = {"Fonts/"};
    static std::shared_ptr<Font> Read(const std::string& path);
    static std::shared_ptr<Font> Standard(bool bold);
    static std::shared_ptr<Font> With(char32_t letter);  // any one of the system that has it, or none

    explicit Font(const std::filesystem::path& file, int index = 0);  // throws if it is none; a file may hold several

    // For shaping, in font units: the size set on the face is that of the last letter drawn.
    FT_FaceRec_* Face() const { return m_face.get(); }
    int UnitsPerSize() const;

    float Ascent() const;      // from the base line to the top of a line
    float Descent() const;     // from the base line to its bottom, positive
    float LineHeight() const;  // from one base line to the next

    // 0 stands for a letter that the font does not have; it is drawn as a box.
    unsigned Glyph(char32_t letter) const;
    float Advance(unsigned glyph) const;

    struct Letter {
        Picture Image;         // white, with the coverage as alpha; empty for a blank
        glm::ivec2 Offset{0};  // from the pen on the base line to the image's lower left corner, y up
    };
    // The pen stands `shift` of a pixel right of a whole one.
    Letter Draw(unsigned glyph, float pixels, float shift = 0) const;

private:
    std::shared_ptr<FT_FaceRec_> m_face;
};

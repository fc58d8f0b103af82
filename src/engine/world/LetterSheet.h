#pragma once

#include <unordered_map>

#include "engine/resources/Font.h"
#include "engine/resources/Shelves.h"
#include "engine/resources/Texture.h"

// The letters of a font on one texture, each drawn when a text in the world first needs it. All texts share it, so they
// are drawn together.
class LetterSheet {
public:
    static constexpr int PIXELS = 64;  // of the font size

    static LetterSheet& Of(const std::shared_ptr<Font>& font);
    explicit LetterSheet(std::shared_ptr<Font> font) : m_font(std::move(font)) {}

    // A texture that has all of these. A full one is followed by another; who wears the full one keeps it.
    std::shared_ptr<Texture> With(const std::vector<unsigned>& glyphs);

    struct Letter {
        glm::ivec2 Offset{0};  // from the pen to the lower left corner of its part; pixels
        Area Part;             // of the texture, in pixels, with clear ones around it; empty for a blank
    };
    const Letter& Get(unsigned glyph) const { return m_letters.at(glyph); }  // of the last texture
    float Advance(unsigned glyph);                                           // pixels

private:
    bool Has(unsigned glyph);

    std::shared_ptr<Font> m_font;  // keeps it, so that no other one gets its address
    std::shared_ptr<Texture> m_texture;
    Shelves m_shelves{glm::ivec2(0)};
    std::unordered_map<unsigned, Letter> m_letters;
    std::unordered_map<unsigned, float> m_advances;
};

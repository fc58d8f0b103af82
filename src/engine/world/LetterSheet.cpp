#include "engine/world/LetterSheet.h"

namespace {

constexpr glm::ivec2 SIZE{512, 1024};  // room for some 150 letters
constexpr int EDGE = 4;                // clear pixels around each letter
// Smaller copies of the texture, down to a sixteenth, do not mix the letters.
constexpr int GRID = 16;

}

LetterSheet& LetterSheet::Of(const std::shared_ptr<Font>& font) {
    static auto& sheets = *new std::unordered_map<const Font*, LetterSheet>;  // the graphics card's context goes before
    return sheets.try_emplace(font.get(), font).first->second;
}

std::shared_ptr<Texture> LetterSheet::With(const std::vector<unsigned>& glyphs) {
    for (glm::ivec2 size = SIZE; !std::ranges::all_of(glyphs, [this](unsigned glyph) { return Has(glyph); });
         size.y *= 2) {
        m_texture = std::make_shared<Texture>(Picture(size.x, size.y));
        m_shelves = Shelves(size);
        m_letters.clear();
    }
    return m_texture;
}

bool LetterSheet::Has(unsigned glyph) {
    if (m_letters.contains(glyph)) return true;
    const Font::Letter drawn = m_font->Draw(glyph, PIXELS);
    const glm::ivec2 size = drawn.Image.Size() + 2 * EDGE, cell = (size + GRID - 1) / GRID * GRID;
    if (drawn.Image.Empty() || cell.x > SIZE.x) {  // a whole sentence in one letter is left out
        m_letters[glyph] = {};
        return true;
    }
    const auto place = m_shelves.Place(cell);
    if (!place) return false;
    m_texture->Put(Picture(cell.x, cell.y), *place);
    m_texture->Put(drawn.Image, *place + EDGE);
    m_letters[glyph] = {drawn.Offset - EDGE, {*place, size}};
    return true;
}

float LetterSheet::Advance(unsigned glyph) {
    const auto [known, isNew] = m_advances.try_emplace(glyph);
    if (isNew) known->second = m_font->Advance(glyph) * PIXELS;
    return known->second;
}

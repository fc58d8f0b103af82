#include "engine/world/Text3D.h"

#include "engine/resources/ResourceText.h"
#include "engine/world/LetterSheet.h"

REGISTER_COMPONENT(Text3D)

namespace {

constexpr int AROUND = 2;  // pixels around a text that count as part of it
constexpr float METRES_PER_POINT = 0.1f;

std::vector<std::u32string> LinesOf(std::string_view text) {
    std::vector<std::u32string> lines(1);
    for (std::size_t i = 0; i < text.size();) {
        const unsigned char lead = text[i++];
        char32_t letter = lead < 0x80 ? lead : lead < 0xE0 ? lead & 0x1F : lead < 0xF0 ? lead & 0x0F : lead & 0x07;
        while (i < text.size() && (text[i] & 0xC0) == 0x80) letter = letter << 6 | (text[i++] & 0x3F);
        if (letter == '\n')
            lines.emplace_back();
        else
            lines.back() += letter;
    }
    return lines;
}

}

void Text3D::OnCreate() {
    Rewrite();
    Recolour();
}

void Text3D::Rewrite() {
    if (!HasHost()) return;
    m_size = vec2(0);
    m_letters.clear();
    const auto material = OwnMaterial();
    material->Look = Finish::Unlit;
    material->Texture = Write();
    Changed();
}

std::shared_ptr<Texture> Text3D::Write() {
    const auto font = *Font ? *Font : Font::Standard(Bold);
    if (!font || Text->empty()) return nullptr;
    std::vector<std::vector<unsigned>> lines;
    std::vector<unsigned> all;
    for (const std::u32string& line : LinesOf(*Text)) {
        auto& glyphs = lines.emplace_back();
        for (const char32_t letter : line) glyphs.push_back(font->Glyph(letter));
        all.insert(all.end(), glyphs.begin(), glyphs.end());
    }
    LetterSheet& sheet = LetterSheet::Of(font);
    const auto texture = sheet.With(all);

    constexpr float PIXELS = LetterSheet::PIXELS;
    const float lineHeight = font->LineHeight() * PIXELS;
    const float height = (font->Ascent() + font->Descent()) * PIXELS + lineHeight * float(lines.size() - 1);
    float width = 0;
    for (std::size_t i = 0; i < lines.size(); ++i) {
        vec2 pen(0, height - font->Ascent() * PIXELS - lineHeight * float(i));
        for (const unsigned glyph : lines[i]) {
            if (const auto& letter = sheet.Get(glyph); letter.Part.Size.x > 0)
                m_letters.push_back(
                    {{(glm::round(pen) + vec2(letter.Offset + AROUND)) / PIXELS, letter.Part.Size / PIXELS},
                     {letter.Part.Low / vec2(texture->Size()), letter.Part.Size / vec2(texture->Size())}});
            pen.x += sheet.Advance(glyph);
        }
        width = std::max(width, pen.x);
    }
    m_size = vec2(glm::ivec2(vec2(width, height)) + 2 * AROUND) / PIXELS;
    return texture;
}

void Text3D::Recolour() {
    if (HasHost()) OwnMaterial()->Color = Color;
}

Box Text3D::WorldBox() const {
    const vec2 size = m_size * *FontSize * METRES_PER_POINT;
    if (size == vec2(0)) return {};
    return Box{vec3((vec2(0.5f) - *Pivot) * size, 0), vec3(size * 0.5f, 0)}.Placed(Host().ToWorld());
}

Visual::Triangles Text3D::InWorld() const {
    const float scale = *FontSize * METRES_PER_POINT;
    std::vector<Upright> letters = m_letters;
    for (Upright& letter : letters)
        letter.Place = {(letter.Place.Low - *Pivot * m_size) * scale, letter.Place.Size * scale};
    return Standing(letters);
}

void Text3D::Describe(Kind& kind) {
    kind.Property("text", &Text3D::Text);
    kind.Property("font", &Text3D::Font);
    kind.Property("bold", &Text3D::Bold);
    kind.Property("font-size", &Text3D::FontSize);
    kind.Property("color", &Text3D::Color);
    kind.Property("pivot", &Text3D::Pivot);
}

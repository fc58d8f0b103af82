#include "engine/world/Text3D.h"

#include <map>

#include "engine/resources/ResourceText.h"

REGISTER_COMPONENT(Text3D)

namespace {

constexpr int PIXELS = 64;  // of the font size, on the texture
constexpr int EDGE = 2;     // clear pixels around the letters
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

// White letters on nothing.
std::shared_ptr<Texture> Write(const Font& font, std::string_view text) {
    struct Placed {
        Font::Letter letter;
        glm::ivec2 at;
    };
    const auto lines = LinesOf(text);
    const float lineHeight = font.LineHeight() * PIXELS;
    const float height = (font.Ascent() + font.Descent()) * PIXELS + lineHeight * float(lines.size() - 1);
    std::vector<Placed> letters;
    float width = 0;
    for (std::size_t i = 0; i < lines.size(); ++i) {
        vec2 pen(0, height - font.Ascent() * PIXELS - lineHeight * float(i));
        for (const char32_t letter : lines[i]) {
            const unsigned glyph = font.Glyph(letter);
            letters.push_back({font.Draw(glyph, PIXELS), glm::ivec2(glm::round(pen))});
            pen.x += font.Advance(glyph) * PIXELS;
        }
        width = std::max(width, pen.x);
    }
    Picture picture(int(width) + 2 * EDGE, int(height) + 2 * EDGE, {1, 1, 1, 0});
    for (const auto& [letter, at] : letters)
        for (int y = 0; y < letter.Image.Height(); ++y)
            for (int x = 0; x < letter.Image.Width(); ++x) {
                const glm::ivec2 to = at + letter.Offset + glm::ivec2(x + EDGE, y + EDGE);
                if (to.x < 0 || to.y < 0 || to.x >= picture.Width() || to.y >= picture.Height()) continue;
                unsigned char& alpha = picture.Data()[(std::size_t(to.y) * picture.Width() + to.x) * 4 + 3];
                alpha = std::max(alpha, letter.Image.Data()[(std::size_t(y) * letter.Image.Width() + x) * 4 + 3]);
            }
    return std::make_shared<Texture>(std::move(picture));
}

// Equal labels share their letters.
std::shared_ptr<Texture> Written(const std::shared_ptr<Font>& font, const std::string& text) {
    static std::map<std::pair<Font*, std::string>, std::weak_ptr<Texture>> texts;
    if (const auto found = texts.find({font.get(), text}); found != texts.end())
        if (auto texture = found->second.lock()) return texture;
    std::erase_if(texts, [](const auto& entry) { return entry.second.expired(); });
    auto texture = Write(*font, text);
    texts[{font.get(), text}] = texture;
    return texture;
}

}

void Text3D::OnCreate() {
    Rewrite();
    Recolour();
}

void Text3D::Rewrite() {
    if (!HasHost()) return;
    const auto font = *Font ? *Font : Load<class Font>(Bold ? "StandardBoldFont" : "StandardFont");
    const auto texture = font && !Text->empty() ? Written(font, Text) : nullptr;
    m_size = texture ? vec2(texture->Size()) / float(PIXELS) : vec2(0);
    const auto material = OwnMaterial();
    material->Look = Look::Unlit;
    material->Texture = texture;
    Changed();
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
    const vec2 size = m_size * *FontSize * METRES_PER_POINT;
    return size == vec2(0) ? Triangles() : Standing(-*Pivot * size, size, {{0, 0}, {1, 1}});
}

void Text3D::Describe(Kind& kind) {
    kind.Property("", &Text3D::m_worn);  // for copies only
    kind.Property("text", &Text3D::Text);
    kind.Property("font", &Text3D::Font);
    kind.Property("bold", &Text3D::Bold);
    kind.Property("font-size", &Text3D::FontSize);
    kind.Property("color", &Text3D::Color);
    kind.Property("pivot", &Text3D::Pivot);
}

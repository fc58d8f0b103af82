#include "engine/resources/Font.h"

#include <ft2build.h>

#include <stdexcept>

#include "engine/base/DevLog.h"
#include "engine/resources/Load.h"
#include "engine/resources/XmlFile.h"
#include FT_FREETYPE_H
#include FT_OUTLINE_H

namespace fs = std::filesystem;

namespace {

// The first font that can be found at all, for a system without the right one.
std::shared_ptr<Font> AnyFont() {
    std::error_code error;
    for (fs::recursive_directory_iterator i("/usr/share/fonts", error), end; !error && i != end; i.increment(error))
        if (i->path().extension() == ".ttf" || i->path().extension() == ".otf") try {
                return std::make_shared<Font>(i->path());
            } catch (const std::exception&) {
            }
    return nullptr;
}

FT_Library FreeType() {
    static const FT_Library library = [] {
        FT_Library created = nullptr;
        if (FT_Init_FreeType(&created)) throw std::runtime_error("FreeType does not start");
        return created;
    }();
    return library;
}

}

std::shared_ptr<Font> Font::Standard(bool bold) { return Load<Font>(bold ? "StandardBoldFont" : "StandardFont"); }

std::shared_ptr<Font> Font::Read(const std::string& path) {
    const auto table = Load<XmlFile>("fonts");
    const auto line = table ? table->Line(path) : pugi::xml_node();
    if (!line) return nullptr;
    try {
        return std::make_shared<Font>(line.attribute("file").value());
    } catch (const std::exception& error) {
        table->Warn(line, std::string(error.what()) + "; another font is used");
        return AnyFont();
    }
}

Font::Font(const fs::path& file) {
    FT_Face face = nullptr;
    if (FT_New_Face(FreeType(), file.c_str(), 0, &face)) throw std::runtime_error("no font in " + file.string());
    m_face.reset(face, FT_Done_Face);
    if (!FT_IS_SCALABLE(face)) throw std::runtime_error(file.string() + " has letters of one size only");
}

int Font::UnitsPerSize() const { return m_face->units_per_EM; }
float Font::Ascent() const { return float(m_face->ascender) / UnitsPerSize(); }
float Font::Descent() const { return float(-m_face->descender) / UnitsPerSize(); }
float Font::LineHeight() const { return float(m_face->height) / UnitsPerSize(); }

unsigned Font::Glyph(char32_t letter) const { return FT_Get_Char_Index(Face(), letter); }

float Font::Advance(unsigned glyph) const {
    if (FT_Load_Glyph(Face(), glyph, FT_LOAD_NO_SCALE)) return 0;
    return float(m_face->glyph->advance.x) / UnitsPerSize();
}

Font::Letter Font::Draw(unsigned glyph, float pixels, float shift) const {
    Letter letter;
    // Light hinting sharpens horizontal strokes and leaves all widths as they are.
    const bool isLoaded = !FT_Set_Char_Size(Face(), 0, std::lround(pixels * 64), 72, 72) &&
                          !FT_Load_Glyph(Face(), glyph, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP);
    if (isLoaded) FT_Outline_Translate(&m_face->glyph->outline, std::lround(shift * 64), 0);
    if (!isLoaded || FT_Render_Glyph(m_face->glyph, FT_RENDER_MODE_NORMAL)) {
        DevLog::Warning("letter " + std::to_string(glyph) + " of " + m_face->family_name + " cannot be drawn");
        return letter;
    }
    const FT_Bitmap& bitmap = m_face->glyph->bitmap;
    letter.Image = Picture(bitmap.width, bitmap.rows, {1, 1, 1, 0});
    letter.Offset = {m_face->glyph->bitmap_left, m_face->glyph->bitmap_top - int(bitmap.rows)};
    unsigned char* alpha = letter.Image.Data() + 3;
    for (int y = int(bitmap.rows) - 1; y >= 0; --y)
        for (unsigned x = 0; x < bitmap.width; ++x, alpha += 4) *alpha = bitmap.buffer[y * bitmap.pitch + int(x)];
    return letter;
}

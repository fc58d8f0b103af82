#include "engine/resources/Font.h"

#include <fontconfig/fontconfig.h>
#include <ft2build.h>

#include <map>
#include <span>
#include <stdexcept>

#include "engine/base/DevLog.h"
#include "engine/resources/Load.h"
#include "engine/resources/XmlFile.h"
#include FT_FREETYPE_H
#include FT_OUTLINE_H

namespace fs = std::filesystem;

namespace {

// The system's scalable fonts in the desktop's order of preference, without those that add no further characters.
std::span<FcPattern* const> SystemFonts() {
    static const FcFontSet* const fonts = [] {
        FcPattern* const pattern = FcNameParse(reinterpret_cast<const FcChar8*>(":scalable=true:color=false"));
        FcConfigSubstitute(nullptr, pattern, FcMatchPattern);
        FcDefaultSubstitute(pattern);
        FcResult result{};
        const FcFontSet* const sorted = FcFontSort(nullptr, pattern, FcTrue, nullptr, &result);
        FcPatternDestroy(pattern);
        return sorted;
    }();
    return {fonts->fonts, std::size_t(fonts->nfont)};
}

// Opens a system font; none if it cannot be drawn, such as an emoji font made of bitmaps.
std::shared_ptr<Font> Open(const FcPattern* font) {
    FcChar8* file = nullptr;
    int index = 0;
    FcPatternGetString(font, FC_FILE, 0, &file);
    FcPatternGetInteger(font, FC_INDEX, 0, &index);
    try {
        return std::make_shared<Font>(reinterpret_cast<const char*>(file), index);
    } catch (const std::exception&) {
        return nullptr;
    }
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
        return With('a');
    }
}

// Fontconfig knows the characters of all fonts, so only the font that is returned has to be opened.
std::shared_ptr<Font> Font::With(char32_t letter) {
    static std::map<const FcPattern*, std::shared_ptr<Font>> opened;
    for (const FcPattern* const font : SystemFonts()) {
        FcCharSet* letters = nullptr;
        FcPatternGetCharSet(font, FC_CHARSET, 0, &letters);
        if (!FcCharSetHasChar(letters, letter)) continue;
        const auto [entry, isNew] = opened.try_emplace(font);
        if (isNew) entry->second = Open(font);
        if (entry->second) return entry->second;
    }
    return nullptr;
}

Font::Font(const fs::path& file, int index) {
    FT_Face face = nullptr;
    if (FT_New_Face(FreeType(), file.c_str(), index, &face)) throw std::runtime_error("no font in " + file.string());
    m_face.reset(face, FT_Done_Face);
    if (!FT_IS_SCALABLE(face) || !FT_IS_SFNT(face))  // a bitmap font, or Type 1, which HarfBuzz does not read
        throw std::runtime_error(file.string() + " has no letters of TrueType or OpenType");
}

int Font::UnitsPerEm() const { return m_face->units_per_EM; }
float Font::Ascent() const { return float(m_face->ascender) / UnitsPerEm(); }
float Font::Descent() const { return float(-m_face->descender) / UnitsPerEm(); }
float Font::LineHeight() const { return float(m_face->height) / UnitsPerEm(); }

unsigned Font::Glyph(char32_t letter) const { return FT_Get_Char_Index(Face(), letter); }

float Font::Advance(unsigned glyph) const {
    if (FT_Load_Glyph(Face(), glyph, FT_LOAD_NO_SCALE)) return 0;
    return float(m_face->glyph->advance.x) / UnitsPerEm();
}

Font::Letter Font::Draw(unsigned glyph, float pixels, float shift) const {
    Letter letter;
    // Light hinting sharpens horizontal strokes, but does not change widths.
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

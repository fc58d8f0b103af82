#include "engine/resources/TextLayout.h"

#include <hb-ft.h>
#include <hb-ot.h>

#include <algorithm>
#include <map>
#include <span>
#include <unordered_map>

#include "engine/base/Utf8.h"

namespace {

constexpr float TOLERANCE = 1e-3f;  // for rounding errors, so that a text fits into its own Width()

struct HarfBuzzFont {
    std::shared_ptr<class Font> Font;  // kept alive, as its address is the key of the cache
    std::shared_ptr<hb_font_t> Shaper;
};

hb_font_t* ShaperOf(const std::shared_ptr<Font>& font) {
    static std::map<const Font*, HarfBuzzFont> shapers;
    HarfBuzzFont& entry = shapers[font.get()];
    if (!entry.Font) {
        hb_face_t* const face = hb_ft_face_create_referenced(font->Face());
        entry = {font, {hb_font_create(face), hb_font_destroy}};
        hb_ot_font_set_funcs(entry.Shaper.get());
        hb_font_set_scale(entry.Shaper.get(), font->UnitsPerEm(), font->UnitsPerEm());
        hb_face_destroy(face);
    }
    return entry.Shaper.get();
}

// Extends tabs to the next tab stop, so that texts after tabs are aligned from line to line.
void SetTabs(std::span<TextLayout::Letter> line, const std::string& text) {
    constexpr float COLUMN = 4, LEAST = 0.5f;
    float pen = 0;
    for (TextLayout::Letter& letter : line) {
        if (text[letter.Byte] == '\t') letter.Advance = COLUMN * std::ceil((pen + LEAST) / COLUMN) - pen;
        pen += letter.Advance;
    }
}

}

TextLayout::TextLayout(const std::string& text, std::shared_ptr<Font> font, const TextLayout* before)
    : m_text(text), m_font(std::move(font)) {
    if (!m_font) return;
    const auto textOf = [](const TextLayout& layout, const Paragraph& one) {
        return std::string_view(layout.m_text).substr(one.Begin, one.End - one.Begin);
    };
    std::unordered_map<std::string_view, const Paragraph*> known;
    if (before && before->m_font == m_font)
        for (const Paragraph& one : before->m_paragraphs) known[textOf(*before, one)] = &one;
    std::string shown = text;
    for (char& c : shown)
        if (c == '\t' || c == '\r') c = ' ';
    m_letters.reserve(text.size());
    m_breaks.reserve(text.size());
    for (int begin = 0;; ++begin) {
        const int end = int(std::min(shown.find('\n', begin), shown.size()));
        Paragraph& paragraph = m_paragraphs.emplace_back(int(m_letters.size()), 0, begin, end);
        if (const auto same = known.find(textOf(*this, paragraph)); same != known.end()) {
            Repeat(*before, *same->second, begin);
        } else {
            Shape(shown, begin, end);
            SetTabs(std::span(m_letters).subspan(paragraph.First), text);
        }
        paragraph.Count = int(m_letters.size()) - paragraph.First;
        begin = end;
        if (begin == int(shown.size())) break;
    }
    const unsigned dots = m_font->Glyph(U'…');
    m_ellipsis = {m_font, dots, m_font->Advance(dots), {}, int(text.size())};
}

void TextLayout::Repeat(const TextLayout& other, const Paragraph& paragraph, int begin) {
    for (int i = paragraph.First; i < paragraph.First + paragraph.Count; ++i) {
        m_letters.push_back(other.m_letters[i]);
        m_letters.back().Byte += begin - paragraph.Begin;
        m_breaks.push_back(other.m_breaks[i]);
    }
}

// Splits a paragraph into runs that need the same font, and shapes each run.
void TextLayout::Shape(const std::string& text, int begin, int end) {
    std::shared_ptr<Font> font = m_font;
    int runBegin = begin;
    for (std::string_view rest = std::string_view(text).substr(begin, end - begin); !rest.empty();) {
        const int here = end - int(rest.size());
        const char32_t letter = Utf8::TakeLetter(rest).value_or(0xFFFD);
        std::shared_ptr<Font> needed = m_font;
        if (!m_font->Glyph(letter))
            if (const auto other = Font::With(letter)) needed = other;
        if (needed == font) continue;
        ShapeRun(text, runBegin, here, font);
        font = needed;
        runBegin = here;
    }
    ShapeRun(text, runBegin, end, font);
}

void TextLayout::ShapeRun(const std::string& text, int begin, int end, const std::shared_ptr<Font>& font) {
    if (begin == end) return;
    static hb_buffer_t* const buffer = hb_buffer_create();
    hb_buffer_reset(buffer);
    hb_buffer_add_utf8(buffer, text.data(), int(text.size()), begin, end - begin);
    hb_buffer_guess_segment_properties(buffer);
    hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
    // Disables ligatures, so that the text cursor can be placed between any two letters.
    constexpr hb_feature_t APART[] = {{HB_TAG('l', 'i', 'g', 'a'), 0, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END},
                                      {HB_TAG('c', 'l', 'i', 'g'), 0, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END}};
    hb_shape(ShaperOf(font), buffer, APART, std::size(APART));

    unsigned count = 0;
    const hb_glyph_info_t* const infos = hb_buffer_get_glyph_infos(buffer, &count);
    const hb_glyph_position_t* const positions = hb_buffer_get_glyph_positions(buffer, &count);
    const float unit = 1.0f / float(font->UnitsPerEm());
    for (unsigned i = 0; i < count; ++i) {
        const int byte = int(infos[i].cluster);
        m_letters.push_back({font, infos[i].codepoint, float(positions[i].x_advance) * unit,
                             vec2(positions[i].x_offset, positions[i].y_offset) * unit, byte});
        // A hyphen before a digit is a minus sign, after which the line must not break.
        const bool afterHyphen = text[byte] == '-' && byte > begin && byte + 1 < end && text[byte - 1] != ' ' &&
                                 !(text[byte + 1] >= '0' && text[byte + 1] <= '9');
        m_breaks.push_back(text[byte] == ' ' ? ' ' : afterHyphen ? '-' : '\0');
    }
}

float TextLayout::Width() const {
    float longest = 0;
    for (const Paragraph& paragraph : m_paragraphs) {
        float width = 0;
        for (int i = 0; i < paragraph.Count; ++i) width += m_letters[paragraph.First + i].Advance;
        longest = std::max(longest, width);
    }
    return longest;
}

std::vector<TextLayout::Line> TextLayout::Lines(float width, int mostLines) const {
    // The letters that fit into one line, and the last of them at which the line may break, or -1.
    struct Reach {
        int end;
        float width = 0;
        int breakAfter = -1;
        float widthAtBreak = 0;
    };
    const auto reachFrom = [&](int first, int end) {
        Reach reach{first};
        for (; reach.end < end; ++reach.end) {
            const float next = reach.width + m_letters[reach.end].Advance;
            const char mark = m_breaks[reach.end];
            if (mark != ' ' && width > 0 && next > width + TOLERANCE) break;
            if (mark) {
                reach.breakAfter = reach.end;
                reach.widthAtBreak = mark == ' ' ? reach.width : next;
            }
            reach.width = next;
        }
        return reach;
    };

    std::vector<Line> lines;
    for (const Paragraph& paragraph : m_paragraphs) {
        const int end = paragraph.First + paragraph.Count;
        int first = paragraph.First, begin = paragraph.Begin;
        do {
            const Reach reach = reachFrom(first, end);
            Line line{first, reach.end - first, begin, paragraph.End, reach.width};
            const bool isComplete = reach.end == end;
            if (int(lines.size()) == mostLines - 1 && (!isComplete || &paragraph != &m_paragraphs.back())) {
                lines.push_back(Cut(line, width));
                return lines;
            }
            if (isComplete) {
                lines.push_back(line);
                break;
            }
            int next = std::max(reach.end, first + 1);  // at least one letter, however narrow the line
            if (reach.breakAfter >= 0) {
                line.Count = reach.breakAfter - first + (m_breaks[reach.breakAfter] == '-');
                line.Width = reach.widthAtBreak;
                next = reach.breakAfter + 1;
            } else {
                while (next < end && m_letters[next].Byte == m_letters[next - 1].Byte) ++next;
                line.Count = next - first;
                line.BreaksWord = next < end;
                if (reach.end == first) line.Width = m_letters[first].Advance;
            }
            begin = line.End = next < end ? m_letters[next].Byte : paragraph.End;
            lines.push_back(line);
            first = next;
        } while (first < end);
    }
    return lines;
}

// Removes letters from the end of a line until the ellipsis fits.
TextLayout::Line TextLayout::Cut(Line line, float width) const {
    line.IsCut = true;
    const auto last = [&] { return line.First + line.Count - 1; };
    while (line.Count > 0 &&
           (m_breaks[last()] == ' ' || (width > 0 && line.Width + m_ellipsis.Advance > width + TOLERANCE))) {
        line.Width -= m_letters[last()].Advance;
        --line.Count;
    }
    line.Width += m_ellipsis.Advance;
    return line;
}

#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/resources/Font.h"

// Shapes a text into glyphs and breaks it into lines. All lengths are relative to the font size, so one layout serves
// every size. Characters that the font lacks are taken from another font of the system.
class TextLayout {
public:
    struct Letter {
        std::shared_ptr<class Font> Font;
        unsigned Glyph;
        float Advance;   // distance of the pen to the next letter
        vec2 Offset{0};  // from the pen to the origin of the glyph
        int Byte;        // index of the letter's first byte in the text
    };
    struct Line {
        int First = 0, Count = 0;  // range of letters, without the blank at which the line breaks
        int Begin = 0, End = 0;    // range of bytes in the text
        float Width = 0;
        bool IsCut = false;       // text is left out, so Ellipsis() has to be drawn after the line
        bool BreaksWord = false;  // the line ends inside a word that is too long for it
    };

    TextLayout() = default;
    // Copies paragraphs that have not changed from the previous layout `before`, which saves time.
    TextLayout(const std::string& text, std::shared_ptr<Font> font, const TextLayout* before = nullptr);

    const std::vector<Letter>& Letters() const { return m_letters; }
    const Letter& Ellipsis() const { return m_ellipsis; }
    const std::shared_ptr<Font>& MainFont() const { return m_font; }
    float Width() const;  // width of the longest paragraph, in one line

    // Breaks lines at blanks and hyphens, and within words that are too long for a line. Text that exceeds the last
    // line is cut off. 0 stands for an unlimited width or number of lines.
    std::vector<Line> Lines(float width, int mostLines = 0) const;

private:
    struct Paragraph {
        int First, Count, Begin, End;
    };
    void Repeat(const TextLayout& other, const Paragraph& paragraph, int begin);
    void Shape(const std::string& text, int begin, int end);
    void ShapeRun(const std::string& text, int begin, int end, const std::shared_ptr<Font>& font);
    Line Cut(Line line, float width) const;

    std::string m_text;
    std::shared_ptr<Font> m_font;
    std::vector<Letter> m_letters;
    std::vector<char> m_breaks;  // for each letter: ' ' if it is a blank to break at, '-' to break after it, else 0
    std::vector<Paragraph> m_paragraphs;
    Letter m_ellipsis{};
};

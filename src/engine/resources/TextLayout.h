#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/resources/Font.h"

// A text as the letters of a font, and how they are put into lines. All lengths are shares of the font size, so one
// layout serves every size. Letters that the font lacks come from another one.
class TextLayout {
public:
    struct Letter {
        std::shared_ptr<class Font> Font;
        unsigned Glyph;
        float Advance;   // from here to the next letter
        vec2 Offset{0};  // from the pen to where it is drawn
        int Byte;        // where it stands in the text
    };
    struct Line {
        int First = 0, Count = 0;  // letters; the blank at which it was broken is none of them
        int Begin = 0, End = 0;    // bytes
        float Width = 0;
        bool IsCut = false;       // Ellipsis() follows
        bool BreaksWord = false;  // it was too long for the line
    };

    TextLayout() = default;
    // Only those paragraphs take time that the one before does not have.
    TextLayout(const std::string& text, std::shared_ptr<Font> font, const TextLayout* before = nullptr);

    const std::vector<Letter>& Letters() const { return m_letters; }
    const Letter& Ellipsis() const { return m_ellipsis; }
    const std::shared_ptr<Font>& MainFont() const { return m_font; }
    float Width() const;  // of the longest line, without breaking any

    // Breaks at blanks and hyphens, and words that are too long for a line anywhere. What the last line cannot take is
    // cut. A width or number of lines of 0 is endless.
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
    std::vector<char> m_breaks;  // for each letter whether a line may end: 0 no, ' ' at this blank, '-' after it
    std::vector<Paragraph> m_paragraphs;
    Letter m_ellipsis{};
};

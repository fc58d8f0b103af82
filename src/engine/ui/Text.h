#pragma once

#include "engine/resources/TextLayout.h"
#include "engine/ui/Alignment.h"
#include "engine/ui/Graphic.h"

// Shows a text in its rect. A text that does not fit is cut off at the end, with an ellipsis.
class Text : public Graphic {
public:
    Property<std::string> Text{*this, &Text::ContentChanged};
    Property<std::shared_ptr<class Font>> Font{*this, &Text::ContentChanged};  // null: the standard font
    Property<bool> Bold{*this, &Text::ContentChanged};           // bold standard font; ignored if Font is set
    Property<float> FontSize{*this, &Text::SizeChanged, 22.0f};  // canvas units
    Property<Alignment> Align{*this, &Text::Repaint, Alignment::Center};
    Property<Sides> Padding{*this, &Text::SizeChanged};
    Property<float> LineSpacing{*this, &Text::SizeChanged, 1.0f};  // factor on the font's line height
    Property<bool> Wrap{*this, &Text::SizeChanged, true};
    Property<vec2> BestFit{*this, &Text::SizeChanged, vec2(0)};  // smallest and largest font size to try; 0: off
    Property<bool> Cut{*this, &Text::SizeChanged, true};         // false if the text is scrolled instead
    Property<vec2> Shift{*this, &Text::Repaint, vec2(0)};        // how far the text is scrolled

    float PreferredWidth() { return PreferredLength(0); }   // without wrapping
    float PreferredHeight() { return PreferredLength(1); }  // at the current width

    // --- For text fields, in canvas units from the pivot
    Area Caret(int byte);    // the cursor before a byte of the text: a box of no width
    int ByteAt(vec2 point);  // the byte before which the cursor is nearest to a point

    float PreferredLength(int axis) override;
    void Paint(Painter& painter) override;
    static void Describe(Kind& kind);

private:
    void ContentChanged();
    void SizeChanged();
    const TextLayout& Layout();
    void Arrange();
    float LineHeight() const { return m_layout.MainFont()->LineHeight() * *LineSpacing; }  // for font size 1
    int LinesThatFit(float fontSize, float height) const;
    bool Fits(float fontSize, vec2 room);
    vec2 LineStart(int line);  // upper left corner of a line

    TextLayout m_layout;
    std::vector<TextLayout::Line> m_lines;
    float m_fontSize = 0;
    vec2 m_arrangedFor{-1};
    bool m_isLaidOut = false, m_isArranged = false;
};

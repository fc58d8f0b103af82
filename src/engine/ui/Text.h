#pragma once

#include "engine/resources/TextLayout.h"
#include "engine/ui/Alignment.h"
#include "engine/ui/Graphic.h"

// Shows a text in its rect. What finds no room is cut at the end, with an ellipsis.
class Text : public Graphic {
public:
    Property<std::string> Text{*this, &Text::ContentChanged};
    Property<std::shared_ptr<class Font>> Font{*this, &Text::ContentChanged};  // none: the standard font
    Property<bool> Bold{*this, &Text::ContentChanged};                         // the standard one
    Property<float> FontSize{*this, &Text::SizeChanged, 22.0f};                // canvas units
    Property<Alignment> Align{*this, &Text::Repaint, Alignment::Center};
    Property<Sides> Padding{*this, &Text::SizeChanged};
    Property<float> LineSpacing{*this, &Text::SizeChanged, 1.0f};  // times the font's own
    Property<bool> Wrap{*this, &Text::SizeChanged, true};
    Property<vec2> BestFit{*this, &Text::SizeChanged, vec2(0)};  // smallest and largest font size
    Property<bool> Cut{*this, &Text::SizeChanged, true};         // false for a text that its owner scrolls
    Property<vec2> Shift{*this, &Text::Repaint, vec2(0)};        // by which it is scrolled

    float PreferredWidth() { return Wants(0); }   // of one line
    float PreferredHeight() { return Wants(1); }  // at the present width

    // For text fields, in units from the pivot: the place before a byte of the text, and the nearest one to a point.
    Area Caret(int byte);
    int ByteAt(vec2 point);

    float Wants(int axis) override;
    void Paint(Painter& painter) override;
    static void Describe(Kind& kind);

private:
    void ContentChanged();
    void SizeChanged();
    const TextLayout& Layout();
    void Arrange();
    float LineHeight() const { return m_layout.MainFont()->LineHeight() * *LineSpacing; }  // at size 1
    int LinesThatFit(float fontSize, float height) const;
    bool Fits(float fontSize, vec2 room);
    vec2 LineStart(int line);  // upper left corner

    TextLayout m_layout;
    std::vector<TextLayout::Line> m_lines;
    float m_fontSize = 0;
    vec2 m_arrangedFor{-1};
    bool m_isLaidOut = false, m_isArranged = false;
};

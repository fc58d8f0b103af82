#include "engine/ui/Text.h"

#include <algorithm>

#include "engine/resources/ResourceText.h"

REGISTER_COMPONENT(Text)

namespace {

constexpr int STEPS = 4;  // horizontal positions within a pixel for which a glyph is drawn separately

Atlas::Entry EntryOf(const TextLayout::Letter& letter, float pixels, int step) {
    const Atlas::Key key{letter.Font.get(), {int(letter.Glyph), int(std::lround(pixels * 64)), step}};
    return Atlas::Get(key, letter.Font, [&]() -> Atlas::Image {
        Font::Letter drawn = letter.Font->Draw(letter.Glyph, pixels, float(step) / STEPS);
        return {std::move(drawn.Image), vec2(drawn.Offset)};
    });
}

}

void Text::Describe(Kind& kind) {
    Graphic::Describe(kind);
    kind.Property("text", &Text::Text);
    kind.Property("font", &Text::Font);
    kind.Property("bold", &Text::Bold);
    kind.Property("font-size", &Text::FontSize);
    kind.Property("align", &Text::Align);
    kind.Property("padding", &Text::Padding);
    kind.Property("line-spacing", &Text::LineSpacing);
    kind.Property("wrap", &Text::Wrap);
    kind.Property("best-fit", &Text::BestFit);
    kind.Property("cut", &Text::Cut);
}

void Text::ContentChanged() {
    m_isLaidOut = false;
    SizeChanged();
}

void Text::SizeChanged() {
    m_isArranged = false;
    RepaintAndLayOut();
}

const TextLayout& Text::Layout() {
    if (!std::exchange(m_isLaidOut, true))
        m_layout = TextLayout(*Text, *Font ? *Font : Font::Standard(Bold), &m_layout);
    return m_layout;
}

// --- Size

float Text::PreferredLength(int axis) {
    const TextLayout& layout = Layout();
    if (!layout.MainFont()) return 0;
    const float size = BestFit->y > 0 ? BestFit->y : *FontSize, around = Padding->Sum()[axis];
    if (axis == 0) return layout.Width() * size + around;
    const float width = std::max(0.0f, HostRect().Width() - Padding->Sum().x);
    const auto lines = layout.Lines(Wrap ? width / size : 0).size();
    return float(lines) * LineHeight() * size + around;
}

// Counts a last line that lacks up to a fifth of its height, as letters do not fill the whole height.
int Text::LinesThatFit(float fontSize, float height) const {
    return std::max(1, int(height / (LineHeight() * fontSize) + 0.2f));
}

bool Text::Fits(float fontSize, vec2 room) {
    if (room.x <= 0) return true;
    if (!Wrap) return m_layout.Width() * fontSize <= room.x + 0.01f;
    const auto lines = m_layout.Lines(room.x / fontSize);
    return int(lines.size()) <= LinesThatFit(fontSize, room.y) &&
           std::ranges::none_of(lines, &TextLayout::Line::BreaksWord);
}

void Text::Arrange() {
    const vec2 size(HostRect().Width(), HostRect().Height());
    if (m_isArranged && size == m_arrangedFor) return;
    m_isArranged = true;
    m_arrangedFor = size;
    m_lines.clear();
    const TextLayout& layout = Layout();
    if (!layout.MainFont()) return;
    const vec2 room = glm::max(vec2(0), size - Padding->Sum());
    m_fontSize = BestFit->y > 0 ? BestFit->y : *FontSize;
    while (BestFit->y > 0 && m_fontSize > BestFit->x && !Fits(m_fontSize, room))
        m_fontSize = std::max(BestFit->x, m_fontSize - 1);
    const bool isOneLine = !Wrap && Text->find('\n') == Text->npos;
    m_lines = layout.Lines(Wrap || (isOneLine && Cut) ? room.x / m_fontSize : 0,
                           !Cut || room.x <= 0 ? 0
                           : isOneLine         ? 1
                                               : LinesThatFit(m_fontSize, room.y));
}

// --- Place

vec2 Text::LineStart(int line) {
    const Area box = HostRect().Box();
    const vec2 shares = SharesOf(Align), room = box.Size - Padding->Sum();
    const float lineHeight = LineHeight() * m_fontSize;
    const float right = (room.x - m_lines[line].Width * m_fontSize) * shares.x;
    const float down = (room.y - float(m_lines.size()) * lineHeight) * shares.y + float(line) * lineHeight;
    return vec2(box.Low.x + Padding->Left + right, box.High().y - Padding->Top - down) + *Shift;
}

void Text::Paint(Painter& painter) {
    Arrange();
    const float pixels = m_fontSize * painter.Scale();
    if (pixels < 1) return;
    const auto show = [&](const TextLayout::Letter& letter, vec2 pen) {
        pen += letter.Offset * m_fontSize;
        if (!painter.IsUpright()) {
            const Atlas::Entry entry = EntryOf(letter, pixels, 0);
            return painter.Show({pen + entry.Offset / painter.Scale(), vec2(entry.Size) / painter.Scale()},
                                TintedColor(), entry);
        }
        const vec2 pixel = painter.ToPixels(pen);
        const float x = std::floor(pixel.x * STEPS + 0.5f) / STEPS, whole = std::floor(x);
        const Atlas::Entry entry = EntryOf(letter, pixels, int((x - whole) * STEPS));
        painter.ShowAt(vec2(whole, std::round(pixel.y)) + entry.Offset, TintedColor(), entry);
    };
    for (int i = 0; i < int(m_lines.size()); ++i) {
        const TextLayout::Line& line = m_lines[i];
        const auto& font = *m_layout.MainFont();
        const float more = (LineHeight() - font.LineHeight()) / 2;  // half of the extra spacing is above the line
        vec2 pen = LineStart(i) - vec2(0, (more + font.Ascent()) * m_fontSize);
        for (int letter = line.First; letter < line.First + line.Count; ++letter) {
            show(m_layout.Letters()[letter], pen);
            pen.x += m_layout.Letters()[letter].Advance * m_fontSize;
        }
        if (line.IsCut) show(m_layout.Ellipsis(), pen);
    }
}

// --- For text fields

Area Text::Caret(int byte) {
    Arrange();
    if (m_lines.empty()) return {};
    int index = 0;
    while (index + 1 < int(m_lines.size()) && m_lines[index + 1].Begin <= byte) ++index;
    const TextLayout::Line& line = m_lines[index];
    const float height = LineHeight() * m_fontSize;
    vec2 at = LineStart(index) - vec2(0, height);
    for (int i = line.First; i < line.First + line.Count && m_layout.Letters()[i].Byte < byte; ++i)
        at.x += m_layout.Letters()[i].Advance * m_fontSize;
    return {at, {0, height}};
}

int Text::ByteAt(vec2 point) {
    Arrange();
    if (m_lines.empty()) return 0;
    const float height = LineHeight() * m_fontSize;
    const int index = std::clamp(int((LineStart(0).y - point.y) / height), 0, int(m_lines.size()) - 1);
    const TextLayout::Line& line = m_lines[index];
    float x = LineStart(index).x;
    for (int i = line.First; i < line.First + line.Count; ++i) {
        const TextLayout::Letter& letter = m_layout.Letters()[i];
        if (point.x < x + letter.Advance * m_fontSize / 2) return letter.Byte;
        x += letter.Advance * m_fontSize;
    }
    const int next = line.First + line.Count;
    return next < int(m_layout.Letters().size()) ? std::min(m_layout.Letters()[next].Byte, line.End) : line.End;
}

#include "engine/ui/TextEdit.h"

#include <algorithm>

#include "engine/base/Utf8.h"
#include "engine/input/Clipboard.h"

namespace {

// Line ends other than "\n" that pasted text may contain.
constexpr std::string_view LINE_ENDS[] = {"\r\n", "\r", "\v", "\f", "\u2028", "\u2029"};

std::string WithOneLineEnd(std::string_view text) {
    std::string lines;
    while (!text.empty()) {
        const auto end =
            std::ranges::find_if(LINE_ENDS, [&](std::string_view known) { return text.starts_with(known); });
        const bool found = end != std::end(LINE_ENDS);
        lines += found ? '\n' : text.front();
        text.remove_prefix(found ? end->size() : 1);
    }
    return lines;
}

// Whether a byte belongs to the letter before: it continues a UTF-8 sequence, or begins a combining accent (U+0300 to
// U+036F).
bool ContinuesLetter(const std::string& text, int at) {
    const auto byte = [&](int i) { return i < int(text.size()) ? static_cast<unsigned char>(text[i]) : 0; };
    const int first = byte(at);
    return (first & 0xC0) == 0x80 || first == 0xCC || (first == 0xCD && byte(at + 1) < 0xB0);
}

bool InWord(char c) { return static_cast<unsigned char>(c) >= 0x80 || std::isalnum(static_cast<unsigned char>(c)); }

}

void TextEdit::Begin(const std::string& text) {
    Text = text;
    Cursor = Anchor = int(Text.size());
    m_steps.clear();
    m_typedUpTo = -1;
}

void TextEdit::MoveTo(int at, bool select) {
    Cursor = std::clamp(at, 0, int(Text.size()));
    if (!select) Anchor = Cursor;
}

void TextEdit::SelectAll() {
    Anchor = 0;
    Cursor = int(Text.size());
}

void TextEdit::SelectWord() {
    if (Secret) return SelectAll();
    Anchor = Cursor;
    while (Anchor > 0 && InWord(Text[Anchor - 1])) --Anchor;
    while (Cursor < int(Text.size()) && InWord(Text[Cursor])) ++Cursor;
}

void TextEdit::SelectLine() {
    if (!SeveralLines) return SelectAll();
    Anchor = int(std::string_view(Text).substr(0, Cursor).rfind('\n') + 1);
    Cursor = int(std::min(Text.find('\n', Cursor), Text.size()));
}

void TextEdit::Insert(std::string_view text) {
    std::string clean;
    for (const char c : Utf8::Read(std::string(text))) {
        if (c == '\n' || c == '\t')
            clean += SeveralLines ? c : ' ';
        else if (static_cast<unsigned char>(c) >= ' ' && c != '\x7F')
            clean += c;
    }
    const int from = From();
    Text.replace(from, To() - from, clean);
    Cursor = Anchor = from + int(clean.size());
}

void TextEdit::Undo() {
    if (m_steps.empty()) return;
    Text = std::move(m_steps.back().Text);
    Cursor = m_steps.back().Cursor;
    Anchor = m_steps.back().Anchor;
    m_steps.pop_back();
    m_typedUpTo = -1;
}

bool TextEdit::Take(const Stroke& stroke) {
    if (stroke.IsControl(Key::Z)) {
        if (stroke.IsUndo()) Undo();
        return true;
    }
    Step before{Text, Cursor, Anchor};
    const bool goesOn = !stroke.Text.empty() && Cursor == Anchor && Cursor == m_typedUpTo && Cursor > 0 &&
                        (Text[std::size_t(Cursor) - 1] != ' ' || stroke.Text == " ");
    const bool taken = Apply(stroke);
    if (Text == before.Text) return taken;
    constexpr std::size_t MOST = 200;
    if (!goesOn) m_steps.push_back(std::move(before));
    if (m_steps.size() > MOST) m_steps.erase(m_steps.begin());
    m_typedUpTo = stroke.Text.empty() ? -1 : Cursor;
    return taken;
}

bool TextEdit::Apply(const Stroke& stroke) {
    if (!stroke.Text.empty()) {
        Insert(stroke.Text);
        return true;
    }
    const bool shift = stroke.Shift, word = stroke.Control;
    if (stroke.IsControl(Key::V) || (shift && stroke.Is(Key(SDLK_INSERT)))) {
        Paste(Clipboard::Text());
        return true;
    }
    const bool cuts = stroke.IsControl(Key::X) || (shift && stroke.Is(Key::Delete));
    if (cuts || stroke.IsControl(Key::C) || stroke.IsControl(Key(SDLK_INSERT))) {
        Copy(cuts);
        return true;
    }
    const bool selected = Cursor != Anchor && !shift && !word;
    switch (stroke.Key) {
        case Key::Left:
            MoveTo(selected ? From() : word ? WordBefore(Cursor) : Before(Text, Cursor), shift);
            return true;
        case Key::Right: MoveTo(selected ? To() : word ? WordAfter(Cursor) : After(Text, Cursor), shift); return true;
        case Key::Home: MoveTo(0, shift); return true;
        case Key::End: MoveTo(int(Text.size()), shift); return true;
        case Key::Backspace: Erase(word ? WordBefore(Cursor) : Before(Text, Cursor)); return true;
        case Key::Delete: Erase(word ? WordAfter(Cursor) : After(Text, Cursor)); return true;
        case Key::Enter:
            if (SeveralLines) Insert("\n");
            return SeveralLines;
        case Key::Tab:
            if (!SeveralLines || shift || word) return false;
            Insert("\t");
            return true;
        default: break;
    }
    if (!stroke.IsControl(Key::A)) return false;
    SelectAll();
    return true;
}

// Pastes from the clipboard. For a single line, removes line ends at the end of the text, which would become blanks. An
// empty text, as when a picture was copied, leaves the selection as it is.
void TextEdit::Paste(std::string_view text) {
    std::string lines = WithOneLineEnd(text);
    if (!SeveralLines) lines.erase(lines.find_last_not_of('\n') + 1);
    if (!lines.empty()) Insert(lines);
}

void TextEdit::Copy(bool cuts) {
    if (Secret || Cursor == Anchor) return;
    Clipboard::SetText(Selection());
    if (cuts) Insert("");
}

// Erases the selection or, if there is none, the text between the cursor and the position `other`.
void TextEdit::Erase(int other) {
    if (Cursor == Anchor) Anchor = other;
    Insert("");
}

int TextEdit::Before(const std::string& text, int at) {
    if (at <= 0) return 0;
    for (--at; at > 0 && ContinuesLetter(text, at); --at) {
    }
    return at;
}

int TextEdit::After(const std::string& text, int at) {
    const int end = int(text.size());
    if (at >= end) return end;
    for (++at; at < end && ContinuesLetter(text, at); ++at) {
    }
    return at;
}

int TextEdit::WordBefore(int at) const {
    if (Secret) return 0;
    while (at > 0 && !InWord(Text[at - 1])) --at;
    while (at > 0 && InWord(Text[at - 1])) --at;
    return at;
}

int TextEdit::WordAfter(int at) const {
    const int end = int(Text.size());
    if (Secret) return end;
    while (at < end && !InWord(Text[at])) ++at;
    while (at < end && InWord(Text[at])) ++at;
    return at;
}

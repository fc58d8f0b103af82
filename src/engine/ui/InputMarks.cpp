#include "engine/ui/InputMarks.h"

#include "engine/base/Clock.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"

namespace {

constexpr double BLINK = 0.5;  // seconds
constexpr float WIDTH = 2;     // canvas units, of cursor and border

}

void InputMarks::Update() {
    m_since = Clock::Now();
    m_seen = true;
    Repaint();
}

void InputMarks::Blink() {
    const bool seen = m_rests || int((Clock::Now() - m_since) / BLINK) % 2 == 0;
    if (std::exchange(m_seen, seen) != seen) Invalidate();
}

void InputMarks::Paint(Painter& painter) {
    const Ref<InputField> field = Get<InputField>();
    if (!field || !field->Editing()) return;
    const Colour focus = *field->Focus;
    const Area box = HostRect().Box();

    const TextEdit& edit = field->m_edit;
    Area from = field->m_text->Caret(field->DisplayedOffset(edit.From())),
         to = field->m_text->Caret(field->DisplayedOffset(edit.To()));
    const auto mark = [&](float left, float right, float low, float high) {
        painter.Fill({{left, low}, {right - left, high - low}}, focus.WithAlpha(0.25f));
    };
    if (from.Low.y == to.Low.y) {
        if (edit.From() != edit.To()) mark(from.Low.x, to.Low.x, from.Low.y, from.High().y);
    } else {
        mark(from.Low.x, box.High().x, from.Low.y, from.High().y);
        mark(box.Low.x, box.High().x, to.High().y, from.Low.y);
        mark(box.Low.x, to.Low.x, to.Low.y, to.High().y);
    }
    if (m_seen) {
        const Area cursor = edit.Cursor == edit.From() ? from : to;
        painter.Fill({{cursor.Low.x - WIDTH / 2, cursor.Low.y}, {WIDTH, cursor.Size.y}}, focus);
    }

    if (!field->Frame) return;
    const vec2 across(box.Size.x, WIDTH), up(WIDTH, box.Size.y);
    painter.Fill({box.Low, across}, focus);
    painter.Fill({{box.Low.x, box.High().y - WIDTH}, across}, focus);
    painter.Fill({box.Low, up}, focus);
    painter.Fill({{box.High().x - WIDTH, box.Low.y}, up}, focus);
}

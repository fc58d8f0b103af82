#include "engine/ui/InputField.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/input/Gesture.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputMarks.h"
#include "engine/ui/Mask.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "engine/ui/Ui.h"

REGISTER_COMPONENT(InputField)

namespace {

Ref<InputField> g_edited;
Ref<InputField> g_held;  // the field that was last pressed by a finger

constexpr std::string_view DOT = "•";  // shown for each letter of a password
constexpr double LONG_PRESS = 0.5;     // seconds

}

void InputField::Describe(Kind& kind) {
    Selectable::Describe(kind);
    kind.Requires<Image>();
    kind.Requires<InputMarks>();
    kind.Requires<class Text>();
    kind.Requires<Mask>();
    kind.Property("text", &InputField::Text);
    kind.Property("lines", &InputField::Lines);
    kind.Property("password", &InputField::Password);
    kind.Property("focus", &InputField::Focus);
    kind.Property("frame", &InputField::Frame);
    kind.Property("on-text", &InputField::OnText);
    kind.Property("on-edit-end", &InputField::OnEditEnd);
}

void InputField::OnCreate() {
    Selectable::OnCreate();
    EveryTap = true;
    m_text = Get<class Text>();
    m_marks = Get<InputMarks>();
    m_ready = true;
    Show();
}

// --- Beginning and end

bool InputField::Editing() const { return g_edited == this; }

void InputField::Edit() {
    if (!Editing()) m_edit.Begin(*Text);
    GoOn();
}

void InputField::EditAll() {
    Edit();
    if (!Editing() || Lines > 1) return;
    m_edit.SelectAll();
    Edited();
}

void InputField::GoOnFrom(const InputField& other) {
    m_edit = other.m_edit;
    GoOn();
}

void InputField::GoOn() {
    if (Running()) Ui::Select(Host());
    Begin();  // Select() does nothing if the field is selected already
}

void InputField::Begin() {
    if (Editing() || !Interactable || !Running()) return;
    if (g_edited) g_edited->EndEdit();
    g_edited = this;
    m_presses = 0;
    if (m_edit.Text != *Text) m_edit.Begin(*Text);
    Show();
}

void InputField::EndEdit() {
    if (!Editing()) return;
    g_edited = nullptr;
    Show();
    OnEditEnd.Raise(*Text);
}

// Starts editing however the field was selected: by a tap, by a key, or by a closing message that had interrupted
// editing.
void InputField::OnSelect() {
    Selectable::OnSelect();
    Begin();
}

void InputField::OnDeselect() {
    Selectable::OnDeselect();
    EndEdit();
}

void InputField::OnDeactivate() {
    Selectable::OnDeactivate();
    EndEdit();
}

// Reports the text when the window loses the focus, as the user may never come back, but goes on editing.
void InputField::OnFocus(bool focused) {
    if (Editing() && !focused) OnEditEnd.Raise(*Text);
}

void InputField::StateChanged() {
    Selectable::StateChanged();
    if (!Interactable) EndEdit();
}

// --- What is shown

void InputField::TextChanged() {
    if (!m_ready) return;
    if (Editing() && m_edit.Text != *Text) m_edit.Begin(*Text);
    Show();
    OnText.Raise(*Text);
}

void InputField::Show() {
    if (!m_ready || !m_text || !m_marks) return;  // both are missing while the object is being destroyed
    m_edit.SeveralLines = Lines > 1;
    m_edit.Secret = *Password;
    std::string shown = *Text;
    if (Password) {
        shown.clear();
        for (int at = 0; at < int(Text->size()); at = TextEdit::After(*Text, at)) shown += DOT;
    }
    m_text->Text = shown;
    m_text->Wrap = Lines > 1;
    m_text->Cut = !Editing();
    if (Editing())
        ScrollToCursor();
    else
        m_text->Shift = vec2(0);
    m_marks->Update();
}

int InputField::DisplayedOffset(int byte) const {
    if (!Password) return byte;
    int letters = 0;
    for (int at = 0; at < byte; at = TextEdit::After(*Text, at)) ++letters;
    return letters * int(DOT.size());
}

int InputField::ByteAt(vec2 point) const {
    const int shown = m_text->ByteAt(point);
    if (!Password) return shown;
    int at = 0;
    for (int letters = shown / int(DOT.size()); letters > 0; --letters) at = TextEdit::After(*Text, at);
    return at;
}

// Whether a point lies clearly left of the text, as on the caption of a row, or below the text. A press there puts the
// cursor at the end of the text.
bool InputField::IsBesideText(vec2 point) const {
    const bool isBelow = Lines > 1 && point.y < m_text->Caret(int(m_text->Text->size())).Low.y;
    return isBelow || point.x < m_text->Caret(0).Low.x - 20;
}

Area InputField::TextArea() const {
    const Sides& padding = *m_text->Padding;
    const Area box = m_text->Get<Rect>()->Box();
    return {box.Low + vec2(padding.Left, padding.Bottom), box.Size - padding.Sum()};
}

float InputField::Hidden() const {
    const float length = m_text->Caret(int(m_text->Text->size())).Low.x - m_text->Caret(0).Low.x;
    return Lines > 1 ? 0 : std::max(0.0f, length - TextArea().Size.x);
}

Area InputField::BoxToShow() const {
    if (Lines == 1) return Get<Rect>()->ScreenBox();
    const Sides& padding = *m_text->Padding;
    const vec2 scale(Host().Scale());
    const Area line = m_text->Caret(DisplayedOffset(m_edit.Cursor));
    return {vec2(Host().Position()) + (line.Low - vec2(0, padding.Bottom)) * scale,
            (line.Size + vec2(0, padding.Top + padding.Bottom)) * scale};
}

// Scrolls the text as little as needed to show the cursor, and without leaving space that the text could fill. Then
// reveals the cursor in the scroll views around the field.
void InputField::ScrollToCursor() {
    const vec2 low = TextArea().Low, high = TextArea().High();
    const Area begin = m_text->Caret(0), end = m_text->Caret(int(m_text->Text->size()));
    const Area cursor = m_text->Caret(DisplayedOffset(m_edit.Cursor));
    const int axis = Lines > 1;
    const float first = axis ? end.Low.y : begin.Low.x, last = axis ? begin.High().y : end.Low.x;
    vec2 shift = *m_text->Shift;
    if (last - first <= high[axis] - low[axis]) {
        shift[axis] = 0;
    } else {
        float distance = 0;
        if (cursor.High()[axis] > high[axis]) distance = high[axis] - cursor.High()[axis];
        if (cursor.Low[axis] < low[axis]) distance = low[axis] - cursor.Low[axis];
        shift[axis] += std::clamp(distance, high[axis] - last, low[axis] - first);
    }
    m_text->Shift = shift;

    m_seen = VisibleHeight();
    for (const Ref<ScrollView>& list : ScrollViews()) list->Reveal(BoxToShow());
}

std::vector<Ref<ScrollView>> InputField::ScrollViews() const {
    std::vector<Ref<ScrollView>> lists;
    for (const Object* object = &Host(); object; object = object->ParentObject())
        if (const Ref<ScrollView> list = object->Get<ScrollView>()) lists.push_back(list);
    return lists;
}

float InputField::VisibleHeight() const {
    float seen = 0;
    for (const Ref<ScrollView>& list : ScrollViews()) seen += list->Get<Rect>()->Height();
    return seen;
}

std::optional<Area> Ui::EditedFieldBox() { return g_edited ? std::optional(g_edited->BoxToShow()) : std::nullopt; }

bool Ui::CaretIsSeen() { return g_edited && g_edited->Get<InputMarks>()->CaretIsSeen(); }

// --- Keys

bool InputField::TakeStroke(const Stroke& stroke) {
    const Ref<InputField> field = g_edited;
    try {
        return field && field->Take(stroke);
    } catch (...) {
        Scene::Report(field->Name() + ", typing");
        return true;
    }
}

void InputField::UpdateEachFrame() {
    if (g_held) g_held->CheckLongPress();
    if (!g_edited) return;
    g_edited->m_marks->Blink();
    // The layout has changed, perhaps because the on-screen keyboard has appeared.
    if (g_edited->VisibleHeight() != g_edited->m_seen) g_edited->ScrollToCursor();
}

// Selects the word under a finger that has been resting for long enough. A finger that moves is no long press.
void InputField::CheckLongPress() {
    if (!m_held) return;
    const auto hasMoved = [this](const Pointer& pointer) {
        return pointer.Id == m_held->Finger && glm::distance(pointer.Position, m_held->At) >= Input::DragThreshold;
    };
    if (std::ranges::any_of(Input::Pointers(), hasMoved))
        m_held.reset();
    else if (Clock::SceneTime() - m_held->Since >= LONG_PRESS)
        SelectWordAt(std::exchange(m_held, std::nullopt)->At);
}

bool InputField::Take(const Stroke& stroke) {
    if (stroke.Is(Key::Escape)) {
        EndEdit();
        return true;
    }
    const int up = stroke.Is(Key::Up) ? 1 : stroke.Is(Key::Down) ? -1 : 0;
    const int pageUp = Lines == 1 ? 0 : stroke.Is(Key::PageUp) ? 1 : stroke.Is(Key::PageDown) ? -1 : 0;
    if (up != 0 || pageUp != 0) {
        MoveLine(up + pageUp * LinesOfPage(), stroke.Shift);
        return true;
    }
    m_column.reset();
    if (stroke.Is(Key::Home) || stroke.Is(Key::End)) {
        constexpr float FAR = 1e6f;
        const float line = m_text->Caret(DisplayedOffset(m_edit.Cursor)).Centre().y;
        m_edit.MoveTo(ByteAt({stroke.Is(Key::Home) ? -FAR : FAR, line}), stroke.Shift);
        Edited();
        return true;
    }
    if (m_edit.Take(stroke)) {
        Edited();
        return true;
    }
    if (stroke.Is(Key::Enter)) EndEdit();
    return false;
}

int InputField::LinesOfPage() const {
    const auto lists = ScrollViews();
    const float seen =
        lists.empty() ? TextArea().Size.y : std::min(TextArea().Size.y, lists.front()->Get<Rect>()->Height());
    return std::max(1, int(seen / m_text->Caret(0).Size.y) - 1);
}

void InputField::MoveLine(int lines, bool select) {
    const Area cursor = m_text->Caret(DisplayedOffset(m_edit.Cursor));
    const vec2 point(m_column.value_or(cursor.Low.x), cursor.Centre().y + float(lines) * cursor.Size.y);
    const Area edge = m_text->Caret(lines > 0 ? 0 : int(m_text->Text->size()));
    const bool isLast = lines > 0 ? point.y > edge.High().y : point.y < edge.Low.y;
    int place = ByteAt(point);
    // If a line is wrapped within a word, the position at its end belongs to the next line.
    if (m_text->Caret(DisplayedOffset(place)).High().y < point.y) place = TextEdit::Before(*Text, place);
    m_edit.MoveTo(!isLast ? place : lines > 0 ? 0 : int(Text->size()), select);
    m_column = point.x;
    Edited();
}

void InputField::Edited() {
    if (m_edit.Text != *Text) {
        SelectAllOnFirstTap = false;
        Text = m_edit.Text;
        return;
    }
    ScrollToCursor();
    m_marks->Update();
}

// --- Touches

void InputField::OnPress(const Pointer& pointer) {
    Selectable::OnPress(pointer);
    m_selects = false;
    if (pointer.Id >= 0) {
        m_held = {Clock::SceneTime(), pointer.Position, pointer.Id};
        g_held = this;
    } else {
        TakeTap(pointer);
    }
}

void InputField::OnRelease(const Pointer& pointer) {
    Selectable::OnRelease(pointer);
    m_held.reset();
}

void InputField::OnTap(const Pointer& pointer) {
    if (std::exchange(m_selects, false)) return;
    if (pointer.Id >= 0) TakeTap(pointer);
    if (!Editing()) return SelectAllOnFirstTap ? EditAll() : Edit();  // Ui::Press() calls OnTap without OnPress
    if (m_presses == 1 && SelectAllOnFirstTap) EditAll();
}

// Places the cursor. A double tap selects the word, a triple tap the line.
void InputField::TakeTap(const Pointer& pointer) {
    const int taps = IsBesideText(Get<Rect>()->ToUnits(pointer.Position)) ? 1 : pointer.Taps;
    if (taps == 2) return SelectWordAt(pointer.Position);
    EditAt(pointer.Position);
    if (!Editing() || taps == 1) return;
    m_edit.SelectLine();
    Edited();
}

// Places the cursor at a pixel. Finds the letter before editing starts, as the text may then scroll.
void InputField::EditAt(vec2 pixel) {
    const vec2 point = Get<Rect>()->ToUnits(pixel);
    const int cursor = IsBesideText(point) ? int(Text->size()) : ByteAt(point);
    const bool begins = !Editing();
    if (begins) m_edit.Begin(*Text);
    m_edit.MoveTo(cursor, !begins && Input::Held(Key::Shift));
    GoOn();
    if (!Editing()) return;
    ++m_presses;
    m_column.reset();
    Edited();
}

void InputField::SelectWordAt(vec2 pixel) {
    EditAt(pixel);
    if (!Editing()) return;
    m_selects = true;
    m_edit.SelectWord();
    Edited();
}

bool InputField::TakesDrag(const Pointer& pointer) const {
    return pointer.Id < 0 || m_selects || (Editing() && pointer.GoesSideways() && Hidden() > 0);
}

void InputField::OnDrag(const Pointer& pointer) {
    m_held.reset();
    if (!Editing()) return;
    if (pointer.Id < 0 || m_selects) {
        m_edit.MoveTo(ByteAt(Get<Rect>()->ToUnits(pointer.Position)), true);
        return Edited();
    }
    // Scrolls a single line with the finger, up to the ends of the text.
    const float begin = m_text->Caret(0).Low.x - TextArea().Low.x, distance = pointer.Movement.x / Host().Scale().x;
    m_text->Shift = {m_text->Shift->x + std::clamp(distance, -Hidden() - begin, -begin), 0};
    m_marks->Update();
}

void InputField::OnDragEnd(const Pointer&) { m_selects = false; }

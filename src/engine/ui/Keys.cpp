#include "engine/ui/Keys.h"

#include <algorithm>
#include <ranges>

#include "engine/device/Screen.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/HitTest.h"
#include "engine/ui/InputField.h"
#include "engine/ui/LongList.h"
#include "engine/ui/Outline.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TableEntry.h"
#include "engine/ui/Ui.h"

namespace {

using Targets = std::vector<Ref<Component>>;

// Shows the control that was reached by key, as long as it is selected. White inside, to be seen on dark ground too.
class FocusRing : public Outline {
public:
    FocusRing() {
        Color = Palette<"focus">;
        Dicke = 2;
        Top = Bottom = Left = Right = true;
    }
    void Paint(Painter& painter) override {
        if (Ui::Selected() != &Host()) return;
        PaintLines(painter, Dicke + 1, Colour());
        Outline::Paint(painter);
    }
    void OnSelect() override { Repaint(); }
    void OnDeselect() override {
        if (!Ui::IsInUse(Host())) Destroy(Ref<Component>(this));  // a pop-up gives the keys back
    }
    void OnDeactivate() override { Destroy(Ref<Component>(this)); }
};

// A component comes before those that it has brought along.
void Add(const Object& object, Callback callback, Targets& targets) {
    for (Component* component : object.Components() | std::views::reverse)
        if (component->Running() && component->KindOfThis().Overrides(callback)) targets.push_back(component);
}

void AddFromTheTop(const Object& object, Targets& targets) {
    const std::vector<Object*>& children = object.ChildObjects();
    for (auto child = children.rbegin(); child != children.rend(); ++child)
        if ((*child)->ActiveInScene()) AddFromTheTop(**child, targets);
    Add(object, Callback::Stroke, targets);
}

bool Take(const Ref<Component>& target, const Stroke& stroke) {
    if (!target || !target->Running()) return false;
    try {
        return target->OnStroke(stroke);
    } catch (...) {
        Scene::Report(target->Name() + ", a key");
        return true;
    }
}

// --- From control to control

bool TakesKeys(const Object& part) {
    const auto takes = [&](const Component* component) { return component->TakesKeys(part); };
    for (const Object* above = &part; above; above = above->ParentObject())
        if (!std::ranges::all_of(above->Components(), takes)) return false;
    return true;
}

bool CanBePressed(const Selectable& control) {
    Targets pressed;
    Add(control.Host(), Callback::Tap, pressed);
    return control.Interactable && control.ForTab && !pressed.empty();
}

Ref<Object> g_opened;      // last
bool g_leadsInto = false;  // Tab, until the user has gone on elsewhere

// What has just opened may still be coming in from beside the screen. A box in a row belongs to that.
bool ComesIn(const Object& object) {
    const Ref<Object> above = object.Parent();
    if (!g_opened || !object.IsBelow(*g_opened) || (above && above->Above<Button>())) return false;
    const Area opened = g_opened->Get<Rect>()->ScreenBox();
    return opened.Low.x < -1 || opened.High().x > float(Screen::Size().x) + 1;
}

// Not what lies below a pop-up. Of a list also what it can be scrolled to, clear of what lies over it.
bool CanBeReached(const Object& object, vec2 pixel) {
    const Ref<Object> hit = HitTest(pixel);
    if (hit ? hit->IsBelow(object) : ComesIn(object)) return true;
    const Ref<Object> above = object.Parent();
    const Ref<ScrollView> list = above ? above->Above<ScrollView>() : nullptr;
    if (!list || !list->Content || !object.IsBelow(list->Content->Host())) return false;
    if (!list->Content->ScreenBox().Contains(pixel)) return false;
    const bool isCoveredInIt = hit && hit->IsBelow(list->Content->Host());
    const Area view = list->Get<Rect>()->ScreenBox();
    const bool isAside = pixel.x <= view.Low.x || pixel.x >= view.High().x;
    return !isCoveredInIt && CanBeReached(list->Host(), {isAside ? view.Centre().x : pixel.x, view.Centre().y});
}

TableEntry g_entry;

// With the selected one, also where it has been covered by what it shows.
std::vector<Ref<Object>> Controls(bool back) {
    std::vector<Ref<Object>> controls;
    const auto canBeReached = [selected = Ui::Selected()](const Selectable& control) {
        const Object& object = control.Host();
        return TakesKeys(object) &&
               (selected == &object ||
                (CanBePressed(control) && CanBeReached(object, control.Get<Rect>()->ScreenBox().Centre())));
    };
    for (const Canvas* canvas : Canvas::Shown())
        for (const Ref<Selectable>& control : canvas->AllBelow<Selectable>(Shown::Only))
            if (canBeReached(*control)) controls.push_back(control->Host());
    if (back) std::ranges::reverse(controls);
    return controls;
}

Ref<Object> After(const Ref<Object>& selected, const std::vector<Ref<Object>>& controls) {
    const auto found = std::ranges::find(controls, selected);
    return found == controls.end() || found + 1 == controls.end() ? nullptr : found[1];
}

// Not from below a pop-up, which will be gone.
void Reveal(const Object& object) {
    for (Ref<Object> above = object.Parent(); above; above = above->Parent()) {
        const Ref<ScrollView> list = above->Get<ScrollView>();
        const Ref<Object> hit = list ? HitTest(list->Get<Rect>()->ScreenBox().Centre()) : nullptr;
        if (hit && hit->IsBelow(*above)) list->Reveal(object.Get<Rect>()->ScreenBox());
    }
    if (const Ref<LongList> rows = object.Above<LongList>()) rows->OnLateFrame();  // the next key may come at once
}

// With the ring. A pop-up that it has opened takes the keys from it; a value that a box in a table shows does not.
Ref<Object> Reached() {
    const Ref<Object> selected = Ui::Selected();
    if (!selected || !selected->Get<FocusRing>() || !TakesKeys(*selected)) return nullptr;
    const vec2 centre = selected->Get<Rect>()->ScreenBox().Centre();
    const Ref<Object> row = LongList::RowAround(selected);
    const bool isInRow = row && row == LongList::RowAround(HitTest(centre));
    return isInRow || CanBeReached(*selected, centre) ? selected : nullptr;
}

bool PressReached() {
    const Ref<Object> reached = Reached();
    return reached && Ui::Press(reached);
}

bool Writes(const Stroke& stroke) {
    return !stroke.text.empty() || stroke.key == Key::Backspace || stroke.key == Key::Delete ||
           stroke.IsControl(Key::V) || stroke.IsControl(Key::A) || stroke.Is(Key(SDLK_INSERT));
}

bool Begins(const std::string& typed, Button::Answer answer) {
    constexpr std::string_view NUMBER = "0123456789,.";
    if (typed.empty()) return false;
    return answer == Button::Answer::Entry ||
           (answer == Button::Answer::Number && NUMBER.find(typed[0]) != NUMBER.npos);
}

bool IsEntry(const Object& control) {
    const Ref<Button> button = control.Get<Button>();
    return (button && button->AsksFor != Button::Answer::None) || control.Get<InputField>();
}

bool IsValue(const Object& control) {
    const Ref<Button> button = control.Get<Button>();
    return IsEntry(control) && !(button && button->AsksFor == Button::Answer::Tick);
}

// A long text scrolls by itself.
Ref<ScrollView> FormOf(const Object& control) {
    const Ref<ScrollView> list = control.Above<ScrollView>();
    const Ref<Object> around = list && list->Content == control.Get<Rect>() ? list->Host().Parent() : nullptr;
    return around ? around->Above<ScrollView>() : list;
}

// Of the same form, past its ticks and buttons; none after the last one.
Ref<Object> NextValue(const Ref<Object>& control, bool back) {
    const Ref<ScrollView> form = FormOf(*control);
    const std::vector<Ref<Object>> controls = Controls(back);
    const auto isNext = [&](const Ref<Object>& other) { return IsValue(*other) && FormOf(*other) == form; };
    const auto from = std::ranges::find(controls, control);
    const auto next = from == controls.end() ? from : std::find_if(from + 1, controls.end(), isNext);
    return next == controls.end() ? nullptr : *next;
}

bool g_goesBack = false;  // by Shift+Tab

// A text with the ring takes what is typed, after Escape where it was left. What asks for an answer opens first. Other
// controls of a form leave it to the next value: who types on from one to the next has not seen them.
void WriteInReached(const Stroke& stroke) {
    const Ref<Object> reached = Reached();
    if (!reached) return;
    const auto button = reached->Get<Button>();
    if (const auto field = reached->Get<InputField>()) return field->GoOn();
    if (button && Begins(stroke.text, button->AsksFor)) {
        if (PressReached() && Ui::Selected() != reached) WriteInReached(stroke);  // into a new line
        return;
    }
    if (IsValue(*reached) || stroke.text.empty() || stroke.text == " ") return;
    const bool isInForm = FormOf(*reached) && !reached->Above<LongList>();
    const Ref<Object> value = isInForm ? NextValue(reached, g_goesBack) : nullptr;
    if (!value) return Ui::LeaveFrame();  // else Enter would press it
    Ui::SelectByKey(value);
    WriteInReached(stroke);
}

// As the eye does: in a table from cell to cell, in a form up and down.
void FollowArrow(const Ref<Object>& entry, const Stroke& stroke) {
    const bool isDown = stroke.Is(Key::Down), isRight = stroke.Is(Key::Right);
    const bool isInTable = bool(entry->Above<LongList>());
    if (isInTable && (isRight || stroke.Is(Key::Left))) {
        Ui::SelectNext(!isRight);
    } else if (isDown || stroke.Is(Key::Up)) {
        const Ref<Object> next = isInTable ? g_entry.Beside(entry, !isDown) : NextValue(entry, !isDown);
        if (!next) return;
        g_entry.GoTo(next);
        Ui::SelectByKey(next);
    } else {
        return;
    }
    g_entry.EndRow();  // Enter goes down from there
}

// Held, a key goes on where it moves something. One that acts does so once, and does not answer the next question too.
bool MayRepeat(const Stroke& stroke) {
    constexpr Key MOVES[] = {Key::Left,   Key::Right,    Key::Up,  Key::Down,
                             Key::PageUp, Key::PageDown, Key::Tab, Key::Backspace};
    return !stroke.control && std::ranges::count(MOVES, stroke.key);
}

bool g_spacePresses = false;  // a control, and writes nothing until another key is struck

bool g_passesTicks = false;  // who has gone on by Enter, also on his way back

void GoDown() {
    const Ref<Object> selected = Ui::Selected();
    if (!selected) return;
    g_passesTicks = !g_entry.IsAt(selected);
    const Ref<Object> below = g_passesTicks ? NextValue(selected, false) : g_entry.Below();
    const Ref<Object> reached = below ? below : selected;  // which may have been scrolled away
    g_entry.GoTo(reached, bool(below));
    Ui::SelectByKey(reached);
}

void Offer(const Stroke& stroke, bool wasWriting) {
    if (stroke.repeated && !MayRepeat(stroke)) return;
    const Ref<Object> reached = Reached(), selected = Ui::Selected();
    const bool takesBack = stroke.TakesBack() && g_entry.CanGoBack(selected);
    const Ref<InputField> written = wasWriting && selected ? selected->Get<InputField>() : nullptr;
    if (written && stroke.TakesBack() && !takesBack && written->IsTouched()) return;
    if (stroke.Is(Key::Enter)) {
        const bool isByHand = !wasWriting && selected && !selected->Get<FocusRing>() && TakesKeys(*selected);
        if (g_entry.IsAt(reached) || (isByHand && g_entry.HasJustTaken(selected))) return GoDown();
        if (wasWriting && NextValue(selected, false)) return GoDown();
    }
    if (!wasWriting && (stroke.Is(Key::Enter) || stroke.Is(Key::Space)) && PressReached()) {
        g_spacePresses = stroke.Is(Key::Space);
        return;
    }
    Targets targets, others;
    if (selected) AddFromTheTop(*selected, targets);
    const std::vector<Canvas*> canvases = Canvas::Shown();
    for (auto canvas = canvases.rbegin(); canvas != canvases.rend(); ++canvas) AddFromTheTop((*canvas)->Host(), others);
    std::erase_if(others, [&](const auto& other) { return std::ranges::count(targets, other) > 0; });  // asked once
    targets.insert(targets.end(), others.begin(), others.end());
    const Ref<InputField> text = takesBack && g_entry.Last() ? g_entry.Last()->Get<InputField>() : nullptr;
    const bool isTaken = (takesBack && !g_entry.HasChanged()) ||
                         std::ranges::any_of(targets, [&](const auto& target) { return Take(target, stroke); }) ||
                         (text && text->TakeBack());
    if (stroke.Is(Key::Tab) && !isTaken) Ui::SelectNext(stroke.shift);
    if (!isTaken && !wasWriting && reached && IsEntry(*reached) && FormOf(*reached)) FollowArrow(reached, stroke);
    if (!stroke.TakesBack() || !isTaken) return;
    if (const Ref<Object> last = takesBack ? g_entry.Back() : nullptr)
        Ui::SelectByKey(last);
    else if (reached && reached == Ui::Selected())
        Ui::LeaveFrame();
}

}

void Ui::SelectByKey(Ref<Object> object) {
    const bool goesOn = Selected() != object;
    if (const auto field = object->Get<InputField>()) field->EditAll();
    Select(object);
    if (Selected() != object) return;
    if (goesOn) g_leadsInto = false;
    object->GetOrAdd<FocusRing>();
    Reveal(*object);
}

bool Ui::Press(Ref<Object> control) {
    if (g_entry.CanGoBack(Selected())) g_entry.LeadBackFrom(control);
    if (!control->Get<InputField>()) Select(control);  // who writes selects itself
    Targets pressed;
    Add(*control, Callback::Tap, pressed);
    const vec2 middle = control->Get<Rect>()->ScreenBox().Centre();
    for (const Ref<Component>& target : pressed)
        if (target && target->Running()) target->OnTap({.position = middle, .pressedAt = middle});
    return !pressed.empty();
}

// A list has yet to make the rows beyond its view.
void Ui::SelectNext(bool back) {
    const Ref<Object> selected = Selected() && TakesKeys(*Selected()) ? Selected() : nullptr;
    const Ref<Object> opened = g_leadsInto ? g_opened : nullptr;
    g_passesTicks &= back;
    g_goesBack = back;
    if (const Ref<Object> value = g_passesTicks && selected ? NextValue(selected, true) : nullptr)
        return SelectByKey(value);
    const Ref<LongList> list = selected ? selected->Above<LongList>() : nullptr;
    if (list) Reveal(*selected);  // it goes on there, however far the user has scrolled
    std::vector<Ref<Object>> controls = Controls(back);
    const auto first = std::ranges::find_if(controls, [&](const auto& one) { return opened && one->IsBelow(*opened); });
    if (first != controls.end()) return SelectByKey(*first);
    Ref<Object> next = After(selected, controls);
    while (list && !(next && next->IsBelow(list->Host())) && list->GoOn(back)) {
        controls = Controls(back);
        next = After(selected, controls);
    }
    if (!next && !controls.empty()) next = controls.front();
    if (!next) return;
    if (g_entry.IsAt(selected) || g_entry.CanGoBack(selected)) g_entry.GoTo(next);
    SelectByKey(next);
}

void Ui::NoteEntered(const Ref<Object>& control, Entered what) { g_entry.Enter(control, what); }

void Ui::NoteConsequence() { g_entry.Repeat(); }

void Ui::GoOn(Way way) {
    if (Selected()) g_entry.Enter(Selected(), Entered::Nothing);
    if (way == Way::Down)
        GoDown();
    else
        SelectNext(way == Way::Back);
}

void Ui::LeaveFrame() {
    const Ref<Object> selected = Selected();
    if (!selected) return;
    Destroy(Ref<Component>(selected->Get<FocusRing>()));
    if (const Ref<InputField> text = selected->Get<InputField>()) text->EndEdit();
}

void Ui::BeginEntry() { g_entry.EndRow(); }

// From entry to entry the way back goes on, also by clicks.
void Ui::FollowSelection(const Ref<Object>& from, const Ref<Object>& to) {
    if (to && IsEntry(*to) && g_entry.CanGoBack(from)) g_entry.LeadBackFrom(to);
}

void Ui::Strike(const Stroke& stroke) { Offer(stroke, false); }

void Ui::LeadTabInto(const Ref<Object>& opened) {
    g_leadsInto = bool(opened);
    if (opened) g_opened = opened;
}

void Ui::HandleKeys() {
    if (const Ref<Object> missed = g_entry.BackToMissed()) SelectByKey(missed);
    const std::vector<Stroke> strokes = Input::Strokes();
    for (const Stroke& stroke : strokes) {
        if (stroke.text.empty() && !stroke.repeated) g_spacePresses = false;
        if (stroke.text == " " && g_spacePresses) continue;
        const bool isWriting = Writing().has_value();
        if (!isWriting && Writes(stroke)) WriteInReached(stroke);
        if (!InputField::TakeStroke(stroke)) Offer(stroke, isWriting);
    }
}

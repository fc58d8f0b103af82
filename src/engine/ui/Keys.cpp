#include "engine/ui/Keys.h"

#include <algorithm>
#include <ranges>

#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/HitTest.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Mask.h"
#include "engine/ui/Outline.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Ui.h"

namespace {

using Targets = std::vector<Ref<Component>>;

// The focus ring around a control that was selected with the keyboard. Removes itself when the control is deselected.
// The white line inside makes the ring visible on dark backgrounds.
class FocusRing : public Outline {
public:
    FocusRing() {
        Color = Palette<"focus">;
        Dicke = 2;
        Top = Bottom = Left = Right = true;
    }
    void Paint(Painter& painter) override {
        PaintLines(painter, Dicke + 1, Colour());
        Outline::Paint(painter);
    }
    void OnDeselect() override { Destroy(Ref<Component>(this)); }
    void OnDeactivate() override { Destroy(Ref<Component>(this)); }
};

// Adds the components that override a callback, last one first: a component stands behind those that it requires.
void Add(const Object& object, Callback callback, Targets& targets) {
    for (Component* component : object.Components() | std::views::reverse)
        if (component->Running() && component->KindOfThis().Overrides(callback) &&
            !std::ranges::count(targets, component))
            targets.push_back(component);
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

// Whether a finger could reach the control, if need be after scrolling.
bool CanBeTouched(const Object& object) {
    const vec2 centre = object.Get<Rect>()->ScreenBox().Centre();
    const Ref<Object> hit = HitTest(centre);
    if (hit && hit->IsBelow(object)) return true;
    // Stops at a button: a control inside one, such as the check box of a row, cannot be touched separately.
    for (const Object* above = object.ParentObject(); above && !above->Get<Button>(); above = above->ParentObject()) {
        if (const Ref<ScrollView> list = above->Get<ScrollView>()) {
            if (!list->Content) return false;
            const Object& content = list->Content->Host();
            const bool isCovered = hit && hit->IsBelow(content);  // by an object that scrolls along with the control
            return object.IsBelow(content) && !isCovered && CanBeTouched(*above);
        }
        if (above->Get<Mask>() && !above->Get<Rect>()->ScreenBox().Contains(centre)) return false;  // clipped
    }
    return false;
}

bool IsForTab(const Selectable& control) {
    Targets tapped;
    Add(control.Host(), Callback::Tap, tapped);
    return control.Interactable && !tapped.empty() && CanBeTouched(control.Host());
}

bool Press(const Ref<Object>& selected) { return selected && Ui::HasRing(*selected) && Ui::Press(selected); }

// Collects the receivers before the key takes effect: an Enter that ends the editing of a text may open a message, and
// must not answer that message as well.
void Offer(const Stroke& stroke) {
    const Ref<Object> selected = Ui::Selected();
    Targets targets;
    if (selected) AddFromTheTop(*selected, targets);
    const std::vector<Canvas*> canvases = Canvas::Shown();
    for (auto canvas = canvases.rbegin(); canvas != canvases.rend(); ++canvas)
        AddFromTheTop((*canvas)->Host(), targets);

    if (InputField::TakeStroke(stroke)) return;
    const bool acts = stroke.Control || stroke.Is(Key::Enter) || stroke.Is(Key::Escape);
    if (acts && stroke.Repeated) return;  // a held key must not also answer the next pop-up
    if ((stroke.Is(Key::Enter) || stroke.Text == " ") && Press(selected)) return;
    if (std::ranges::any_of(targets, [&](const auto& target) { return Take(target, stroke); })) return;
    if (stroke.Is(Key::Tab)) Ui::SelectNext(stroke.Shift);
}

}

void Ui::SelectNext(bool back) {
    std::vector<Ref<Object>> controls;
    const Ref<Object> selected = Selected();
    for (const Canvas* canvas : Canvas::Shown())
        for (const Ref<Selectable>& control : canvas->AllBelow<Selectable>(Shown::Only))
            if (selected == &control->Host() || IsForTab(*control)) controls.push_back(control->Host());
    if (controls.empty()) return;
    if (back) std::ranges::reverse(controls);
    auto next = std::ranges::find(controls, selected);
    if (next != controls.end())
        ++next;
    else  // the selection is not a control but a screen: takes the first control in it
        next = std::ranges::find_if(controls, [&](const auto& one) { return selected && one->IsBelow(*selected); });
    const Ref<Object> object = next == controls.end() ? controls.front() : *next;
    SelectByKey(object);
    if (Selected() != object) return;  // ending an edit may have changed the screen
    for (Ref<Object> above = object->Parent(); above; above = above->Parent())
        if (const Ref<ScrollView> list = above->Get<ScrollView>()) list->Reveal(object->Get<Rect>()->ScreenBox());
}

// An input field needs no focus ring, as it has a cursor and a border of its own.
void Ui::SelectByKey(Ref<Object> object) {
    if (const auto field = object->Get<InputField>())
        field->EditAll();
    else
        Select(object);
    if (Selected() == object && !object->Get<InputField>()) object->GetOrAdd<FocusRing>();
}

bool Ui::HasRing(const Object& control) { return control.Get<FocusRing>() && CanBeTouched(control); }

void Ui::HandleKeys() {
    const std::vector<Stroke> strokes = Input::Strokes();
    for (const Stroke& stroke : strokes) {
        Offer(stroke);
        // A control that has been covered, as by a pop-up, loses its focus ring.
        const Ref<Object> selected = Selected();
        if (selected && !HasRing(*selected)) Destroy(Ref<Component>(selected->Get<FocusRing>()));
    }
}

#include "engine/ui/Ui.h"

#include <algorithm>
#include <list>

#include "engine/input/Gesture.h"
#include "engine/scene/Scene.h"
#include "engine/ui/HitTest.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Keys.h"
#include "engine/ui/ScrollView.h"
#include "engine/world/Camera.h"
#include "engine/world/World.h"

namespace Ui {
namespace {

using Targets = std::vector<Ref<Component>>;
using Handler = void (Component::*)(const Pointer&);

constexpr float SELECTS = 2;  // pixels after which the mouse selects letters
constexpr Callback DRAGS[] = {Callback::Drag, Callback::DragBegin, Callback::DragEnd};

// What a pointer does, from its press to the frame of its release. It may still become a tap or a drag, or is neither.
enum class Gesture { Pressed, Drag, None, Over };

struct Hold {
    Pointer pointer;                     // as its targets were last told
    Ref<Object> over;                    // of the interface
    Ref<Object> hit;                     // what it began on
    Ref<Object> tapped;                  // gets the tap
    Ref<Object> dragged;                 // gets the drag
    std::optional<Ref<Object>> selects;  // or nothing, by the tap
    float threshold = Input::DragThreshold;
    Gesture gesture = Gesture::Pressed;
    Targets pressed, dragging;  // are owed a release and a drag end
};

std::list<Hold> g_holds;
Ref<Object> g_hovered;  // by a mouse without its button
Ref<Selectable> g_lit;  // shows that
Ref<Object> g_selected;
std::vector<Ref<Object>> g_awaiting;
std::string g_clicked;  // got the last tap that was no second click

// --- Who gets an event

// The running components of the nearest object, from this one upwards, that override one of the functions.
template <class Test>
Ref<Object> Nearest(Ref<Object> object, Test test) {
    for (; object; object = object->Parent())
        for (const Component* component : object->Components())
            if (component->Running() && test(*component)) return object;
    return nullptr;
}

Ref<Object> Nearest(Ref<Object> object, Callback callback) {
    return Nearest(object, [&](const Component& component) { return component.KindOfThis().Overrides(callback); });
}

Targets On(const Ref<Object>& object, Callback callback) {
    Targets targets;
    if (object)
        for (Component* component : object->Components())
            if (component->Running() && component->KindOfThis().Overrides(callback)) targets.push_back(component);
    return targets;
}

template <class... Args>
void Call(const Ref<Component>& target, void (Component::*function)(Args...), const std::decay_t<Args>&... args) {
    if (!target || !target->Running()) return;
    try {
        ((*target).*function)(args...);
    } catch (...) {
        Scene::Report(target->Name() + ", a pointer event");
    }
}

void End(Targets& owed, Handler handler, const Pointer& pointer) {
    while (!owed.empty()) {
        const Ref<Component> target = owed.front();
        owed.erase(owed.begin());
        Call(target, handler, pointer);
    }
}

// Who is hidden or destroyed gets the end of what has begun before it stops. Shown again, it does not go on.
void EndBeforeStop(Component& component) {
    for (Hold& hold : g_holds) {
        if (std::erase(hold.pressed, &component)) Call(&component, &Component::OnRelease, hold.pointer);
        if (!std::erase(hold.dragging, &component)) continue;
        hold.gesture = Gesture::None;
        Call(&component, &Component::OnDragEnd, hold.pointer);
    }
}

// --- The life of a press

bool HasMoved(const Hold& hold, const Pointer& pointer) {
    return glm::distance(pointer.position, pointer.pressedAt) >= hold.threshold;
}

template <class Control>
Ref<Control> NearestControl(const Ref<Object>& object) {
    const Ref<Object> nearest =
        Nearest(object, [](const Component& component) { return dynamic_cast<const Control*>(&component); });
    return nearest ? nearest->Get<Control>() : nullptr;
}

// As the user knows it: a button that was made anew is still the same.
std::string NameOf(const Ref<Object>& control) {
    const Ref<Object> parent = control ? control->Parent() : nullptr;
    return (parent ? parent->Name + "/" : "") + (control ? control->Name : "");
}

void Press(Hold& hold, const Ref<Object>& hit) {
    hold.hit = hit;
    const auto list = NearestControl<ScrollView>(hit);
    const bool stops = list && list->Stop();
    const Ref<Object> tapped = stops ? nullptr : Nearest(hit, Callback::Tap);
    const Ref<Selectable> control = stops ? nullptr : NearestControl<Selectable>(hit);
    const bool isSecond = hold.pointer.taps > 1;
    if (!isSecond) g_clicked = NameOf(tapped);
    if (isSecond && (!tapped || NameOf(tapped) != g_clicked)) return;  // it may only begin to drag
    if (!isSecond || (control && control->EveryTap)) hold.tapped = tapped;
    const bool writes = control && dynamic_cast<const InputField*>(control.Raw());  // which selects itself
    if (hold.pointer.id < 0 && writes) hold.threshold = SELECTS;
    if (!writes) hold.selects = control ? control->Host() : Ref<Object>();
    if (hold.selects && !list) Select(*hold.selects);  // a finger on a list may only want to scroll
    for (const Ref<Component>& target : On(Nearest(hit, Callback::Press), Callback::Press)) {
        hold.pressed.push_back(target);
        Call(target, &Component::OnPress, hold.pointer);
    }
    // A component that only waits for the release gets it all the same.
    for (const Ref<Component>& target : On(Nearest(hit, Callback::Release), Callback::Release))
        if (std::ranges::find(hold.pressed, target) == hold.pressed.end()) hold.pressed.push_back(target);
}

// Who was there before, and still is, only holds the device.
void EndPressesBefore(const Hold& hold) {
    for (Hold& other : g_holds) {
        if (&other == &hold) break;
        if (other.gesture == Gesture::Pressed) other.gesture = Gesture::None;
    }
}

// The nearest object that wants it.
Ref<Object> WhoTakesDrag(const Ref<Object>& hit, const Pointer& pointer) {
    for (Ref<Object> object = hit; object; object = object->Parent()) {
        bool takes = false, refuses = false;
        for (const Component* component : object->Components()) {
            if (!component->Running()) continue;
            refuses |= !component->TakesDrag(pointer);
            takes |= std::ranges::any_of(DRAGS, [&](Callback drag) { return component->KindOfThis().Overrides(drag); });
        }
        if (takes && !refuses) return object;
    }
    return nullptr;
}

void BeginDrag(Hold& hold, const Pointer& pointer) {
    hold.dragged = WhoTakesDrag(hold.hit, pointer);
    if (!hold.dragged || !hold.dragged->ActiveInScene()) return;
    EndPressesBefore(hold);
    const bool isHeld = std::ranges::any_of(
        g_holds, [&](const Hold& other) { return other.gesture == Gesture::Drag && other.dragged == hold.dragged; });
    hold.gesture = isHeld ? Gesture::None : Gesture::Drag;
    if (isHeld) return;
    Targets others;
    for (const Ref<Component>& target : std::exchange(hold.pressed, {}))
        (target && hold.dragged == &target->Host() ? hold.pressed : others).push_back(target);
    End(others, &Component::OnRelease, pointer);
    Pointer whole = pointer;
    whole.movement = pointer.position - pointer.pressedAt;
    hold.dragging = On(hold.dragged, Callback::DragEnd);
    for (const Ref<Component>& target : On(hold.dragged, Callback::DragBegin))
        Call(target, &Component::OnDragBegin, whole);
    for (const Ref<Component>& target : On(hold.dragged, Callback::Drag)) Call(target, &Component::OnDrag, whole);
}

void Move(Hold& hold, const Pointer& pointer) {
    const vec2 movement = pointer.position - hold.pointer.position;
    hold.pointer = pointer;
    hold.pointer.movement = movement;
    if (movement == vec2(0)) return;
    if (hold.gesture == Gesture::Drag)
        for (const Ref<Component>& target : On(hold.dragged, Callback::Drag))
            Call(target, &Component::OnDrag, hold.pointer);
    else if (hold.gesture == Gesture::Pressed && HasMoved(hold, pointer))
        BeginDrag(hold, pointer);
}

void Tap(const Hold& hold) {
    EndPressesBefore(hold);
    for (const Ref<Component>& target : On(hold.tapped, Callback::Tap)) Call(target, &Component::OnTap, hold.pointer);
}

void Release(Hold& hold, const Ref<Object>& hit, bool cancelled) {
    const bool taps = hold.gesture == Gesture::Pressed && !cancelled;
    hold.gesture = Gesture::Over;
    if (cancelled) hold.pointer.phase = Phase::Cancelled;
    End(hold.pressed, &Component::OnRelease, hold.pointer);
    if (taps && hold.selects) Select(*hold.selects);
    if (taps && (!HasMoved(hold, hold.pointer) || hold.tapped == Nearest(hit, Callback::Tap))) Tap(hold);
    End(hold.dragging, &Component::OnDragEnd, hold.pointer);
}

Ref<Object> InWorld(vec2 pixel) {
    const Ref<Camera> camera = Camera::Main();
    const World::Hit hit = camera ? World::Cast(camera->Ray(pixel)) : World::Hit();
    return hit ? hit.Collider->Host() : Ref<Object>();
}

void Follow(const Pointer& pointer) {
    auto hold = std::ranges::find_if(
        g_holds, [&](const Hold& h) { return h.pointer.id == pointer.id && h.gesture != Gesture::Over; });
    const bool begins = hold == g_holds.end();
    if (begins && pointer.phase != Phase::Began) return;
    if (begins) hold = g_holds.insert(g_holds.end(), Hold{.pointer = pointer});
    hold->over = HitTest(pointer.position);
    Ref<Object> hit = hold->over;
    if (!hit && (begins || pointer.phase == Phase::Ended)) hit = InWorld(pointer.position);
    if (begins) return Press(*hold, hit);
    if (pointer.phase != Phase::Cancelled) Move(*hold, pointer);
    if (pointer.phase >= Phase::Ended) Release(*hold, hit, pointer.phase == Phase::Cancelled);
}

// --- The mouse between presses

// A resting mouse over a screen that does not change costs nothing.
Ref<Object> UnderMouse(vec2 position) {
    static vec2 last(0);
    static unsigned changes = 0;
    static Ref<Object> hit;
    if (position != last || changes != Scene::Changes()) hit = HitTest(position);
    last = position;
    changes = Scene::Changes();
    return hit;
}

void FollowMouse() {
    const Mouse& mouse = Input::Mouse();
    const bool held = std::ranges::any_of(g_holds, [](const Hold& hold) { return hold.pointer.id == -1; });
    const bool known = mouse.position != vec2(0);  // where it stands until it has moved once
    g_hovered = known && !held ? UnderMouse(mouse.position) : nullptr;

    const Ref<Object> over = Over(-1);
    const Ref<Selectable> lit = NearestControl<Selectable>(over);
    if (lit != g_lit) {
        if (g_lit) g_lit->Hover(false);
        g_lit = lit;
        if (g_lit) g_lit->Hover(true);
    }
    if (mouse.wheel == 0) return;
    if (const auto view = NearestControl<ScrollView>(over)) view->Wheel(mouse.wheel);
}

}

Ref<Object> Over(int pointer) {
    for (const Hold& hold : g_holds)
        if (hold.pointer.id == pointer) return hold.over;
    return pointer == -1 ? g_hovered : nullptr;
}

Ref<Object> Selected() { return g_selected; }

void Tap(const Pointer& pointer) {
    Hold hold;
    hold.pointer = pointer;
    hold.pointer.taps = 1;
    hold.over = HitTest(pointer.position);
    const Ref<Object> hit = hold.over ? hold.over : InWorld(pointer.position);
    Press(hold, hit);
    Release(hold, hit, false);
}

bool IsInUse(const Object& object) {
    const auto isBelow = [&](const Ref<Object>& other) { return other && other->IsBelow(object); };
    return isBelow(g_selected) || std::ranges::any_of(g_awaiting, isBelow) ||
           std::ranges::any_of(g_holds, isBelow, &Hold::hit);
}

void Await(const Ref<Object>& object) { g_awaiting.push_back(object); }

void EndAwait(const Ref<Object>& object) {
    const auto one = std::ranges::find(g_awaiting, object);
    if (one != g_awaiting.end()) g_awaiting.erase(one);
}

std::vector<int> PressedOn(const Object& object) {
    std::vector<int> pointers;
    for (const Hold& hold : g_holds) {
        const Ref<Object>& on = hold.gesture == Gesture::Drag ? hold.dragged : hold.hit;  // which may have gone since
        if (hold.gesture != Gesture::Over && on && on->IsBelow(object)) pointers.push_back(hold.pointer.id);
    }
    return pointers;
}

void EndPress(int pointer) {
    for (Hold& hold : g_holds) {
        if (hold.pointer.id != pointer || hold.gesture != Gesture::Pressed) continue;
        EndPressesBefore(hold);
        hold.gesture = Gesture::None;
    }
}

void Select(Ref<Object> object) {
    if (g_selected == object) return;
    const Ref<Object> before = std::exchange(g_selected, nullptr);
    for (const Ref<Component>& target : On(before, Callback::Deselect)) Call(target, &Component::OnDeselect);
    if (g_selected) return;  // a handler has selected something else
    g_selected = object;
    for (const Ref<Component>& target : On(object, Callback::Select)) Call(target, &Component::OnSelect);
}

void HandleInput() {
    Scene::BeforeStop = EndBeforeStop;
    std::erase_if(g_holds, [](const Hold& hold) { return hold.gesture == Gesture::Over; });
    if (g_selected && !g_selected->ActiveInScene()) Select(nullptr);
    const std::vector<Pointer> pointers = Input::Pointers();
    HandleKeys();
    for (Hold& hold : g_holds)  // fingers push the mouse aside
        if (std::ranges::find(pointers, hold.pointer.id, &Pointer::id) == pointers.end()) Release(hold, nullptr, true);
    for (const Pointer& pointer : pointers) Follow(pointer);
    InputField::Follow();
    FollowMouse();
}

}

#include "engine/ui/Ui.h"

#include <algorithm>
#include <list>

#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Aim.h"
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

// What a pointer does, from its press to the frame of its release.
struct Hold {
    Pointer pointer;                     // as its targets were last told
    vec2 way{0};                         // to what it was aimed at, which has moved
    Ref<Object> over;                    // of the interface
    Ref<Object> hit;                     // what it began on
    Ref<Object> tapped;                  // gets the tap
    Ref<Object> dragged;                 // gets the drag
    std::optional<Ref<Object>> selects;  // or nothing, by the tap
    float threshold = DragThreshold;
    double since = Clock::Now();
    bool isJoined = false;  // by another finger
    bool canTap = true;
    bool stops = false;        // a gliding list
    bool isForNobody = false;  // unless it becomes a drag
    bool drags = false;
    bool canDrag = true;
    bool done = false;
    Targets pressed, dragging;  // are owed a release and a drag end
};

std::list<Hold> g_holds;
Ref<Object> g_hovered;  // by a mouse without its button
Ref<Selectable> g_lit;  // shows that
Ref<Object> g_selected;
std::vector<Ref<Object>> g_awaiting;
Aim g_aim;
bool g_tapsEnded = false;
vec2 g_pressed{0};    // last
std::string g_there;  // what it was on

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
        hold.drags = hold.canDrag = false;
        Call(&component, &Component::OnDragEnd, hold.pointer);
    }
}

// --- The life of a press

template <class Control>
Ref<Control> NearestControl(const Ref<Object>& object) {
    const Ref<Object> nearest =
        Nearest(object, [](const Component& component) { return dynamic_cast<const Control*>(&component); });
    return nearest ? nearest->Get<Control>() : nullptr;
}

// As the user knows it: a button that was made anew is still the same.
std::string WhatTakesTap(const Ref<Object>& hit) {
    const Ref<Object> object = Nearest(hit, Callback::Tap), parent = object ? object->Parent() : object;
    return (parent ? parent->Name + "/" : "") + (object ? object->Name : "");
}

void Press(Hold& hold, const Ref<Object>& hit) {
    const bool again = hold.pointer.taps > 1 && SamePlace(g_pressed, hold.pointer.position);
    if (again && WhatTakesTap(HitTest(g_pressed)) != g_there) g_tapsEnded = true;
    g_pressed = hold.pointer.position;
    g_there = WhatTakesTap(hold.over);
    if (g_tapsEnded &= again) return;
    const Ref<Selectable> control = NearestControl<Selectable>(hit);
    hold.hit = hit;
    LeadTabInto(nullptr);
    const bool writes = control && dynamic_cast<const InputField*>(control.Raw());  // which selects itself
    if (hold.pointer.id < 0 && writes) hold.threshold = SELECTS;
    if (!control || (control->Selects && !writes)) hold.selects = control ? control->Host() : Ref<Object>();
    const auto list = NearestControl<ScrollView>(hit);
    if (hold.selects && !list) Select(*hold.selects);  // a finger on a list may only want to scroll
    // One on a gliding list stops it, whatever is passing there.
    if (list && list->Stop()) {
        hold.canTap = false;
        hold.selects = Ref<Object>();  // something else was meant than what is selected
        hold.stops = true;
        g_there.clear();  // nor is a second tap for what lies there
    }
    hold.tapped = Nearest(hit, Callback::Tap);
    for (const Ref<Component>& target : On(Nearest(hit, Callback::Press), Callback::Press)) {
        hold.pressed.push_back(target);
        Call(target, &Component::OnPress, hold.pointer);
    }
    // A component that only waits for the release gets it all the same.
    for (const Ref<Component>& target : On(Nearest(hit, Callback::Release), Callback::Release))
        if (std::ranges::find(hold.pressed, target) == hold.pressed.end()) hold.pressed.push_back(target);
}

// The nearest object that wants it. If none does, the nearest list: it gives way to the finger, and comes back.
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
    const Ref<ScrollView> list = NearestControl<ScrollView>(hit);
    return list ? list->Host() : Ref<Object>();
}

void BeginDrag(Hold& hold, const Pointer& pointer) {
    hold.dragged = WhoTakesDrag(hold.hit, pointer);
    if (!hold.dragged || !hold.dragged->ActiveInScene()) return;
    hold.canTap = false;
    g_pressed = vec2(INFINITY);  // who swipes quickly again does not tap twice
    hold.canDrag = std::ranges::none_of(
        g_holds, [&](const Hold& other) { return other.drags && !other.done && other.dragged == hold.dragged; });
    if (!hold.canDrag) return;
    hold.drags = true;
    g_aim.Forget();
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
    if (hold.drags)
        for (const Ref<Component>& target : On(hold.dragged, Callback::Drag))
            Call(target, &Component::OnDrag, hold.pointer);
    else if (hold.canDrag && glm::distance(pointer.position, pointer.pressedAt) >= hold.threshold)
        BeginDrag(hold, pointer);
}

// A finger beside an edge slips over it, and means what it was put on.
bool EndsWhereItBegan(const Hold& hold, const Ref<Object>& hit) {
    const Pointer& pointer = hold.pointer;
    const bool slips = glm::distance(pointer.position, pointer.pressedAt) < hold.threshold;
    return hold.tapped == Nearest(hit, Callback::Tap) ||
           (slips && hold.tapped == Nearest(HitTest(pointer.pressedAt), Callback::Tap));
}

void Tap(Hold& hold) {
    hold.canTap = false;
    for (const Ref<Component>& target : On(hold.tapped, Callback::Tap)) Call(target, &Component::OnTap, hold.pointer);
}

// A finger that holds the device while others tap does not tap where it rests.
bool Rests(const Hold& hold) {
    constexpr double LONG = 0.5;
    return hold.isJoined && Clock::Now() - hold.since > LONG;
}

// Who types with two thumbs presses a key before the last one is let go.
void Join(const Hold& hold) {
    for (Hold& other : g_holds) {
        if (&other == &hold || other.done) continue;
        other.isJoined = true;
        const Ref<Selectable> control = other.canTap ? NearestControl<Selectable>(other.tapped) : nullptr;
        if (control && control->TapsInOrder && !Rests(other)) Tap(other);
    }
}

void Release(Hold& hold, const Ref<Object>& hit, bool cancelled) {
    hold.canTap &= !Rests(hold);
    hold.done = true;
    if (cancelled) hold.pointer.phase = Phase::Cancelled;
    End(hold.pressed, &Component::OnRelease, hold.pointer);
    if (hold.isForNobody && !hold.drags) LeaveFrame();
    if ((hold.canTap || (hold.stops && !hold.drags)) && !cancelled && hold.selects) {
        BeginEntry();
        Select(*hold.selects);
    }
    if (hold.canTap && !cancelled && hold.tapped && EndsWhereItBegan(hold, hit)) Tap(hold);
    End(hold.dragging, &Component::OnDragEnd, hold.pointer);
}

Ref<Object> InWorld(vec2 pixel) {
    const Ref<Camera> camera = Camera::Main();
    const World::Hit hit = camera ? World::Cast(camera->Ray(pixel)) : World::Hit();
    return hit ? hit.Collider->Host() : Ref<Object>();
}

void Follow(Pointer pointer) {
    auto hold = std::ranges::find_if(g_holds, [&](const Hold& h) { return h.pointer.id == pointer.id && !h.done; });
    const bool begins = hold == g_holds.end();
    if (begins && pointer.phase != Phase::Began) return;
    if (begins) {
        hold = g_holds.emplace(g_holds.end());
        const bool isSecond = pointer.taps > 1 && SamePlace(g_pressed, pointer.position);  // which is for what stays
        const std::optional<vec2> way = isSecond ? vec2(0) : g_aim.WayFrom(pointer.position);
        hold->way = way.value_or(vec2(0));
        hold->isForNobody = !way;
        hold->canTap = way.has_value();
    }
    pointer.position += hold->way;
    pointer.pressedAt += hold->way;
    if (begins) hold->pointer = pointer;
    hold->over = HitTest(pointer.position);
    Ref<Object> hit = hold->over;
    if (!hit && (begins || pointer.phase == Phase::Ended)) hit = InWorld(pointer.position);
    if (begins) {
        Join(*hold);
        return Press(*hold, hit);
    }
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
    g_aim.Forget();
    if (const auto view = NearestControl<ScrollView>(over)) view->Wheel(mouse.wheel);
}

}

Ref<Object> Over(int pointer) {
    for (const Hold& hold : g_holds)
        if (hold.pointer.id == pointer) return hold.over;
    return pointer == -1 ? g_hovered : nullptr;
}

Ref<Object> Over() {
    for (const Hold& hold : g_holds)
        if (hold.over) return hold.over;
    return g_hovered;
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

void EndTaps() {
    g_tapsEnded = !Input::Pointers().empty();
    for (Hold& hold : g_holds) hold.canTap = false;  // other fingers are on what was there before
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
        const Ref<Object>& on = hold.drags ? hold.dragged : hold.hit;  // what it was put on may have gone since
        if (!hold.done && on && on->IsBelow(object)) pointers.push_back(hold.pointer.id);
    }
    return pointers;
}

void EndPress(int pointer) {
    for (Hold& hold : g_holds)
        if (hold.pointer.id == pointer) hold.canTap = hold.canDrag = false;
}

void Select(Ref<Object> object) {
    if (g_selected == object) return;
    const Ref<Object> before = std::exchange(g_selected, nullptr);
    for (const Ref<Component>& target : On(before, Callback::Deselect)) Call(target, &Component::OnDeselect);
    FollowSelection(before, object);
    if (g_selected) return;  // a handler has selected something else
    g_selected = object;
    for (const Ref<Component>& target : On(object, Callback::Select)) Call(target, &Component::OnSelect);
}

void HandleInput() {
    Scene::BeforeStop = EndBeforeStop;
    std::erase_if(g_holds, [](const Hold& hold) { return hold.done; });
    if (g_selected && !g_selected->ActiveInScene()) Select(nullptr);
    const std::vector<Pointer> pointers = Input::Pointers();
    const auto acts = [](const Pointer& pointer) {
        return pointer.phase == Phase::Ended && glm::distance(pointer.position, pointer.pressedAt) < DragThreshold;
    };
    const bool hasKeys = !Input::Strokes().empty();
    if (hasKeys || std::ranges::any_of(pointers, acts)) g_aim.Remember();
    if (hasKeys) g_pressed = vec2(INFINITY);  // a click after them is no second one
    HandleKeys();
    for (Hold& hold : g_holds)  // fingers push the mouse aside
        if (std::ranges::find(pointers, hold.pointer.id, &Pointer::id) == pointers.end()) Release(hold, nullptr, true);
    for (const Pointer& pointer : pointers) Follow(pointer);
    InputField::Follow();
    FollowMouse();
}

}

#include "engine/ui/Ui.h"

#include <algorithm>
#include <list>

#include "engine/base/DevLog.h"
#include "engine/input/Gesture.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Canvas.h"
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

constexpr float SELECTS = 2;  // pixels: drag threshold for selecting text with the mouse
constexpr Callback DRAGS[] = {Callback::Drag, Callback::DragBegin, Callback::DragEnd};

// The state of a press. Pressed may still become a tap or a drag, None will become neither.
enum class Gesture { Pressed, Drag, None, Released };

// A press: a pointer from the moment it goes down to the frame of its release.
struct Hold {
    Pointer Last;                            // as last reported to components
    Ref<Object> ObjectUnder;                 // UI object under the pointer now
    Ref<Object> Hit;                         // UI or 3D object that was pressed
    Ref<Object> Tapped;                      // gets OnTap
    Ref<Object> Dragged;                     // gets the drag events
    std::optional<Ref<Object>> Selects;      // object to select, may be null; if unset, the selection stays
    float Threshold = Input::DragThreshold;  // pixels
    Gesture State = Gesture::Pressed;
    Targets Pressed, Dragging;  // still have to get OnRelease and OnDragEnd
};

std::list<Hold> g_holds;
Ref<Object> g_hovered;             // UI object under the mouse while its left button is up
Ref<Selectable> g_hoveredControl;  // the control drawn as hovered
Ref<Object> g_selected;
std::vector<Ref<Object>> g_inUse;  // marked by MarkInUse()
std::string g_clicked;  // NameOf() the object of the last click, to compare with the second press of a double click

// --- Who gets an event

// Returns the nearest object, from `object` up to the root, with a running component that passes the test.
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

// Sends OnRelease and OnDragEnd to a component that is about to be hidden, disabled or destroyed during a press. The
// drag does not continue when the component is shown again.
void EndBeforeStop(Component& component) {
    for (Hold& hold : g_holds) {
        if (std::erase(hold.Pressed, &component)) Call(&component, &Component::OnRelease, hold.Last);
        if (!std::erase(hold.Dragging, &component)) continue;
        hold.State = Gesture::None;
        Call(&component, &Component::OnDragEnd, hold.Last);
    }
}

// --- The life of a press

bool HasMoved(const Hold& hold, const Pointer& pointer) {
    return glm::distance(pointer.Position, pointer.PressedAt) >= hold.Threshold;
}

template <class Control>
Ref<Control> NearestControl(const Ref<Object>& object) {
    const Ref<Object> nearest =
        Nearest(object, [](const Component& component) { return dynamic_cast<const Control*>(&component); });
    return nearest ? nearest->Get<Control>() : nullptr;
}

// Identifies a control by name: a button that has been recreated between two clicks counts as the same.
std::string NameOf(const Ref<Object>& control) {
    const Ref<Object> parent = control ? control->Parent() : nullptr;
    return (parent ? parent->Name + "/" : "") + (control ? control->Name : "");
}

void Press(Hold& hold, const Ref<Object>& hit) {
    hold.Hit = hit;
    const auto list = NearestControl<ScrollView>(hit);
    const bool stops = list && list->Stop();
    const Ref<Object> tapped = stops ? nullptr : Nearest(hit, Callback::Tap);
    const Ref<Selectable> control = stops ? nullptr : NearestControl<Selectable>(hit);
    const bool isSecond = hold.Last.Taps > 1;
    if (!isSecond) g_clicked = NameOf(tapped);
    // The second press of a double click does not tap another object than the first, but may begin a drag there.
    if (isSecond && (!tapped || NameOf(tapped) != g_clicked)) return;
    if (!isSecond || (control && control->EveryTap)) hold.Tapped = tapped;
    const bool writes = control && dynamic_cast<const InputField*>(control.Raw());  // input fields select themselves
    if (hold.Last.Id < 0 && writes) hold.Threshold = SELECTS;
    if (!writes) hold.Selects = control ? control->Host() : Ref<Object>();
    if (hold.Selects && !list) Select(*hold.Selects);  // in a list, the tap selects: a press may be for scrolling
    for (const Ref<Component>& target : On(Nearest(hit, Callback::Press), Callback::Press)) {
        hold.Pressed.push_back(target);
        Call(target, &Component::OnPress, hold.Last);
    }
    // Components that override OnRelease, but not OnPress, also get their OnRelease.
    for (const Ref<Component>& target : On(Nearest(hit, Callback::Release), Callback::Release))
        if (std::ranges::find(hold.Pressed, target) == hold.Pressed.end()) hold.Pressed.push_back(target);
}

// Ends all earlier presses without a tap or drag: a finger that stays down while a later one acts only holds the
// device.
void EndPressesBefore(const Hold& hold) {
    for (Hold& other : g_holds) {
        if (&other == &hold) break;
        if (other.State == Gesture::Pressed) other.State = Gesture::None;
    }
}

// Returns the nearest object, from `hit` up to the root, that handles drags and accepts this one.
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
    hold.Dragged = WhoTakesDrag(hold.Hit, pointer);
    if (!hold.Dragged || !hold.Dragged->ActiveInScene()) return;
    EndPressesBefore(hold);
    const bool isHeld = std::ranges::any_of(
        g_holds, [&](const Hold& other) { return other.State == Gesture::Drag && other.Dragged == hold.Dragged; });
    hold.State = isHeld ? Gesture::None : Gesture::Drag;
    if (isHeld) return;
    Targets others;
    for (const Ref<Component>& target : std::exchange(hold.Pressed, {}))
        (target && hold.Dragged == &target->Host() ? hold.Pressed : others).push_back(target);
    End(others, &Component::OnRelease, pointer);
    Pointer whole = pointer;
    whole.Movement = pointer.Position - pointer.PressedAt;
    hold.Dragging = On(hold.Dragged, Callback::DragEnd);
    for (const Ref<Component>& target : On(hold.Dragged, Callback::DragBegin))
        Call(target, &Component::OnDragBegin, whole);
    for (const Ref<Component>& target : On(hold.Dragged, Callback::Drag)) Call(target, &Component::OnDrag, whole);
}

void Move(Hold& hold, const Pointer& pointer) {
    const vec2 movement = pointer.Position - hold.Last.Position;
    hold.Last = pointer;
    hold.Last.Movement = movement;
    if (movement == vec2(0)) return;
    if (hold.State == Gesture::Drag)
        for (const Ref<Component>& target : On(hold.Dragged, Callback::Drag))
            Call(target, &Component::OnDrag, hold.Last);
    else if (hold.State == Gesture::Pressed && HasMoved(hold, pointer))
        BeginDrag(hold, pointer);
}

void Tap(const Hold& hold) {
    EndPressesBefore(hold);
    for (const Ref<Component>& target : On(hold.Tapped, Callback::Tap)) Call(target, &Component::OnTap, hold.Last);
}

void Release(Hold& hold, const Ref<Object>& hit, bool cancelled) {
    const bool taps = hold.State == Gesture::Pressed && !cancelled;
    hold.State = Gesture::Released;
    if (cancelled) hold.Last.Phase = Phase::Cancelled;
    End(hold.Pressed, &Component::OnRelease, hold.Last);
    if (taps && hold.Selects) Select(*hold.Selects);
    if (taps && (!HasMoved(hold, hold.Last) || hold.Tapped == Nearest(hit, Callback::Tap))) Tap(hold);
    End(hold.Dragging, &Component::OnDragEnd, hold.Last);
}

Ref<Object> InWorld(vec2 pixel) {
    const Ref<Camera> camera = Camera::Main();
    const World::Hit hit = camera ? World::Cast(camera->Ray(pixel)) : World::Hit();
    return hit ? hit.Collider->Host() : Ref<Object>();
}

void TrackPointer(const Pointer& pointer) {
    auto hold = std::ranges::find_if(
        g_holds, [&](const Hold& h) { return h.Last.Id == pointer.Id && h.State != Gesture::Released; });
    const bool begins = hold == g_holds.end();
    if (begins && pointer.Phase != Phase::Began) return;
    if (begins) hold = g_holds.insert(g_holds.end(), Hold{.Last = pointer});
    hold->ObjectUnder = HitTest(pointer.Position);
    Ref<Object> hit = hold->ObjectUnder;
    if (!hit && (begins || pointer.Phase == Phase::Ended)) hit = InWorld(pointer.Position);
    if (begins) return Press(*hold, hit);
    if (pointer.Phase != Phase::Cancelled) Move(*hold, pointer);
    if (pointer.Phase >= Phase::Ended) Release(*hold, hit, pointer.Phase == Phase::Cancelled);
}

// --- The mouse between presses

// Repeats the hit test only if the mouse has moved or the scene has changed.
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
    const bool held = std::ranges::any_of(g_holds, [](const Hold& hold) { return hold.Last.Id == -1; });
    const bool known = mouse.Position != vec2(0);  // 0 until the mouse has moved once
    g_hovered = known && !held ? UnderMouse(mouse.Position) : nullptr;

    const Ref<Object> over = ObjectUnder(-1);
    const Ref<Selectable> lit = NearestControl<Selectable>(over);
    if (lit != g_hoveredControl) {
        if (g_hoveredControl) g_hoveredControl->Hover(false);
        g_hoveredControl = lit;
        if (g_hoveredControl) g_hoveredControl->Hover(true);
    }
    if (mouse.Wheel == 0) return;
    if (const auto view = NearestControl<ScrollView>(over)) view->Wheel(mouse.Wheel);
}

}

Ref<Object> ObjectUnder(int pointer) {
    for (const Hold& hold : g_holds)
        if (hold.Last.Id == pointer) return hold.ObjectUnder;
    return pointer == -1 ? g_hovered : nullptr;
}

Ref<Object> Selected() { return g_selected; }

void Tap(const Pointer& pointer) {
    Hold hold;
    hold.Last = pointer;
    hold.Last.Taps = 1;
    hold.ObjectUnder = HitTest(pointer.Position);
    const Ref<Object> hit = hold.ObjectUnder ? hold.ObjectUnder : InWorld(pointer.Position);
    Press(hold, hit);
    Release(hold, hit, false);
}

bool Press(Ref<Object> control) {
    if (!control->Get<InputField>()) Select(control);  // input fields select themselves
    g_clicked = NameOf(control);  // quick taps on a plus all count, even if the first has closed a keypad
    const vec2 middle = control->Get<Rect>()->ScreenBox().Centre();
    const Targets tapped = On(control, Callback::Tap);
    for (const Ref<Component>& target : tapped)
        Call(target, &Component::OnTap, {.Position = middle, .PressedAt = middle});
    return !tapped.empty();
}

bool IsInUse(const Object& object) {
    const auto isBelow = [&](const Ref<Object>& other) { return other && other->IsBelow(object); };
    return isBelow(g_selected) || std::ranges::any_of(g_inUse, isBelow) ||
           std::ranges::any_of(g_holds, isBelow, &Hold::Hit);
}

void MarkInUse(const Ref<Object>& object) { g_inUse.push_back(object); }

void UnmarkInUse(const Ref<Object>& object) {
    const auto one = std::ranges::find(g_inUse, object);
    if (one != g_inUse.end()) g_inUse.erase(one);
}

std::vector<int> PressedOn(const Object& object) {
    std::vector<int> pointers;
    for (const Hold& hold : g_holds) {
        const Ref<Object>& on = hold.State == Gesture::Drag ? hold.Dragged : hold.Hit;  // null if destroyed
        if (hold.State != Gesture::Released && on && on->IsBelow(object)) pointers.push_back(hold.Last.Id);
    }
    return pointers;
}

void EndPress(int pointer) {
    for (Hold& hold : g_holds) {
        if (hold.Last.Id != pointer || hold.State != Gesture::Pressed) continue;
        EndPressesBefore(hold);
        hold.State = Gesture::None;
    }
}

void Select(Ref<Object> object) {
    if (g_selected == object) return;
    const Ref<Object> before = std::exchange(g_selected, nullptr);
    for (const Ref<Component>& target : On(before, Callback::Deselect)) Call(target, &Component::OnDeselect);
    if (g_selected) return;  // an OnDeselect handler has selected another object
    g_selected = object;
    for (const Ref<Component>& target : On(object, Callback::Select)) Call(target, &Component::OnSelect);
}

void HandleInput() {
    Scene::BeforeStop = EndBeforeStop;
    std::erase_if(g_holds, [](const Hold& hold) { return hold.State == Gesture::Released; });
    if (g_selected && !g_selected->ActiveInScene()) Select(nullptr);
    const std::vector<Pointer> pointers = Input::Pointers();
    HandleKeys();
    for (Hold& hold : g_holds)  // cancels a press of the mouse when a finger goes down: Pointers() then omits the mouse
        if (std::ranges::find(pointers, hold.Last.Id, &Pointer::Id) == pointers.end()) Release(hold, nullptr, true);
    for (const Pointer& pointer : pointers) TrackPointer(pointer);
    InputField::UpdateEachFrame();
    FollowMouse();
}

// Repeats the layout until all sizes are stable, as handlers of OnRectChange may change the layout again.
void Layout() {
    for (int round = 0; round < 20; ++round) {
        std::vector<Ref<Rect>> resized;
        for (Canvas* canvas : Canvas::Shown()) Rect::Of(canvas->Host())->LayOut(resized, false);
        if (resized.empty()) return;
        for (const Ref<Rect>& rect : resized) {
            const auto components = rect ? rect->Host().Components() : std::vector<Component*>();
            for (Component* component : components) {
                if (!component->Running() || !component->KindOfThis().Overrides(Callback::RectChange)) continue;
                try {
                    component->OnRectChange();
                } catch (...) {
                    Scene::Report(component->Name() + ", " + component->KindOfThis().Name + "::OnRectChange");
                }
            }
        }
        SceneFrame::StartPending();
    }
    DevLog::Warning("the layout does not come to rest");
}

}

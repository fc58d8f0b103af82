#include "engine/input/Input.h"

#include <algorithm>
#include <cstdint>
#include <deque>
#include <set>
#include <utility>

#include "engine/base/Clock.h"
#include "engine/input/Feed.h"
#include "engine/input/Gesture.h"

namespace Input {
namespace {

constexpr std::int64_t MOUSE = -1;
constexpr double DOUBLE_TAP_SECONDS = 0.5;  // from press to press

// A pointer from its press to the frame of its release.
struct Contact {
    std::int64_t Source;  // id in Feed.h: MOUSE, or the window system's number for the finger
    Pointer Now;
    vec2 Before;             // position at the end of the last frame
    std::vector<vec2> Path;  // positions reported in this frame
};

// A queued input event.
struct QueuedEvent {
    std::function<void()> Show;  // applies the event to the state of the current frame
    Phase Edge;                  // Began and Ended end the frame's input, but presses in a row share a frame
    bool Begins;                 // a press, key or text: Forget() removes these
    bool Scrolls = false;        // lost while input is paused: a swipe on a touchpad would move the next screen, too
};

struct Tap {
    std::int64_t Source = 0;
    double Time = 0;
    vec2 Position{0};
    int Count = 0;
};

std::deque<QueuedEvent> g_queue;
std::vector<Contact> g_contacts;  // in the order in which they began
double g_time = 0;                // for double taps: the sum of Clock::Delta(), so a slow frame adds little
Tap g_lastTap;
::Mouse g_mouse;
int g_otherButtons = 0;
std::set<Key> g_keys;
std::vector<Pointer> g_pointers, g_touches;
std::vector<Stroke> g_strokes;
bool g_back = false;

Key CanonicalKey(Key key) {
    switch (int(key)) {
        case SDLK_KP_ENTER: return Key::Enter;
        case SDLK_AC_BACK: return Key::Escape;
        case SDLK_RSHIFT: return Key::Shift;
        default: return key;
    }
}

bool HasEnded(const Contact& contact) { return contact.Now.Phase >= Phase::Ended; }

Contact* Find(std::int64_t source) {
    const auto found = std::ranges::find(g_contacts, source, &Contact::Source);
    return found == g_contacts.end() ? nullptr : &*found;
}

void ShowContacts() {
    g_mouse.WentDown = g_mouse.Held = g_mouse.WentUp = false;
    g_pointers.clear();
    g_touches.clear();
    for (const Contact& contact : g_contacts) {
        const Phase phase = contact.Now.Phase;
        (contact.Source == MOUSE ? g_pointers : g_touches).push_back(contact.Now);
        if (contact.Source != MOUSE) continue;
        g_mouse.WentDown = phase == Phase::Began;
        g_mouse.WentUp = phase == Phase::Ended;
        g_mouse.Held = phase <= Phase::Stationary;
    }
    if (!g_touches.empty()) g_pointers = g_touches;
}

void Begin(std::int64_t source, vec2 position, int taps) {
    if (Find(source)) return;
    int id = -1;
    if (source != MOUSE)
        for (id = 0; std::ranges::any_of(g_contacts, [&](auto& other) { return other.Now.Id == id; });) ++id;
    const Pointer pointer{.Id = id, .Position = position, .PressedAt = position, .Phase = Phase::Began, .Taps = taps};
    g_contacts.push_back({source, pointer, position, {}});
    if (source == MOUSE) g_mouse.Position = position;
}

void GoOn(std::int64_t source, vec2 position, bool ends) {
    if (source == MOUSE) g_mouse.Position = position;
    Contact* const contact = Find(source);
    if (!contact || HasEnded(*contact)) return;
    Pointer& pointer = contact->Now;
    pointer.Position = position;
    pointer.Movement = position - contact->Before;
    pointer.Phase = ends ? Phase::Ended : pointer.Movement == vec2(0) ? Phase::Stationary : Phase::Moved;
    contact->Path.push_back(position);
}

void Add(std::function<void()> show, Phase phase = Phase::Stationary, bool begins = false) {
    g_queue.push_back({std::move(show), phase, begins});
}

// Forgets the last tap once the pointer has moved away from it, so that the next press does not become a double tap.
void ForgetDistantTap(std::int64_t source, vec2 position) {
    if (source == g_lastTap.Source && glm::distance(g_lastTap.Position, position) >= DragThreshold) g_lastTap = {};
}

}

const std::vector<Pointer>& Pointers() { return g_pointers; }
const std::vector<Pointer>& Touches() { return g_touches; }
const ::Mouse& Mouse() { return g_mouse; }

std::vector<vec2> Path(int pointer) {
    for (const Contact& contact : g_contacts)
        if (contact.Now.Id == pointer) return contact.Path;
    return {};
}

bool AnyHeld() {
    return g_mouse.OtherHeld || !g_keys.empty() || !g_queue.empty() || !std::ranges::all_of(g_contacts, HasEnded);
}

const std::vector<Stroke>& Strokes() { return g_strokes; }
bool Held(Key key) { return g_keys.contains(key); }
bool Back() { return g_back; }

void Forget() {
    std::erase_if(g_queue, [](const QueuedEvent& event) { return event.Begins; });
    g_lastTap = {};
}

namespace Feed {

void BeginFrame() {
    g_time += Clock::Delta();
    std::erase_if(g_contacts, HasEnded);
    for (Contact& contact : g_contacts) {
        contact.Before = contact.Now.Position;
        contact.Now.Movement = vec2(0);
        contact.Path.clear();
        contact.Now.Phase = Phase::Stationary;
    }
    g_mouse.Wheel = 0;
    g_strokes.clear();
    g_back = false;
    std::deque<QueuedEvent> queue = std::exchange(g_queue, {});  // an event may call Cancel(): later ones stay
    for (Phase last = Phase::Stationary; !queue.empty() && !Paused; queue.pop_front()) {
        const bool joins = last == Phase::Began && queue.front().Edge == Phase::Began;
        if (last != Phase::Stationary && !joins) break;
        queue.front().Show();
        last = queue.front().Edge;
    }
    if (Paused) std::erase_if(queue, [](const QueuedEvent& event) { return event.Scrolls; });
    g_queue = std::move(queue);
    ShowContacts();
}

void Press(std::int64_t id, vec2 position) {
    const bool again = g_lastTap.Count > 0 && g_time - g_lastTap.Time <= DOUBLE_TAP_SECONDS &&
                       glm::distance(g_lastTap.Position, position) < DragThreshold;
    g_lastTap = {id, g_time, position, again ? g_lastTap.Count + 1 : 1};
    Add([=, taps = g_lastTap.Count] { Begin(id, position, taps); }, Phase::Began, true);
}

void Move(std::int64_t id, vec2 position) {
    ForgetDistantTap(id, position);
    Add([=] { GoOn(id, position, false); });
}

void Release(std::int64_t id, vec2 position) {
    ForgetDistantTap(id, position);
    Add([=] { GoOn(id, position, true); }, Phase::Ended);
}

void CallInOrder(std::function<void()> function) {
    Add([] {}, Phase::Ended);  // ends the frame's input: components handle earlier keys before the function runs
    Add(std::move(function));
}

void CancelPointers() {
    g_lastTap = {};
    for (Contact& contact : g_contacts)
        if (!HasEnded(contact)) contact.Now.Phase = Phase::Cancelled;
    ShowContacts();
}

void Cancel() {
    g_queue.clear();
    g_keys.clear();
    g_otherButtons = 0;
    g_mouse.OtherHeld = false;
    CancelPointers();
}

void OtherButton(bool down) {
    Add([=] {
        g_otherButtons = std::max(0, g_otherButtons + (down ? 1 : -1));
        g_mouse.OtherHeld = g_otherButtons > 0;
    });
}

void Wheel(float notches) {
    g_queue.push_back({[=] { g_mouse.Wheel += notches; }, Phase::Stationary, false, true});
}

void KeyDown(Key key, bool shift, bool control) {
    key = CanonicalKey(key);
    const auto show = [=] {
        const bool wentDown = g_keys.insert(key).second;
        if (key == Key::Escape && wentDown) g_back = true;
        g_strokes.push_back({.Key = key, .Shift = shift, .Control = control, .Repeated = !wentDown});
    };
    Add(show, key == Key::Escape ? Phase::Ended : Phase::Stationary, true);  // at most one Escape per frame
}

void KeyUp(Key key) {
    Add([key = CanonicalKey(key)] { g_keys.erase(key); });
}

void Text(std::string_view utf8) {
    Add([text = std::string(utf8)] { g_strokes.push_back({.Text = text}); }, Phase::Stationary, true);
}

}
}

#include "engine/input/Input.h"

#include <algorithm>
#include <cstdint>
#include <set>
#include <utility>

#include "engine/base/Clock.h"
#include "engine/input/Feed.h"

namespace Input {
namespace {

constexpr std::int64_t MOUSE = -1;
constexpr double DOUBLE_TAP_SECONDS = 0.4;  // from press to press
constexpr float DOUBLE_TAP_PIXELS = 60;

// A pointer from its press to the frame of its release.
struct Contact {
    std::int64_t source;  // the window's number for it
    int order;
    Pointer pointer;
    vec2 before;             // its position in the last frame
    bool stepHasIt = false;  // a fixed step has seen it in this frame
};

struct Change {
    std::int64_t source;
    Phase phase;
    vec2 position;
};

struct Tap {
    double time = -1;
    vec2 position{0};
    int count = 0;
};

struct View {
    std::vector<Pointer> pointers, touches;
    ::Mouse mouse;
};

std::vector<Contact> g_contacts;  // in the order of touching
std::vector<Change> g_later;      // changes that this frame can no longer show
std::vector<Contact> g_unseen;    // began, ended and cancelled that no fixed step has seen
int g_order = 0;
Tap g_lastTap;
::Mouse g_mouse;  // the left button is a contact
int g_otherButtons = 0;
std::set<Key> g_keys;
std::vector<Stroke> g_strokes;
bool g_back = false;

View g_frame, g_step;
bool g_inStep = false;

bool Over(const Contact& contact) {
    return contact.pointer.phase == Phase::Ended || contact.pointer.phase == Phase::Cancelled;
}

Contact* Find(std::int64_t source) {
    const auto found = std::ranges::find(g_contacts, source, &Contact::source);
    return found == g_contacts.end() ? nullptr : &*found;
}

View Show(const std::vector<Contact>& contacts) {
    View view{.mouse = g_mouse};
    for (const auto& [source, order, pointer, before, seen] : contacts) {
        if (source != MOUSE) {
            view.touches.push_back(pointer);
            continue;
        }
        view.mouse.position = pointer.position;
        view.mouse.wentDown = pointer.phase == Phase::Began;
        view.mouse.wentUp = pointer.phase == Phase::Ended;
        view.mouse.held = pointer.phase <= Phase::Stationary;
        view.pointers = {pointer};
    }
    if (!view.touches.empty()) view.pointers = view.touches;
    return view;
}

void Begin(const Change& change) {
    const bool again = Clock::Now() - g_lastTap.time <= DOUBLE_TAP_SECONDS && g_lastTap.count > 0 &&
                       glm::distance(g_lastTap.position, change.position) <= DOUBLE_TAP_PIXELS;
    g_lastTap = {Clock::Now(), change.position, again ? g_lastTap.count + 1 : 1};
    int id = -1;
    if (change.source != MOUSE)
        for (id = 0; std::ranges::any_of(g_contacts, [&](auto& other) { return other.pointer.id == id; });) ++id;
    const Pointer pointer{.id = id,
                          .position = change.position,
                          .pressedAt = change.position,
                          .phase = Phase::Began,
                          .taps = g_lastTap.count};
    g_contacts.push_back({change.source, g_order++, pointer, change.position});
}

void Apply(const Change& change) {
    Contact* contact = Find(change.source);
    const bool waits = std::ranges::find(g_later, change.source, &Change::source) != g_later.end();
    const bool clashes =  // a press is seen where it was, before the pointer goes on
        contact && (change.phase == Phase::Began ? Over(*contact) : contact->pointer.phase == Phase::Began);
    if (waits || clashes) {
        g_later.push_back(change);
        return;
    }
    if (change.source == MOUSE) g_mouse.position = change.position;
    if (!contact) {
        if (change.phase == Phase::Began) Begin(change);
    } else if (!Over(*contact)) {
        Pointer& pointer = contact->pointer;
        pointer.position = change.position;
        pointer.movement = change.position - contact->before;
        if (change.phase == Phase::Ended)
            pointer.phase = Phase::Ended;
        else
            pointer.phase = pointer.movement == vec2(0) ? Phase::Stationary : Phase::Moved;
        if (glm::distance(pointer.pressedAt, change.position) > DOUBLE_TAP_PIXELS) g_lastTap = {};  // a drag
    }
}

void Take(const Change& change) {
    Apply(change);
    g_frame = Show(g_contacts);
}

}

const std::vector<Pointer>& Pointers() { return g_inStep ? g_step.pointers : g_frame.pointers; }
const std::vector<Pointer>& Touches() { return g_inStep ? g_step.touches : g_frame.touches; }
const ::Mouse& Mouse() { return g_inStep ? g_step.mouse : g_frame.mouse; }

bool AnyHeld() { return g_mouse.otherHeld || !g_keys.empty() || !std::ranges::all_of(g_contacts, Over); }

const std::vector<Stroke>& Strokes() { return g_strokes; }
bool Back() { return g_back; }

namespace Feed {

void BeginFrame() {
    g_inStep = false;
    for (Contact& contact : g_contacts) {
        if (!contact.stepHasIt && (contact.pointer.phase == Phase::Began || Over(contact))) g_unseen.push_back(contact);
        contact.stepHasIt = false;
    }
    std::erase_if(g_contacts, Over);
    for (Contact& contact : g_contacts) {
        contact.before = contact.pointer.position;
        contact.pointer.movement = vec2(0);
        contact.pointer.phase = Phase::Stationary;
    }
    g_mouse.wheel = 0;
    g_strokes.clear();
    g_back = false;
    for (const Change& change : std::exchange(g_later, {})) Apply(change);
    g_frame = Show(g_contacts);
}

// Each pointer shows one thing a step: the oldest that is still unseen, else what it does in this frame.
void BeginStep() {
    std::vector<Contact> shown;
    const auto isNew = [&](const Contact& contact) {
        return std::ranges::none_of(shown, [&](auto& other) { return other.pointer.id == contact.pointer.id; });
    };
    std::erase_if(g_unseen, [&](const Contact& contact) {
        const bool show = isNew(contact);
        if (show) shown.push_back(contact);
        return show;
    });
    for (Contact& contact : g_contacts)
        if (isNew(contact)) {
            contact.stepHasIt = true;
            shown.push_back(contact);
        }
    std::ranges::sort(shown, {}, &Contact::order);
    g_step = Show(shown);
    g_inStep = true;
}

void EndSteps() { g_inStep = false; }

void Press(std::int64_t id, vec2 position) { Take({id, Phase::Began, position}); }
void Move(std::int64_t id, vec2 position) { Take({id, Phase::Moved, position}); }
void Release(std::int64_t id, vec2 position) { Take({id, Phase::Ended, position}); }

void Cancel() {
    g_later.clear();
    g_lastTap = {};
    for (Contact& contact : g_contacts)
        if (!Over(contact)) contact.pointer.phase = Phase::Cancelled;
    g_keys.clear();
    g_otherButtons = 0;
    g_mouse.otherHeld = false;
    g_frame = Show(g_contacts);
}

void OtherButton(bool down) {
    g_otherButtons = std::max(0, g_otherButtons + (down ? 1 : -1));
    g_frame.mouse.otherHeld = g_mouse.otherHeld = g_otherButtons > 0;
}

void Wheel(float notches) {
    g_mouse.wheel += notches * 0.1f;
    g_frame.mouse.wheel = g_mouse.wheel;
}

void KeyDown(Key key, bool shift, bool control) {
    if (key == Key(SDLK_KP_ENTER)) key = Key::Enter;
    if (key == Key(SDLK_AC_BACK)) key = Key::Escape;
    const bool wentDown = g_keys.insert(key).second;
    if (key == Key::Escape && wentDown) g_back = true;
    g_strokes.push_back({.key = key, .shift = shift, .control = control, .repeated = !wentDown});
}

void KeyUp(Key key) {
    if (key == Key(SDLK_KP_ENTER)) key = Key::Enter;
    if (key == Key(SDLK_AC_BACK)) key = Key::Escape;
    g_keys.erase(key);
}

void Text(std::string_view utf8) { g_strokes.push_back({.text = std::string(utf8)}); }

}
}

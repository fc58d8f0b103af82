#include "engine/input/Input.h"

#include <algorithm>
#include <cstdint>
#include <set>
#include <utility>

#include "engine/input/Feed.h"
#include "engine/input/Gesture.h"

namespace Input {
namespace {

constexpr std::int64_t MOUSE = -1;
constexpr double DOUBLE_TAP_SECONDS = 0.5;  // from press to press

// A pointer from its press to the frame of its release.
struct Contact {
    std::int64_t source;  // the window's number for it
    int order;
    Pointer pointer;
    vec2 before;             // its position in the last frame
    std::vector<vec2> way;   // since then
    bool stepHasIt = false;  // a fixed step has seen it in this frame
};

// The order in which a frame deals with what was done. The rest changes nothing that the user would have to see first.
enum class Turn { Window, Keys, Pointers, Wheel, Any };

struct Deed {
    double time;
    Turn turn;
    std::function<bool()> show;  // false: this frame can no longer show it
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
std::vector<Deed> g_waiting;      // for the next frame
double g_happened = 0;            // when what comes now was done
Turn g_turn = Turn::Window;       // of the last deed that this frame shows
std::optional<double> g_shown;    // up to when it does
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

Key Meant(Key key) {
    switch (int(key)) {
        case SDLK_KP_ENTER: return Key::Enter;
        case SDLK_AC_BACK: return Key::Escape;
        case SDLK_RSHIFT: return Key::Shift;
        default: return key;
    }
}

bool Over(const Contact& contact) {
    return contact.pointer.phase == Phase::Ended || contact.pointer.phase == Phase::Cancelled;
}

Contact* Find(std::int64_t source) {
    const auto found = std::ranges::find(g_contacts, source, &Contact::source);
    return found == g_contacts.end() ? nullptr : &*found;
}

View Show(const std::vector<Contact>& contacts) {
    View view{.mouse = g_mouse};
    for (const auto& [source, order, pointer, before, way, seen] : contacts) {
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

void Take(const Deed& deed) {
    if (!g_waiting.empty() || deed.turn < g_turn || !deed.show()) {
        g_waiting.push_back(deed);
    } else if (deed.turn != Turn::Any) {
        g_turn = deed.turn;
        g_shown = deed.time;
    }
    g_frame = Show(g_contacts);
}

template <class Function>
void Take(Turn turn, Function show) {
    if constexpr (std::is_void_v<std::invoke_result_t<Function>>)
        Take({g_happened, turn, [=] { return show(), true; }});
    else
        Take({g_happened, turn, show});
}

bool Begin(std::int64_t source, vec2 position, double time) {
    if (const Contact* before = Find(source)) return !Over(*before);
    const bool again = time - g_lastTap.time <= DOUBLE_TAP_SECONDS && g_lastTap.count > 0 &&
                       glm::distance(g_lastTap.position, position) < DragThreshold;
    g_lastTap = {time, position, again ? g_lastTap.count + 1 : 1};
    int id = -1;
    if (source != MOUSE)
        for (id = 0; std::ranges::any_of(g_contacts, [&](auto& other) { return other.pointer.id == id; });) ++id;
    const Pointer pointer{
        .id = id, .position = position, .pressedAt = position, .phase = Phase::Began, .taps = g_lastTap.count};
    g_contacts.push_back({source, g_order++, pointer, position, {}});
    if (source == MOUSE) g_mouse.position = position;
    return true;
}

// A press is seen where it was, before the pointer goes on, and before another one ends. What comes of holding it for
// long is seen before its end.
bool GoOn(std::int64_t source, vec2 position, std::optional<double> end = {}) {
    const auto isNew = [](const Contact& contact) { return contact.pointer.phase == Phase::Began; };
    Contact* const contact = Find(source);
    if (contact && (end ? std::ranges::any_of(g_contacts, isNew) : isNew(*contact))) return false;
    if (contact && end && *end - Clock::Now() > Feed::BUSY) {
        g_shown = end;
        return false;
    }
    if (source == MOUSE) g_mouse.position = position;
    if (!contact || Over(*contact)) return true;
    Pointer& pointer = contact->pointer;
    pointer.position = position;
    pointer.movement = position - contact->before;
    contact->way.push_back(position);
    pointer.phase = end ? Phase::Ended : pointer.movement == vec2(0) ? Phase::Stationary : Phase::Moved;
    if (glm::distance(pointer.pressedAt, position) >= DragThreshold) g_lastTap = {};  // a drag
    return true;
}

}

const std::vector<Pointer>& Pointers() { return g_inStep ? g_step.pointers : g_frame.pointers; }
const std::vector<Pointer>& Touches() { return g_inStep ? g_step.touches : g_frame.touches; }
const ::Mouse& Mouse() { return g_inStep ? g_step.mouse : g_frame.mouse; }

std::vector<vec2> Way(int pointer) {
    for (const Contact& contact : g_contacts)
        if (contact.pointer.id == pointer) return contact.way;
    return {};
}

bool AnyHeld() {
    return g_mouse.otherHeld || !g_keys.empty() || !g_waiting.empty() || !std::ranges::all_of(g_contacts, Over);
}

const std::vector<Stroke>& Strokes() { return g_strokes; }
bool Held(Key key) { return g_keys.contains(key); }
bool Back() { return g_back; }

namespace Feed {

void BeginFrame(double happened) {
    g_happened = happened;
    g_turn = Turn::Window;
    g_shown.reset();
    g_inStep = false;
    for (Contact& contact : g_contacts) {
        if (!contact.stepHasIt && (contact.pointer.phase == Phase::Began || Over(contact))) g_unseen.push_back(contact);
        contact.stepHasIt = false;
    }
    std::erase_if(g_contacts, Over);
    for (Contact& contact : g_contacts) {
        contact.before = contact.pointer.position;
        contact.pointer.movement = vec2(0);
        contact.way.clear();
        contact.pointer.phase = Phase::Stationary;
    }
    g_mouse.wheel = 0;
    g_strokes.clear();
    g_back = false;
    g_frame = Show(g_contacts);
    for (const Deed& deed : std::exchange(g_waiting, {})) Take(deed);
}

void Happened(double time) { g_happened = time; }

std::optional<double> ShownUntil() { return g_shown; }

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

void Press(std::int64_t id, vec2 position) {
    Take(Turn::Pointers, [=, time = g_happened] {
        // The tap that ends in this frame may make something slide.
        if (Sliding || std::ranges::any_of(g_contacts, Over)) return false;
        return Begin(id, position, time);
    });
}

void Move(std::int64_t id, vec2 position) {
    Take(Turn::Any, [=] { return GoOn(id, position); });
}

void Release(std::int64_t id, vec2 position) {
    Take(Turn::Pointers, [=, time = g_happened] { return GoOn(id, position, time); });
}

void InTurn(std::function<void()> function) {
    Take(Turn::Window, [=] { function(); });
}

void Cancel() {
    g_waiting.clear();
    g_lastTap = {};
    for (Contact& contact : g_contacts)
        if (!Over(contact)) contact.pointer.phase = Phase::Cancelled;
    g_keys.clear();
    g_otherButtons = 0;
    g_mouse.otherHeld = false;
    g_frame = Show(g_contacts);
}

void OtherButton(bool down) {
    Take(Turn::Any, [=] {
        g_otherButtons = std::max(0, g_otherButtons + (down ? 1 : -1));
        g_mouse.otherHeld = g_otherButtons > 0;
    });
}

void Wheel(float notches) {
    Take(Turn::Wheel, [=] { g_mouse.wheel += notches * 0.1f; });
}

void KeyDown(Key key, bool shift, bool control) {
    key = Meant(key);
    Take(Turn::Keys, [=] {
        if (Sliding) return false;
        const bool wentDown = g_keys.insert(key).second;
        if (key == Key::Escape && wentDown) g_back = true;
        g_strokes.push_back({.key = key, .shift = shift, .control = control, .repeated = !wentDown});
        return true;
    });
}

void KeyUp(Key key) {
    key = Meant(key);
    Take(Turn::Any, [=] { g_keys.erase(key); });
}

void Text(std::string_view utf8) {
    Take(Turn::Keys, [text = std::string(utf8)] {
        if (!Sliding) g_strokes.push_back({.text = text});
        return !Sliding;
    });
}

}
}

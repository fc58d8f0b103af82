#pragma once

#include <SDL_keycode.h>

#include <string>
#include <vector>

#include "engine/base/Vector.h"

enum class Phase { Began, Moved, Stationary, Ended, Cancelled };

// A finger, or the mouse while its left button is down. Positions are pixels from the lower left corner.
struct Pointer {
    int Id = -1;  // -1 is the mouse, fingers count from 0
    vec2 Position{0};
    vec2 Movement{0};  // since the last frame
    vec2 PressedAt{0};
    enum Phase Phase = Phase::Stationary;
    int Taps = 1;  // 2 for a double tap

    // More to the side than up or down, since its press.
    bool GoesSideways() const {
        const vec2 way = glm::abs(Position - PressedAt);
        return way.x > way.y;
    }
};

struct Mouse {
    vec2 Position{0};
    bool WentDown = false, Held = false, WentUp = false;  // the left button
    bool OtherHeld = false;                               // any other one
    float Wheel = 0;                                      // 0.1 a notch, up is positive
};

// Keys that text fields ask for; any other SDL key code may come too.
enum class Key : int {
    None = 0,
    Left = SDLK_LEFT,
    Right = SDLK_RIGHT,
    Up = SDLK_UP,
    Down = SDLK_DOWN,
    Home = SDLK_HOME,
    End = SDLK_END,
    PageUp = SDLK_PAGEUP,
    PageDown = SDLK_PAGEDOWN,
    Backspace = SDLK_BACKSPACE,
    Delete = SDLK_DELETE,
    Enter = SDLK_RETURN,
    Escape = SDLK_ESCAPE,
    Tab = SDLK_TAB,
    A = SDLK_a,
    C = SDLK_c,
    V = SDLK_v,
    X = SDLK_x,
    Z = SDLK_z,
    Shift = SDLK_LSHIFT,
};

// One key that went down or is repeated, or a piece of typed text.
struct Stroke {
    enum Key Key = Key::None;
    bool Shift = false, Control = false;
    std::string Text;       // UTF-8; then there is no key
    bool Repeated = false;  // it is being held

    bool Is(enum Key other) const { return Key == other && !Control; }
    bool IsControl(enum Key other) const { return Key == other && Control; }  // copy, cut, paste, select all
    bool TakesBack() const { return IsControl(Key::Z) && !Shift; }            // with it other programs do the opposite
};

// What the user's hands do in this frame. A component that asks does so in OnFrame: not every frame has a fixed step.
// Feed.h brings it in.
namespace Input {

// What most code reads: the fingers in the order of their touching or, without any, the mouse while its left button is
// down and in the frame of its release.
const std::vector<Pointer>& Pointers();
const std::vector<Pointer>& Touches();
const Mouse& Mouse();
bool AnyHeld();  // any finger, mouse button or key

// Keys and text in the order of typing. Components hear of them by OnStroke.
const std::vector<Stroke>& Strokes();
bool Held(Key key);

// Escape or the device's back key went down, whoever it was meant for.
bool Back();

}

#pragma once

#include <SDL_keycode.h>

#include <string>
#include <vector>

#include "engine/base/Vector.h"

enum class Phase { Began, Moved, Stationary, Ended, Cancelled };

// A finger, or the mouse while its left button is down. Positions are pixels from the lower left corner.
struct Pointer {
    int id = -1;  // -1 is the mouse, fingers count from 0
    vec2 position{0};
    vec2 movement{0};  // since the last frame
    vec2 pressedAt{0};
    Phase phase = Phase::Stationary;
    int taps = 1;  // 2 for a double tap

    // More to the side than up or down, since its press.
    bool GoesSideways() const {
        const vec2 way = glm::abs(position - pressedAt);
        return way.x > way.y;
    }
};

struct Mouse {
    vec2 position{0};
    bool wentDown = false, held = false, wentUp = false;  // the left button
    bool otherHeld = false;                               // any other one
    float wheel = 0;                                      // 0.1 a notch, up is positive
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
    Key key = Key::None;
    bool shift = false, control = false;
    std::string text;       // UTF-8; then there is no key
    bool repeated = false;  // it is being held

    bool Is(Key other) const { return key == other && !control; }
    bool IsControl(Key other) const { return key == other && control; }  // copy, cut, paste, select all
    bool TakesBack() const { return IsControl(Key::Z) && !shift; }       // with it other programs do the opposite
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

#pragma once

#include <SDL_keycode.h>

#include <string>
#include <vector>

#include "engine/base/Vector.h"

enum class Phase { Began, Moved, Stationary, Ended, Cancelled };

// A finger on the screen, or the mouse while its left button is down. Positions are pixels from the lower left corner.
struct Pointer {
    int Id = -1;  // -1 for the mouse, 0 and up for fingers
    vec2 Position{0};
    vec2 Movement{0};  // since the last frame
    vec2 PressedAt{0};
    enum Phase Phase = Phase::Stationary;
    int Taps = 1;  // consecutive quick taps: 2 for a double tap

    // Whether the pointer has moved more horizontally than vertically since the press.
    bool GoesSideways() const {
        const vec2 distance = glm::abs(Position - PressedAt);
        return distance.x > distance.y;
    }
};

struct Mouse {
    vec2 Position{0};
    bool WentDown = false, Held = false, WentUp = false;  // the left button
    bool OtherHeld = false;                               // any other button
    float Wheel = 0;                                      // notches, positive upwards
};

// The keys that the engine itself handles. A Stroke may carry any other SDL key code as well.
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

// A key that was pressed or is repeated while held, or a piece of typed text.
struct Stroke {
    enum Key Key = Key::None;
    bool Shift = false, Control = false;
    std::string Text;       // typed text in UTF-8; empty for a key
    bool Repeated = false;  // sent by the keyboard while the key is held

    bool Is(enum Key other) const { return Key == other && !Control; }
    bool IsControl(enum Key other) const { return Key == other && Control; }  // a shortcut, such as Control+C
    bool IsUndo() const { return IsControl(Key::Z) && !Shift; }               // undo; with Shift it would be redo
};

// The user's input in the current frame, as processed from the queue in Feed.h. Components read it in OnFrame, not in
// OnFixedStep: a frame may have no fixed step, or several.
namespace Input {

// All fingers in the order in which they touched the screen or, without any, the mouse from the press of its left
// button to the frame of the release.
const std::vector<Pointer>& Pointers();
const std::vector<Pointer>& Touches();  // fingers only
const Mouse& Mouse();
bool AnyHeld();  // whether a finger, mouse button or key is down, or input is waiting in the queue

// Keys and text in the order of typing. Components get them through Component::OnStroke.
const std::vector<Stroke>& Strokes();
bool Held(Key key);

// Whether Escape or the device's back key was pressed in this frame, no matter which component handled it.
bool Back();

}

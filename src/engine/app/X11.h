#pragma once

#include <string>

struct SDL_Window;

// Functions of X11 that SDL lacks. On other window systems they do nothing.
namespace X11 {

// Calls `end` before Xlib ends the process: when the connection to the display is lost, as after logging out, or when
// somebody else has destroyed the window. Other errors of X11 are ignored.
void SetDisplayLostHandler(void (*end)());
// Lets Xlib notice a lost display. Call this before presenting a frame, or Mesa may keep trying to do so for minutes.
void CheckDisplay(SDL_Window* window);
// Allows the screen saver again. SDL itself does so only on desktops with a screen saver service.
void AllowScreenSaver(SDL_Window* window);
// Whether a window manager adds borders and title bars. True if the window is not one of X11.
bool HasWindowManager(SDL_Window* window);
// The window's identifier for other programs, such as "x11:1a", so that their dialogs stay in front of the window.
std::string NameOf(SDL_Window* window);
// The desktop's setting for the density of texts, in dots per inch; 0 if it has none.
float TextDpi(SDL_Window* window);

}

#pragma once

#include <string>

struct SDL_Window;

// What SDL leaves to us where windows are those of X11. On other desktops it does nothing.
namespace X11 {

// When the screen is gone, as after logging out, or only the window, Xlib ends the process: this is called before.
void BeforeScreenGoes(void (*end)());
// Xlib notices it with the next event, but a picture comes before, and Mesa tries for minutes to show that.
void LookForScreen(SDL_Window* window);
// SDL takes its wish for a lit screen back only from desktops that have a service for that.
void LetScreenRest(SDL_Window* window);
// Whether somebody puts a title above windows.
bool HasWindowManager(SDL_Window* window);
// By which other programs know it, so that their dialogs stay in front of it.
std::string NameOf(SDL_Window* window);
// Dots per inch that the desktop's texts are made for; 0 when it does not say.
float TextDpi(SDL_Window* window);

}

#pragma once

struct SDL_Window;

// What SDL lacks on Wayland. On other window systems, these functions do nothing.
namespace Wayland {

// Call this once. From then on, an SDL_USEREVENT tells that the desktop has taken over the fingers on the screen, as
// for a swipe with three of them. SDL 2.26 leaves them down, and SDL 2.32 lifts them as for a tap.
void Watch(SDL_Window* window);
bool IsGone();  // the desktop has ended, as at a logout. SDL reports this once, like a closed window.
// Call this after SDL_StartTextInput with true, and after SDL_StopTextInput with false. It is for GNOME's on-screen
// keyboard, which SDL 2.32 no longer opens. Instead of a Backspace key, this keyboard sends a request to delete the
// character before the cursor, if the app has told that there is one. Such requests become SDL's events of the key.
void TakeText(bool takes);
inline int TextEnd = 0;  // lower edge of the text field, from the top of the window

}

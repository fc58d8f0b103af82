#include "engine/app/X11.h"

#include <SDL_events.h>
#include <SDL_syswm.h>
#include <X11/extensions/scrnsaver.h>
#include <poll.h>

#include <cstdlib>

namespace {

Display* DisplayOf(SDL_Window* window) {
    SDL_SysWMinfo info;
    SDL_VERSION(&info.version);
    return SDL_GetWindowWMInfo(window, &info) && info.subsystem == SDL_SYSWM_X11 ? info.info.x11.display : nullptr;
}

void (*g_end)();

}

void X11::BeforeScreenGoes(void (*end)()) {
    g_end = end;
    XSetIOErrorHandler([](Display*) { return g_end(), 0; });
    static XErrorHandler tell =
        XSetErrorHandler([](Display* display, XErrorEvent* error) { return g_end(), tell(display, error); });
}

void X11::LookForScreen(SDL_Window* window) {
    Display* display = DisplayOf(window);
    pollfd lost{.fd = display ? ConnectionNumber(display) : -1, .events = 0, .revents = 0};
    if (poll(&lost, 1, 0) > 0) XSync(display, false);
}

void X11::LetScreenRest(SDL_Window* window) {
    if (Display* display = DisplayOf(window)) XScreenSaverSuspend(display, false);
}

bool X11::HasWindowManager(SDL_Window* window) {
    Display* display = DisplayOf(window);
    if (!display) return true;
    XWindowAttributes root;
    XGetWindowAttributes(display, DefaultRootWindow(display), &root);
    return root.all_event_masks & SubstructureRedirectMask;  // only one can have it
}

float X11::TextDpi(SDL_Window* window) {
    Display* display = DisplayOf(window);
    const char* dpi = display ? XGetDefault(display, "Xft", "dpi") : nullptr;
    return dpi ? float(std::atof(dpi)) : 0;
}

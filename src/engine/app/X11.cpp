#include "engine/app/X11.h"

#include <SDL_syswm.h>
#include <X11/extensions/scrnsaver.h>
#include <poll.h>

#include <cstdlib>
#include <sstream>

namespace {

// The X11 handles of a window; all null on other window systems.
auto InfoOf(SDL_Window* window) {
    SDL_SysWMinfo info;
    SDL_VERSION(&info.version);
    const bool isOfX11 = SDL_GetWindowWMInfo(window, &info) && info.subsystem == SDL_SYSWM_X11;
    return isOfX11 ? info.info.x11 : decltype(info.info.x11){};
}
Display* DisplayOf(SDL_Window* window) { return InfoOf(window).display; }

void (*g_end)();

}

void X11::SetDisplayLostHandler(void (*end)()) {
    g_end = end;
    XSetIOErrorHandler([](Display*) { return g_end(), 0; });
    static const ::Window own = InfoOf(SDL_GL_GetCurrentWindow()).window;
    static XErrorHandler defaultHandler = XSetErrorHandler([](Display* display, XErrorEvent* error) {
        // Other requests may fail, such as those of SDL about a monitor that is gone again.
        const bool isGone = error->error_code == BadWindow || error->error_code == BadDrawable;
        return isGone && error->resourceid == own ? (g_end(), defaultHandler(display, error)) : 0;
    });
}

void X11::CheckDisplay(SDL_Window* window) {
    Display* display = DisplayOf(window);
    pollfd lost{.fd = display ? ConnectionNumber(display) : -1, .events = 0, .revents = 0};
    if (poll(&lost, 1, 0) > 0) XSync(display, false);
}

void X11::AllowScreenSaver(SDL_Window* window) {
    if (Display* display = DisplayOf(window)) XScreenSaverSuspend(display, false);
}

bool X11::HasWindowManager(SDL_Window* window) {
    Display* display = DisplayOf(window);
    if (!display) return true;
    XWindowAttributes root;
    XGetWindowAttributes(display, DefaultRootWindow(display), &root);
    return root.all_event_masks & SubstructureRedirectMask;  // only a window manager can select this event
}

std::string X11::NameOf(SDL_Window* window) {
    const auto info = InfoOf(window);
    return info.display ? (std::ostringstream() << "x11:" << std::hex << info.window).str() : "";
}

float X11::TextDpi(SDL_Window* window) {
    Display* display = DisplayOf(window);
    const char* dpi = display ? XGetDefault(display, "Xft", "dpi") : nullptr;
    return dpi ? float(std::atof(dpi)) : 0;
}

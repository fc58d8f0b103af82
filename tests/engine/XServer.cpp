#include "XServer.h"

#include <SDL_syswm.h>
#include <X11/Xatom.h>
#include <X11/Xlib.h>
#include <X11/extensions/scrnsaver.h>

#include <string>

namespace {

Display* DisplayOfApp() {
    SDL_SysWMinfo info;
    SDL_VERSION(&info.version);
    SDL_GetWindowWMInfo(SDL_GL_GetCurrentWindow(), &info);
    return info.info.x11.display;
}

}

void XServer::BeginScreenSaverAfterASecond() {
    Display* display = XOpenDisplay(nullptr);
    XSetScreenSaver(display, 1, 0, PreferBlanking, DefaultExposures);
    XCloseDisplay(display);
}

bool XServer::IsScreenSaverOn() {
    Display* display = XOpenDisplay(nullptr);
    XScreenSaverInfo info;
    XScreenSaverQueryInfo(display, DefaultRootWindow(display), &info);
    XCloseDisplay(display);
    return info.state == ScreenSaverOn;
}

unsigned long XServer::OnlyWindow() {
    Display* display = XOpenDisplay(nullptr);
    Window root, parent, *windows;
    unsigned count = 0;
    XQueryTree(display, DefaultRootWindow(display), &root, &parent, &windows, &count);
    const Window window = windows[count - 1];
    XFree(windows);
    XCloseDisplay(display);
    return window;
}

void XServer::AskForClipboardAndLeave() {
    Display* display = XOpenDisplay(nullptr);
    const Window window = XCreateSimpleWindow(display, DefaultRootWindow(display), 0, 0, 1, 1, 0, 0, 0);
    const Atom text = XInternAtom(display, "UTF8_STRING", false);
    XConvertSelection(display, XInternAtom(display, "CLIPBOARD", false), text, text, window, CurrentTime);
    XDestroyWindow(display, window);
    XCloseDisplay(display);
}

void XServer::FinishDrawing() { XSync(DisplayOfApp(), false); }

void XServer::FreeMissingPixmap() { XFreePixmap(DisplayOfApp(), 1); }

void XServer::DestroyWindows() {
    Display* display = XOpenDisplay(nullptr);
    XDestroySubwindows(display, DefaultRootWindow(display));
    XCloseDisplay(display);
}

void XServer::SetTextDpi(int dpi) {
    static Display* const display = XOpenDisplay(nullptr);  // stays open, as the server ends with its last client
    const std::string resource = "Xft.dpi:\t" + std::to_string(dpi) + "\n";
    XChangeProperty(display, DefaultRootWindow(display), XA_RESOURCE_MANAGER, XA_STRING, 8, PropModeReplace,
                    reinterpret_cast<const unsigned char*>(resource.data()), int(resource.size()));
    XSync(display, false);
}

void XServer::StrikeKey(const char* key) {
    constexpr int UNUSED = 8;  // no key of a real keyboard has this code
    const Window window = OnlyWindow();
    Display* display = XOpenDisplay(nullptr);
    XSetInputFocus(display, window, RevertToParent, CurrentTime);
    XEvent event{};
    event.xkey.window = window;
    event.xkey.root = DefaultRootWindow(display);
    event.xkey.same_screen = true;
    KeySym symbol = XStringToKeysym(key);
    event.xkey.keycode = XKeysymToKeycode(display, symbol);
    if (!event.xkey.keycode) XChangeKeyboardMapping(display, event.xkey.keycode = UNUSED, 1, &symbol, 1);
    for (const int type : {KeyPress, KeyRelease}) {
        event.type = type;
        XSendEvent(display, window, true, KeyPressMask | KeyReleaseMask, &event);
    }
    XCloseDisplay(display);
}

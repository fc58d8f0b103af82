#include "XServer.h"

#include <X11/Xlib.h>
#include <X11/extensions/scrnsaver.h>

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

void XServer::Click(unsigned long time) {
    Display* display = XOpenDisplay(nullptr);
    Window root, parent, *windows;
    unsigned count = 0;
    XQueryTree(display, DefaultRootWindow(display), &root, &parent, &windows, &count);
    for (const int type : {ButtonPress, ButtonRelease}) {
        XEvent event{};
        event.xbutton = {.type = type, .window = windows[count - 1], .root = root, .time = time, .x = 5, .y = 5};
        event.xbutton.button = Button1;
        XSendEvent(display, windows[count - 1], false, NoEventMask, &event);
    }
    XFree(windows);
    XCloseDisplay(display);
}

void XServer::DestroyWindows() {
    Display* display = XOpenDisplay(nullptr);
    XDestroySubwindows(display, DefaultRootWindow(display));
    XCloseDisplay(display);
}

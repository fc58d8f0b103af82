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

void XServer::DestroyWindows() {
    Display* display = XOpenDisplay(nullptr);
    XDestroySubwindows(display, DefaultRootWindow(display));
    XCloseDisplay(display);
}

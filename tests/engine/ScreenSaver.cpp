#include "ScreenSaver.h"

#include <X11/Xlib.h>
#include <X11/extensions/scrnsaver.h>

void ScreenSaver::BeginAfterASecond() {
    Display* display = XOpenDisplay(nullptr);
    XSetScreenSaver(display, 1, 0, PreferBlanking, DefaultExposures);
    XCloseDisplay(display);
}

bool ScreenSaver::IsOn() {
    Display* display = XOpenDisplay(nullptr);
    XScreenSaverInfo info;
    XScreenSaverQueryInfo(display, DefaultRootWindow(display), &info);
    XCloseDisplay(display);
    return info.state == ScreenSaverOn;
}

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

void XServer::DestroyWindows() {
    Display* display = XOpenDisplay(nullptr);
    XDestroySubwindows(display, DefaultRootWindow(display));
    XCloseDisplay(display);
}

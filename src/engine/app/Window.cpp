#include "engine/app/Window.h"

#include <SDL.h>
#include <glib.h>

#include <csignal>

#include "engine/app/Wayland.h"
#include "engine/app/X11.h"
#include "engine/device/DeviceCamera.h"
#include "engine/device/Machine.h"
#include "engine/input/Input.h"

namespace {

constexpr glm::ivec2 LEAST{480, 360};    // smallest size to which the user can shrink the window
constexpr glm::ivec2 DECORATION{2, 40};  // size of the borders and the title bar that a window manager adds
constexpr int PANEL = 32;                // height of the desktop's panel, which Wayland does not tell

// Lets the app end in order when its terminal is closed: SDL handles SIGTERM, but not SIGHUP. If SIGHUP is ignored, as
// under nohup, it stays ignored.
void QuitWithTerminal() {
    if (std::signal(SIGHUP, [](int) { std::raise(SIGTERM); }) == SIG_IGN) std::signal(SIGHUP, SIG_IGN);
}

// Breaks long lines after a blank or a slash, as SDL's message box does not wrap text.
std::string InLines(std::string text) {
    constexpr std::size_t LONGEST = 70;
    std::size_t begin = 0, next = 0;
    for (std::size_t i = 0; i < text.size(); ++i) {
        if (i - begin >= LONGEST && next > begin) text.insert(begin = next, 1, '\n');
        if (text[i] == '\n') begin = i + 1;
        if (text[i] == ' ' || text[i] == '/') next = i + 1;
    }
    return text;
}

SDL_version SdlVersion() {
    SDL_version version;
    SDL_GetVersion(&version);
    return version;
}

// Newer systems have SDL 3 behind the interface of SDL 2.
bool IsSdl3() {
    constexpr int FIRST_PATCH = 50;
    return SdlVersion().patch >= FIRST_PATCH;
}

// As in Debian 13.
bool IsSdl232() { return SdlVersion().minor == 32 && !IsSdl3(); }

bool IsOn(std::string_view windowSystem) { return SDL_GetCurrentVideoDriver() == windowSystem; }

bool IsHandheld() { return Machine::This().Kind == Machine::Type::Handheld; }

// Number keypads accept digits from a real keyboard, so SDL_TEXTINPUT events are needed without a text field too. SDL 3
// sends them only after SDL_StartTextInput, which opens no on-screen keyboard on X11. On Wayland it may open one, so
// Window::TextOf replaces the events there.
void ListenToKeyboard(bool hasTextField) {
    const bool needsStart = IsSdl3() && IsOn("x11");
    SDL_StopTextInput();  // drops an accent that was begun in the last text field
    if (hasTextField || needsStart) SDL_StartTextInput();
    SDL_EventState(SDL_TEXTINPUT, SDL_ENABLE);
    Wayland::TakeText(hasTextField);
}

}

Window& Window::Open(const std::string& title, glm::ivec2 size, bool visible) {
    static Window& window = *new Window(title, size, visible);
    return window;
}

Window::Window(const std::string& title, glm::ivec2 size, bool visible) {
    const auto need = [](bool good, const char* what) {
        if (!good) throw std::runtime_error(std::string(what) + ": " + SDL_GetError());
    };
    // On Wayland, desktops open the on-screen keyboard only for native programs.
    const bool needsKeyboard = Machine::This().CanBeHeld();
    SDL_SetHint(SDL_HINT_VIDEODRIVER, !visible ? "offscreen" : needsKeyboard ? "wayland,x11" : "x11,wayland");
    if (!visible) {
        size = glm::ivec2(16);  // any size does, as screenshots are read from a framebuffer of the engine
        setenv("LIBGL_ALWAYS_SOFTWARE", "1", true);  // renders the same picture on every machine
    }
    // Otherwise, SDL 2.32 waits forever on Phosh. The price is room for a title bar, which other versions need not pay.
    if (IsSdl232()) SDL_SetHint(SDL_HINT_VIDEO_WAYLAND_PREFER_LIBDECOR, "1");
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");  // until the window gets the focus, see KeepScreenLit()
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");       // a touch is not reported as a mouse event too
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");  // a click that activates the window reaches the app too
    SDL_SetHint(SDL_HINT_VIDEO_HIGHDPI_DISABLED, "0");
    SDL_SetHint(SDL_HINT_IME_INTERNAL_EDITING, "1");                // input methods display unfinished text themselves
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");  // keeps the shadows of other windows
    // On X11, OpenGL ES is available through EGL, which starts faster, or GLX. SDL chooses between them in SDL_Init.
    for (const char* egl : {"1", "0"}) {
        SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, egl);
        if (SDL_Init(SDL_INIT_VIDEO) != 0) {
            // XRandR lists no screen while the monitor is off, as on a computer that is controlled from elsewhere.
            SDL_SetHint(SDL_HINT_VIDEO_X11_XRANDR, "0");
            if (SDL_Init(SDL_INIT_VIDEO) != 0)
                throw NoScreen(visible ? "neither X11 nor Wayland can be reached" : SDL_GetError());
        }
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
        SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);  // the 3D world is drawn into a framebuffer of its own
        m_window =
            SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y,
                             SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI | SDL_WINDOW_HIDDEN);
        if (m_window) break;
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }
    need(m_window, "no window");
    if (visible) {
        QuitWithTerminal();
        m_textDpi = X11::TextDpi(m_window);
        DeviceCamera::Window = X11::NameOf(m_window);
        Wayland::Watch(m_window);
    }
    const bool fits = !visible || Resize(size);
    if (visible) {
        // SDL 2 forgets the smallest size of a hidden window on Wayland, but moves and raises a shown one on X11.
        if (IsOn("wayland")) SDL_ShowWindow(m_window);
        // The screen of a phone may be smaller.
        if (!IsHandheld()) SDL_SetWindowMinimumSize(m_window, LEAST.x, LEAST.y);
        SDL_ShowWindow(m_window);
    }
    need(SDL_GL_CreateContext(m_window), "no OpenGL ES 3");
    SDL_GL_SetSwapInterval(0);
    // The first frame has the size that the window had when the context was created. Wayland kills an app that presents
    // a frame of another size in a maximised window, so this frame is presented before the window is maximised.
    if (visible) Show();
    if (!fits) SDL_MaximizeWindow(m_window);
    ListenToKeyboard(false);
}

void Window::Tell(const std::string& title, const std::string& text) {
    // SDL's message box shows only characters of the user's locale, which may be limited to ASCII.
    setenv("LC_ALL", "C.UTF-8", true);
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.c_str(), InLines(text).c_str(), nullptr);
}

glm::ivec2 Window::Pixels() const {
    glm::ivec2 size;
    SDL_GL_GetDrawableSize(m_window, &size.x, &size.y);
    return size;
}

glm::ivec2 Window::Points() const {
    glm::ivec2 size;
    SDL_GetWindowSize(m_window, &size.x, &size.y);
    return size;
}

float Window::Dpi() const {
    float dpi = 0;
    if (SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(m_window), &dpi, nullptr, nullptr) != 0) dpi = m_textDpi;
    // SDL 3 does not know the density of a screen and counts 96 points per inch. Handhelds have about 160.
    if (IsSdl3() && IsHandheld()) dpi = std::max(dpi, 160.0f);
    const float pixels = float(Pixels().x) / float(Points().x);
    if (!IsSdl232()) dpi *= pixels;  // on Wayland, the other versions count points per inch
    return pixels > 1 ? std::max(dpi, 96 * pixels) : dpi;
}

void Window::SetIcon(const Picture& picture) {
    const glm::ivec2 size = picture.Size();
    SDL_Surface* const surface =
        SDL_CreateRGBSurfaceWithFormat(0, size.x, size.y, 32, SDL_PIXELFORMAT_RGBA32);  // row 0 is the top one
    for (int y = 0; y < size.y; ++y)
        std::copy_n(picture.Data() + 4 * size.x * (size.y - 1 - y), 4 * size.x,
                    static_cast<unsigned char*>(surface->pixels) + surface->pitch * y);
    SDL_SetWindowIcon(m_window, surface);
    SDL_FreeSurface(surface);
}

// Centres the window in the area that the desktop's panels leave free. A window that does not fit fills this area.
bool Window::Resize(glm::ivec2 size) {
    SDL_Rect usable;
    if (SDL_GetDisplayUsableBounds(SDL_GetWindowDisplayIndex(m_window), &usable) != 0) return true;
    size = glm::round(vec2(size) * vec2(Points()) / vec2(Pixels()) * std::max(1.0f, Dpi() / 96));
    if (IsOn("wayland")) usable.h -= PANEL;
    const glm::ivec2 frame = X11::HasWindowManager(m_window) ? DECORATION : glm::ivec2(0);
    const glm::ivec2 room = glm::ivec2(usable.w, usable.h) - frame;
    const bool fits = size.x <= room.x && size.y <= room.y;
    if (!fits) size = glm::max(room, LEAST);
    SDL_SetWindowSize(m_window, size.x, size.y);
    glm::ivec2 at = glm::ivec2(usable.x, usable.y) + (room - size) / 2;  // position of the frame around the window
    if (IsSdl3()) at += glm::ivec2(frame.x / 2, frame.y - frame.x / 2);  // SDL 3 expects that of the content
    SDL_SetWindowPosition(m_window, at.x, at.y);
    return fits;
}

void Window::UpdateTextInput(const std::optional<Area>& field, bool again) {
    // SDL opens no keyboard on X11. Starting text input again would only drop an accent that the user has just begun.
    if (IsOn("x11")) again = false;
    again |= field.has_value() != m_takesText;
    if (field) {
        // GNOME moves a field above its keyboard only if the box differs from the last one that it saw, and knows the
        // height of the keyboard only after showing it once. So a key shifts the box, too.
        if (again || !Input::Strokes().empty()) m_shift = (m_shift + 1) % 8;
        const vec2 share = vec2(Points()) / vec2(Pixels()), low = field->Low * share, size = field->Size * share;
        // A text cursor has no width, but SDL ignores empty boxes.
        const SDL_Rect rect{int(low.x) + m_shift, Points().y - int(low.y + size.y), int(size.x) + 1, int(size.y)};
        if (!SDL_RectEquals(&rect, &m_textRect)) SDL_SetTextInputRect(&rect);
        m_textRect = rect;
        Wayland::TextEnd = rect.y + rect.h;
    }
    if (!again) return;
    m_takesText = field.has_value();
    ListenToKeyboard(m_takesText);
}

std::string Window::TextOf(const SDL_Keysym& key) const {
    const bool isReported = m_takesText || !IsSdl3() || !IsOn("wayland");
    constexpr int OTHERS = KMOD_SHIFT | KMOD_CTRL | KMOD_ALT | KMOD_GUI;  // SDL 2 does not tell what Shift changes
    if (isReported || key.mod & OTHERS) return "";
    constexpr std::string_view NUMBER_BLOCK = "Keypad ";
    std::string name = SDL_GetKeyName(key.sym);  // such as "5", "Keypad 5" or "Return"
    if (name.starts_with(NUMBER_BLOCK)) name = key.mod & KMOD_NUM ? name.substr(NUMBER_BLOCK.size()) : "";
    return name == "Space" ? " " : g_utf8_strlen(name.c_str(), -1) == 1 ? name : "";
}

void Window::KeepScreenLit(bool lit) {
    lit ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
    if (!lit) X11::AllowScreenSaver(m_window);
}

void Window::Raise() {
    const Uint32 state = SDL_GetWindowFlags(m_window);
    if (state & SDL_WINDOW_MINIMIZED) SDL_RestoreWindow(m_window);
    if (state & SDL_WINDOW_MAXIMIZED) SDL_MaximizeWindow(m_window);
    SDL_RaiseWindow(m_window);
}

void Window::Show() {
    X11::CheckDisplay(m_window);
    SDL_GL_SwapWindow(m_window);
}

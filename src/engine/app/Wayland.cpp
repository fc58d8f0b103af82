#include "engine/app/Wayland.h"

#include <SDL.h>
#include <SDL_syswm.h>
#include <gio/gio.h>
#include <text-input-client-header.h>
#include <text-input-private-code.h>

#include <algorithm>
#include <string>
#include <string_view>
#include <utility>

namespace {

wl_display* g_display;
wl_seat* g_seat;
zwp_text_input_manager_v3* g_manager;
zwp_text_input_v3* g_input;  // beside that of SDL
bool g_allowsOne = false;    // see TakeService

constexpr auto IGNORE = [](auto...) {};

void TakeCancel(void*, wl_touch*) {
    SDL_FlushEvent(SDL_FINGERUP);  // a lifted finger would tap
    SDL_Event event{.type = SDL_USEREVENT};
    SDL_PushEvent(&event);
}

void TellOfText() {
    zwp_text_input_v3_set_surrounding_text(g_input, " ", 1, 1);  // any character does; keyboards complete no blank
    zwp_text_input_v3_commit(g_input);
}

void TakeDeletion(void*, zwp_text_input_v3*, std::uint32_t, std::uint32_t) {
    for (const Uint32 type : {SDL_KEYDOWN, SDL_KEYUP}) {
        SDL_Event event{.type = type};
        event.key.keysym = {.scancode = SDL_SCANCODE_BACKSPACE, .sym = SDLK_BACKSPACE};
        SDL_PushEvent(&event);
    }
    TellOfText();  // for the next request while the key is held
}

// Whether GNOME has a property whose value, as text, begins like this.
bool DesktopHas(std::string interface, const char* property, const char* begin) {
    constexpr int PATIENCE = 1000;  // ms; a busy tablet takes a while
    GDBusConnection* const bus = g_bus_get_sync(G_BUS_TYPE_SESSION, nullptr, nullptr);
    if (!bus) return false;
    g_dbus_connection_set_exit_on_close(bus, false);
    GVariant* const question = g_variant_new("(ss)", interface.c_str(), property);
    std::ranges::replace(interface, '.', '/');
    GVariant* const answer = g_dbus_connection_call_sync(bus, "org.gnome.Shell", ("/" + interface).c_str(),
                                                         "org.freedesktop.DBus.Properties", "Get", question, nullptr,
                                                         G_DBUS_CALL_FLAGS_NO_AUTO_START, PATIENCE, nullptr, nullptr);
    g_object_unref(bus);
    if (!answer) return false;
    gchar* const text = g_variant_print(answer, false);
    g_variant_unref(answer);
    const bool has = g_str_has_prefix(text, begin);
    g_free(text);
    return has;
}

// If animations are off, GNOME 48 also sends the next tap on its keyboard to the window behind it, after a letter that
// was chosen by a long press in the upper row, such as "ü" or "²".
bool g_leaks = false;

void TakeLetter(void*, zwp_text_input_v3*, const char* text) {
    const gunichar letter = text ? g_unichar_tolower(g_utf8_get_char(text)) : 0;
    gunichar key = 0;
    g_unichar_fully_decompose(letter, true, &key, 1);  // "u" for "ü", and "2" for "²"
    g_leaks = letter > 127 && g_utf8_strchr("qwertyuiop1234567890øœ§π∅", -1, key) &&
              DesktopHas("org.gnome.Shell", "ShellVersion", "(<'48.") &&
              DesktopHas("org.gnome.Shell.Introspect", "AnimationsEnabled", "(<false>");
}

// Returns 0 for a tap on the keyboard. This covers the lower third of the screen, or a quarter if that stands upright.
// A window that fills the screen has been moved above it if its text field would be behind it.
int DropLeak(void*, SDL_Event* event) {
    if (event->type != SDL_FINGERDOWN || !std::exchange(g_leaks, false)) return 1;
    int width = 0, height = 0;
    SDL_GetWindowSize(SDL_GL_GetCurrentWindow(), &width, &height);
    const int keyboard = height - height / (width > height ? 3 : 4);
    return event->tfinger.y * float(height) < float(Wayland::TextEnd < keyboard ? keyboard : height);
}

const wl_touch_listener TOUCH{IGNORE, IGNORE, IGNORE, IGNORE, TakeCancel, IGNORE, IGNORE};
const zwp_text_input_v3_listener TEXT{IGNORE, IGNORE, IGNORE, TakeLetter, TakeDeletion, IGNORE};

void TakeDevices(void*, wl_seat* seat, std::uint32_t kinds) {
    if (kinds & WL_SEAT_CAPABILITY_TOUCH) wl_touch_add_listener(wl_seat_get_touch(seat), &TOUCH, nullptr);
}

const wl_seat_listener SEAT{TakeDevices, IGNORE};

void TakeService(void*, wl_registry* registry, std::uint32_t name, const char* type, std::uint32_t) {
    const auto bind = [&](const wl_interface& wanted) {
        return type == std::string_view(wanted.name) ? wl_registry_bind(registry, name, &wanted, 1) : nullptr;
    };
    // Phosh and others with this service send text only to the latest text input of an app, so SDL must have the only
    // one. Their on-screen keyboards need no second one.
    if (type == std::string_view("zwp_input_method_manager_v2")) g_allowsOne = true;
    if (void* seat = bind(wl_seat_interface)) {
        g_seat = static_cast<wl_seat*>(seat);
        wl_seat_add_listener(g_seat, &SEAT, nullptr);
    }
    if (void* manager = bind(zwp_text_input_manager_v3_interface))
        g_manager = static_cast<zwp_text_input_manager_v3*>(manager);
}

const wl_registry_listener SERVICES{TakeService, IGNORE};

// SDL 2.26 crashes if the desktop resizes the window while SDL knows no monitor. When an external monitor replaces the
// tablet's own, the new size arrives together with the loss of the last monitor: SDL takes it before that monitor goes.
int TakeSizeBeforeLoss(void*, SDL_Event* event) {
    const bool isLoss = event->type == SDL_DISPLAYEVENT && event->display.event == SDL_DISPLAYEVENT_DISCONNECTED;
    if (isLoss && SDL_GetNumVideoDisplays() == 1) wl_display_dispatch_pending(g_display);
    return 0;
}

}

void Wayland::Watch(SDL_Window* window) {
    SDL_SysWMinfo info;
    SDL_VERSION(&info.version);
    if (!SDL_GetWindowWMInfo(window, &info) || info.subsystem != SDL_SYSWM_WAYLAND) return;
    g_display = info.info.wl.display;
    SDL_AddEventWatch(TakeSizeBeforeLoss, nullptr);
    wl_registry_add_listener(wl_display_get_registry(g_display), &SERVICES, nullptr);
    wl_display_roundtrip(g_display);  // waits for the services
    if (!g_seat || !g_manager || g_allowsOne) return;
    g_input = zwp_text_input_manager_v3_get_text_input(g_manager, g_seat);
    zwp_text_input_v3_add_listener(g_input, &TEXT, nullptr);
    SDL_SetEventFilter(DropLeak, nullptr);
}

bool Wayland::IsGone() { return g_display && wl_display_get_error(g_display); }

void Wayland::TakeText(bool takes) {
    if (!g_input) return;
    takes ? zwp_text_input_v3_enable(g_input) : zwp_text_input_v3_disable(g_input);
    TellOfText();
}

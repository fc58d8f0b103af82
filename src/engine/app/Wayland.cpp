#include "engine/app/Wayland.h"

#include <SDL.h>
#include <SDL_syswm.h>
#include <text-input-client-header.h>
#include <text-input-private-code.h>

#include <string_view>

namespace {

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

const wl_touch_listener TOUCH{IGNORE, IGNORE, IGNORE, IGNORE, TakeCancel, IGNORE, IGNORE};
const zwp_text_input_v3_listener TEXT{IGNORE, IGNORE, IGNORE, IGNORE, TakeDeletion, IGNORE};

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
int TakeSizeBeforeLoss(void* display, SDL_Event* event) {
    const bool isLoss = event->type == SDL_DISPLAYEVENT && event->display.event == SDL_DISPLAYEVENT_DISCONNECTED;
    if (isLoss && SDL_GetNumVideoDisplays() == 1) wl_display_dispatch_pending(static_cast<wl_display*>(display));
    return 0;
}

}

void Wayland::Watch(SDL_Window* window) {
    SDL_SysWMinfo info;
    SDL_VERSION(&info.version);
    if (!SDL_GetWindowWMInfo(window, &info) || info.subsystem != SDL_SYSWM_WAYLAND) return;
    wl_display* const display = info.info.wl.display;
    SDL_AddEventWatch(TakeSizeBeforeLoss, display);
    wl_registry_add_listener(wl_display_get_registry(display), &SERVICES, nullptr);
    wl_display_roundtrip(display);  // waits for the services
    if (!g_seat || !g_manager || g_allowsOne) return;
    g_input = zwp_text_input_manager_v3_get_text_input(g_manager, g_seat);
    zwp_text_input_v3_add_listener(g_input, &TEXT, nullptr);
}

void Wayland::TakeText(bool takes) {
    if (!g_input) return;
    takes ? zwp_text_input_v3_enable(g_input) : zwp_text_input_v3_disable(g_input);
    TellOfText();
}

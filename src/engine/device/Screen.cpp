#include "engine/device/Screen.h"

#include <SDL_video.h>

namespace Screen {
namespace {

glm::ivec2 g_size{0};
float g_dpi = 0;
Orientations g_allowed = Orientations::All;

}

glm::ivec2 Size() { return g_size; }
float Dpi() { return g_dpi; }
bool Landscape() { return g_size.x > g_size.y; }

Held DeviceOrientation() {
    using enum Held;
    SDL_Window* const window = SDL_GL_GetCurrentWindow();
    switch (window ? SDL_GetDisplayOrientation(SDL_GetWindowDisplayIndex(window)) : SDL_ORIENTATION_UNKNOWN) {
        case SDL_ORIENTATION_PORTRAIT: return Portrait;
        case SDL_ORIENTATION_PORTRAIT_FLIPPED: return PortraitUpsideDown;
        case SDL_ORIENTATION_LANDSCAPE: return LandscapeLeft;
        case SDL_ORIENTATION_LANDSCAPE_FLIPPED: return LandscapeRight;
        default: return Unknown;
    }
}

void AllowOrientations(Orientations allowed) { g_allowed = allowed; }
Orientations AllowedOrientations() { return g_allowed; }

void Set(glm::ivec2 size, float dpi) {
    const bool changed = size != g_size || dpi != g_dpi;
    g_size = size;
    g_dpi = dpi;
    if (changed) OnResize.Raise();
}

}

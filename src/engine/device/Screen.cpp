#include "engine/device/Screen.h"

namespace Screen {
namespace {

glm::ivec2 g_size{0};
float g_dpi = 0;
Orientations g_allowed = Orientations::All;

}

glm::ivec2 Size() { return g_size; }
float Dpi() { return g_dpi; }
bool Landscape() { return g_size.x > g_size.y; }

void AllowOrientations(Orientations allowed) { g_allowed = allowed; }
Orientations AllowedOrientations() { return g_allowed; }

void Set(glm::ivec2 size, float dpi) {
    const bool changed = size != g_size || dpi != g_dpi;
    g_size = size;
    g_dpi = dpi;
    if (changed) OnResize.Raise();
}

}

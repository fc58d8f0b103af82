#include "engine/draw/Draw.h"

#include <optional>

#include "engine/device/Screen.h"
#include "engine/draw/Canvases.h"
#include "engine/draw/Gl.h"
#include "engine/draw/World.h"
#include "engine/scene/Scene.h"

namespace Draw {
namespace {

constexpr int SAMPLES = 4;

// Never destroyed: when the process ends, the context has gone before.
std::optional<Gl::Target>& Screenful() {
    static auto& target = *new std::optional<Gl::Target>;
    return target;
}
int g_drawnQuality = -1;

bool DrawChanges() {
    std::optional<Gl::Target>& target = Screenful();
    const glm::ivec2 size = glm::max(Screen::Size(), glm::ivec2(1));
    const bool resized = !target || target->Size() != size;
    if (!Scene::TakeRedraw() && !resized && Quality == g_drawnQuality) return false;

    if (resized) {
        target.reset();  // first, so that both need not fit on the card
        target.emplace(size, SAMPLES);
    }
    g_drawnQuality = Quality;
    DrawWorld(*target);
    DrawCanvases(*target);
    target->Resolve();
    return true;
}

}

Picture Read(int x, int y, int width, int height) {
    if (OnlyWhenRead) DrawChanges();
    if (!Screenful()) return {};
    return Screenful()->Read({x, y}, {width, height});
}

bool Frame() { return !OnlyWhenRead && DrawChanges(); }

void CopyToWindow(glm::ivec2 windowSize) {
    if (Screenful()) Screenful()->CopyToWindow(windowSize);
}

}

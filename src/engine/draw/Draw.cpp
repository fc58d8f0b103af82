#include "engine/draw/Draw.h"

#include <optional>

#include "engine/device/Screen.h"
#include "engine/draw/Canvases.h"
#include "engine/draw/Gl.h"
#include "engine/draw/World.h"
#include "engine/scene/Scene.h"
#include "engine/world/Visual.h"

namespace Draw {
namespace {

// Never destroyed: when the process ends, the context has gone before.
std::optional<Gl::Target>& Screenful() {
    static auto& target = *new std::optional<Gl::Target>;
    return target;
}
int g_drawnQuality = -1;

bool DrawChanges() {
    std::optional<Gl::Target>& target = Screenful();
    const glm::ivec2 size = glm::max(Screen::Size(), glm::ivec2(1));
    // The interface brings its own smooth edges. Samples and depth cost the software renderer a tenth of a second.
    const bool hasWorld = !Visual::Shown().empty();
    const bool isNew = !target || target->Size() != size || (hasWorld && !target->IsForWorld());
    if (!Scene::TakeRedraw() && !isNew && Quality == g_drawnQuality) return false;

    if (isNew) {
        target.reset();  // first, so that both need not fit on the card
        target.emplace(size, hasWorld);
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
